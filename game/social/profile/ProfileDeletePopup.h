#pragma once

#include "game/ui/SubPopup.h"

namespace kestrune {

// Deletes the account once the player has retyped a phrase, and ends the game.
class ProfileDeletePopup : public SubPopup {
  CONTENT(ProfileDeletePopup);

 public:
  FIELD(Ref<class Button>, ConfirmBtn);
  FIELD(Ref<class Label>, DeleteText);
  FIELD(Ref<class InputField>, ConfirmInput);

  // Opens the popup.
  void Initialize();

 private:
  void Delete();
  void BindButtons() override;
};

}  // namespace kestrune
