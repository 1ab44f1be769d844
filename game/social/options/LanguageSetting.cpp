#include "game/social/options/LanguageSetting.h"

#include <algorithm>

#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/boot/ReturnToBoot.h"
#include "game/app/device/DeviceSettings.h"
#include "game/app/device/Language.h"
#include "game/social/account/Leaving.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Messages.h"

namespace kestrune {

REGISTER(LanguageSetting);

namespace {

constexpr int SwitchLanguageText = 103002;

struct Choice {
  int code;
  Ref<Toggle> LanguageSetting::* toggle;
  std::string_view name;
};

constexpr Choice Choices[] = {
    {9, &LanguageSetting::Nl, "Nederlands"},
    {10, &LanguageSetting::En, "English"},
    {14, &LanguageSetting::Fr, "Français"},
    {15, &LanguageSetting::De, "Deutsch"},
    {20, &LanguageSetting::Idn, "Bahasa Indonesia"},
    {21, &LanguageSetting::It, "Italiano"},
    {22, &LanguageSetting::Jp, "日本語"},
    {23, &LanguageSetting::Kr, "한국어"},
    {28, &LanguageSetting::Pt, "Português"},
    {34, &LanguageSetting::Es, "Español"},
    {36, &LanguageSetting::Th, "ภาษาไทย"},
    {37, &LanguageSetting::Tr, "Türkçe"},
    {39, &LanguageSetting::Vi, "Tiếng Việt"},
    {40, &LanguageSetting::Cn, "中文(简体)"},
    {41, &LanguageSetting::Tw, "中文(繁体)"},
    {43, &LanguageSetting::My, "Bahasa Melayu"},
    {44, &LanguageSetting::Hi, "हिन्दी"},
};

// The boot reads the tables in the new language, and has every label fetch its text again.
void RestartIn(int code) {
  Root::Instance()->DeviceLanguage = code;
  DeviceSettings::DeviceLang.Set(code);
  Settings::Flush();
  ContentUI::Instance().DeactivateOptionSetting();
  ContentUI::Instance().DeactivateSideMenu();
  ReturnToBoot();
}

}  // namespace

std::string_view LanguageSetting::NameOf(int code) {
  const auto found = std::ranges::find(Choices, code, &Choice::code);
  return found != std::end(Choices) ? found->name : "";
}

void LanguageSetting::Initialize() {
  Open();
  InitToggle();
}

void LanguageSetting::InitToggle() {
  const int language = Root::Instance()->DeviceLanguage;
  const int chosen = NameOf(language).empty() ? Language::English : language;
  for (const Choice& choice : Choices) {
    Toggle& toggle = *(this->*choice.toggle);
    toggle.SetOnSilently(choice.code == chosen);
    SelectLanguage(choice.code == chosen, choice.code, toggle);
  }
}

void LanguageSetting::SelectLanguage(bool isSelect, int code, Toggle& toggle) {
  if (isSelect) selectedLan = code;
  toggle.object->GetInChildren<Label>()->Color = isSelect ? Color{1, 1, 1, 1} : DisabledLanColor;
}

void LanguageSetting::BindButtons() {
  for (const Choice& choice : Choices) {
    const Ref<Toggle> toggle = this->*choice.toggle;
    toggle->object->GetInChildren<Label>()->SetText(choice.name);
    toggle->OnChange.Add(this, [this, toggle, code = choice.code](bool isOn) { SelectLanguage(isOn, code, *toggle); });
  }
  ApplyBtn->OnClick.Add(this, [this] {
    Confirm(Localized(SwitchLanguageText), [code = selectedLan] { SaveThen([code] { RestartIn(code); }); });
  });
}

}  // namespace kestrune
