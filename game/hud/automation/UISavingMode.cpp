#include "game/hud/automation/UISavingMode.h"

#include <algorithm>
#include <cmath>
#include <ctime>

#include "engine/device/Device.h"
#include "engine/draw/Camera.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "engine/ui/WidgetGroup.h"
#include "game/app/CamController.h"
#include "game/app/GameUtilities.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/SFXManager.h"
#include "game/app/StageNumber.h"
#include "game/app/device/DeviceSettings.h"
#include "game/battle/stage/StageManager.h"
#include "game/guild/GuildWidgets.h"
#include "game/hud/HUD.h"
#include "game/modes/worldboss/WorldBoss.h"
#include "game/net/requests/GuildInfo.h"
#include "game/state/UserData.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(UISavingMode);

namespace {

constexpr int NoGuildText = 102033;
constexpr float SliderEnd = 0.99f;

// "PM 03:05", where the player is now: localtime_r would not follow him to another time zone.
std::string ClockText(std::time_t now) {
  const std::tm local = *std::localtime(&now);
  return FormatText("{0} {1:D2}:{2:D2}", local.tm_hour < 12 ? "AM" : "PM", (local.tm_hour + 11) % 12 + 1, local.tm_min);
}

// Neither the battle nor the main screen is drawn behind the black. The music goes on with the battle, unheard.
void SetSaving(bool saving) {
  const Root& root = *Root::Instance();
  root.HUD->IsSaveMode = saving;
  root.MainCam->SetEnabled(!saving);
  root.HUD->HUDObj->Get<WidgetGroup>()->Opacity = saving ? 0 : 1;
  root.SFXManager->MuteBGM(saving || DeviceSettings::BGM.Get(1) != 1);
}

}  // namespace

void UISavingMode::OnCreate() {
  Slider->OnChange.Add(this, [this](float value) {
    if (value >= SliderEnd) Leave();
  });
}

void UISavingMode::Initialize() {
  const Root& root = *Root::Instance();
  SetSaving(true);
  root.SFXManager->StopSFX();
  initTime = Time::DeviceSeconds();
  shownTime = -1;
  Slider->SetValue(0);
  UpdatePlayerLevel();
  UpdateCombatPower();
  const GuildData* guild = root.GuildInfo->MyGuildData.Get();
  UpdateGuildProfile(guild && guild->id != 0 ? guild : nullptr);
  const StageManager* stage = StageManager::Instance();
  UpdateStage(stage ? stage->FoughtStage * 10 + std::max(stage->CurrentSectionIndex, 0) + 1 : 0);
  OnFrame();
}

void UISavingMode::Leave() {
  SetSaving(false);
  object->Hide();
  CamController& camera = *Root::Instance()->CamController;
  if (StageManager::Instance() && !camera.IsOriginPriority() && Time::Scale() >= 1) camera.ResetPriority();
}

void UISavingMode::OnFrame() {
  const std::int64_t now = Time::DeviceSeconds();
  if (std::exchange(shownTime, now) == now) return;
  FightsOn->SetShown(StageManager::Instance());
  const float battery = Device::Battery();
  BatteryText->SetText(NumberText(std::round(battery * 100)) + "%");
  BatteryFill->Fill = battery;
  TimeText->SetText(ClockText(now));
  SavingModeTime->SetText(GameUtilities::DateTime::Clock(std::max<std::int64_t>(now - initTime, 0)));
}

void UISavingMode::UpdatePlayerLevel() {
  SetLevelText(*Level, Root::Instance()->UserData->PlayerLevel);
}

void UISavingMode::UpdateCombatPower() {
  CombatPower->SetText(FormatText("{0:N0}", Root::Instance()->GetAllCombatPower()));
}

void UISavingMode::UpdateGuildProfile(const GuildData* data) {
  GuildWidgets::ShowMark(data, *GuildFlag, *GuildSymbol);
  GuildWidgets::ShowPlain(*GuildName, data ? std::string_view(data->Name) : LocalizedText(NoGuildText));
}

void UISavingMode::UpdateStage(int stage) {
  const StageManager* battle = StageManager::Instance();
  const bool isShown = battle && battle->IsNormalStage() && !WorldBoss::Instance();
  StageText->SetText(isShown ? StageNumber(stage) : "");
}

}  // namespace kestrune
