#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// A bare window that its close button hides.
class PopupWindow : public Component {
  CONTENT(PopupWindow);

 public:
  FIELD(Ref<class Button>, CloseBtn);
  OPTIONAL_FIELD(Ref<class Button>, ResetBtn);
  OPTIONAL_FIELD(Ref<class Button>, HornBtn);

  void Initialize() {}
  void BindUIEventListener();

 private:
  bool bind = false;
};

}  // namespace kestrune
