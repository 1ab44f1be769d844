#pragma once

#include "game/ui/ContentWindow.h"

namespace kestrune {

// Sound, language, reminders and power saving.
class OptionSettingPopup : public ContentWindow {
  CONTENT(OptionSettingPopup);

 public:
  FIELD(Ref<class Slider>, SFXSlider);
  FIELD(Ref<class Slider>, BGMSlider);
  FIELD(Ref<class Button>, LanguageBtn);
  FIELD(Ref<class Toggle>, PushOn);
  FIELD(Ref<class Toggle>, PushOff);
  // By power-save level.
  FIELD(std::vector<Ref<class Toggle>>, PowerSave);
  FIELD(Ref<class Label>, LanguageText);
  FIELD(Ref<class LanguageSetting>, LanguageSetting);
  FIELD(Ref<class Button>, CheatBtn);

  void Initialize(Ref<ContentUI> content);
  void OnHide() override;

 private:
  void SetSoundSlider();
  void UpdateLanguageText();
  void InitPowerSaveToggle();
  void BindButtons() override;
  void Close() override;
};

}  // namespace kestrune
