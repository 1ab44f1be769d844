#pragma once

#include "game/ui/OneButtonPopup.h"

namespace kestrune {

// The panel of the dialog window that asks something.
class TwoButtonPopup : public OneButtonPopup {
  CONTENT(TwoButtonPopup);

 public:
  FIELD(Ref<class Button>, CancelBtn);
  Action Cancel;

  void ShowPopup(Action ok, Action cancel, std::string_view msg);

 protected:
  void BindUIEventListener() override;
};

}  // namespace kestrune
