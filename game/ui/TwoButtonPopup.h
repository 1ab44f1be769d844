#pragma once

#include "game/ui/OneButtonPopup.h"

namespace kestrune {

// The panel of the dialog window that asks something.
class TwoButtonPopup : public OneButtonPopup {
  CONTENT(TwoButtonPopup);

 public:
  FIELD(Ref<class Button>, CancelBtn);
  Action Cancel;

  // Closes with Cancel once `stands` is false. Without that it waits for the player.
  void ShowPopup(Action ok, Action cancel, std::string_view msg, std::function<bool()> stands);
  void OnFrame() override;

 protected:
  void BindUIEventListener() override;

 private:
  std::function<bool()> stands;
};

}  // namespace kestrune
