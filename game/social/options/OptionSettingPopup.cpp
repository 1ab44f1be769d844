#include "game/social/options/OptionSettingPopup.h"

#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Toggle.h"
#include "game/app/Root.h"
#include "game/app/SFXManager.h"
#include "game/app/device/DeviceSettings.h"
#include "game/app/services/LocalNotificationManager.h"
#include "game/app/services/PushTokenManager.h"
#include "game/net/RemoteData.h"
#include "game/social/options/LanguageSetting.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(OptionSettingPopup);

namespace {

constexpr float DefaultVolume = 0.5f;

void SetPush(bool isOn) {
  const Root& root = *Root::Instance();
  DeviceSettings::PushM.Set(isOn ? 0 : 1);
  if (isOn) {
    root.PushToken->GetToken();
    root.localNotification->SetLoginRewardNotifications();
  } else {
    root.PushToken->DeleteToken();
    root.localNotification->CancelLoginRewardNotifications();
    root.localNotification->CancelAllNotifications();
  }
}

}  // namespace

void OptionSettingPopup::Initialize(Ref<ContentUI> content) {
  contentUI = content;
  const bool isPushOn = DeviceSettings::PushM.Get() == 0;
  PushOn->SetOnSilently(isPushOn);
  PushOff->SetOnSilently(!isPushOn);
  CheatBtn->object->SetShown(Root::Instance()->RemoteData->IsTestVersion());
  SetSoundSlider();
  UpdateLanguageText();
  InitPowerSaveToggle();
  BindUIEventListener();
}

void OptionSettingPopup::SetSoundSlider() {
  SFXSlider->SetValueSilently(Settings::GetFloat("Vol_SFX", DefaultVolume));
  BGMSlider->SetValueSilently(Settings::GetFloat("Vol_BGM", DefaultVolume));
}

void OptionSettingPopup::UpdateLanguageText() {
  const std::string_view name = LanguageSetting::NameOf(Root::Instance()->DeviceLanguage);
  if (!name.empty()) LanguageText->SetText(name);
}

void OptionSettingPopup::InitPowerSaveToggle() {
  const int chosen = DeviceSettings::PowerSave.Get(DeviceSettings::DefaultPowerSave);
  for (int level = 0; level < int(PowerSave.size()); ++level) PowerSave[level]->SetOnSilently(level == chosen);
}

void OptionSettingPopup::BindButtons() {
  const auto whenChosen = [this](Toggle& toggle, std::function<void()> apply) {
    toggle.OnChange.Add(this, [apply](bool isOn) {
      if (!isOn) return;
      apply();
      Settings::Flush();
    });
  };
  whenChosen(*PushOn, [] { SetPush(true); });
  whenChosen(*PushOff, [] { SetPush(false); });
  for (int level = 0; level < int(PowerSave.size()); ++level)
    whenChosen(*PowerSave[level], [level] { DeviceSettings::PowerSave.Set(level); });
  BGMSlider->OnChange.Add(this, [](float volume) { SFXManager::Instance()->SetBGMVolume(volume); });
  SFXSlider->OnChange.Add(this, [](float volume) { SFXManager::Instance()->SetSfxVolume(volume); });
  LanguageBtn->OnClick.Add(this, [this] { LanguageSetting->Initialize(); });
}

// The sliders change too often to write the file each time.
void OptionSettingPopup::OnHide() {
  Settings::Flush();
}

void OptionSettingPopup::Close() {
  contentUI->DeactivateOptionSetting();
}

}  // namespace kestrune
