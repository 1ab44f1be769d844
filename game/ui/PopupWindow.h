#pragma once

#include "engine/scene/Component.h"
#include "game/ui/UIEventListenerBinder.h"

namespace kestrune {

// A bare window that its close button hides.
class PopupWindow : public Component {
  CONTENT(PopupWindow);

 public:
  FIELD(Ref<class Button>, CloseBtn);
  OPTIONAL_FIELD(Ref<class Button>, ResetBtn);
  OPTIONAL_FIELD(Ref<class Button>, HornBtn);

  void Initialize() {}
  void BindUIEventListener() { binder.BindUIEventListener(); }

 private:
  void AddListeners();
  UIEventListenerBinder binder{[this] { AddListeners(); }};
};

}  // namespace kestrune
