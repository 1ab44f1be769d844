#pragma once

#include <string>

#include "engine/scene/Component.h"
#include "game/ui/UIEventListenerBinder.h"

namespace kestrune {

// The two agreements that a device needs before its first login. The back key does not close it.
class PolicyPopup : public Component {
  CONTENT(PolicyPopup);

 public:
  FIELD(Ref<class Toggle>, ToggleOne);
  FIELD(Ref<class Toggle>, ToggleTwo);
  FIELD(Ref<class Button>, OkBtn);
  FIELD(Ref<class Button>, QuitBtn);
  FIELD(Ref<class Button>, Link1);
  FIELD(Ref<class Button>, Link2);
  // Where each document lies: for everybody, in Korean, in Japanese.
  FIELD(std::string, LinkURL1);
  FIELD(std::string, LinkURL_KR1);
  FIELD(std::string, LinkURL_JP1);
  FIELD(std::string, LinkURL2);
  FIELD(std::string, LinkURL_KR2);
  FIELD(std::string, LinkURL_JP2);

  void Initialize();

 private:
  void BindUIEventListener() { binder.BindUIEventListener(); }
  void Agree();

  void AddListeners();
  UIEventListenerBinder binder{[this] { AddListeners(); }};
};

}  // namespace kestrune
