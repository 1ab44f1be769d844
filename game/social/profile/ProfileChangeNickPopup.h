#pragma once

#include <string>

#include "game/ui/SubPopup.h"

namespace kestrune {

// The one free change of the nickname.
class ProfileChangeNickPopup : public SubPopup {
  CONTENT(ProfileChangeNickPopup);

 public:
  FIELD(Ref<class Label>, Nickname);
  FIELD(Ref<class Button>, ChangeNickBtn);
  FIELD(Ref<class InputField>, NickNameFiled);

  // Opens the popup; what was typed stays.
  void Initialize();

 private:
  void Change();
  void BindButtons() override;

  std::string prevNick;
};

}  // namespace kestrune
