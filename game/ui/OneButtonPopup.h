#pragma once

#include <string_view>

#include "engine/scene/Event.h"
#include "game/ui/PopupBase.h"

namespace kestrune {

// The panel of the dialog window that tells something.
class OneButtonPopup : public PopupBase {
  CONTENT(OneButtonPopup);

 public:
  FIELD(Ref<class Button>, OKBtn);
  FIELD(Ref<class Label>, Message);
  Action OK;

  void ShowPopup(Action ok, std::string_view msg, bool disableBtn);
  void ClickOKAfterTime();
  // Hides the panel; it no longer answers by itself.
  void HidePopup();

 protected:
  void BindUIEventListener() override;

 private:
  // Changes with every show and close, so that a delayed press never answers a later message.
  int turn = 0;
};

}  // namespace kestrune
