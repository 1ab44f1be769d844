#pragma once

#include <string_view>

#include "engine/ui/Label.h"
#include "engine/ui/Toggle.h"
#include "game/ui/SubPopup.h"

namespace kestrune {

// The choice of a language. Applying one starts the game anew, with the same login.
class LanguageSetting : public SubPopup {
  CONTENT(LanguageSetting);

 public:
  FIELD(Ref<Toggle>, Kr);
  FIELD(Ref<Toggle>, Jp);
  FIELD(Ref<Toggle>, En);
  FIELD(Ref<Toggle>, Cn);
  FIELD(Ref<Toggle>, Tw);
  FIELD(Ref<Toggle>, Vi);
  FIELD(Ref<Toggle>, Th);
  FIELD(Ref<Toggle>, Fr);
  FIELD(Ref<Toggle>, It);
  FIELD(Ref<Toggle>, Es);
  FIELD(Ref<Toggle>, Pt);
  FIELD(Ref<Toggle>, De);
  FIELD(Ref<Toggle>, Nl);
  FIELD(Ref<Toggle>, Idn);
  FIELD(Ref<Toggle>, My);
  FIELD(Ref<Toggle>, Tr);
  FIELD(Ref<Toggle>, Hi);
  FIELD(Ref<class Button>, ApplyBtn);
  FIELD(Color, DisabledLanColor);

  // In the language itself; empty for one that is not offered.
  static std::string_view NameOf(int code);

  // Opens the panel.
  void Initialize();

 private:
  void InitToggle();
  void SelectLanguage(bool isSelect, int code, Toggle& toggle);
  void BindButtons() override;

  int selectedLan = 0;
};

}  // namespace kestrune
