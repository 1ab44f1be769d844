#pragma once

#include <string>

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

namespace kestrune {

// The message dialogs over everything. Show the window's object first.
class UIPopupWindow : public Component {
  CONTENT(UIPopupWindow);

 public:
  // Without its button the dialog presses it by itself after 2.5 s.
  void ShowOneButtonMsgPop(Action ok, std::string msg, bool disableBtn = false);
  void ShowTwoButtonMsgPop(Action ok, Action cancel, std::string msg);
};

}  // namespace kestrune
