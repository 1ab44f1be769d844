#pragma once

#include "engine/scene/Component.h"
#include "game/ui/UIEventListenerBinder.h"

namespace kestrune {

// One of the cards of the information popup. Their Initialize gives false when there is no such thing to show.
class InformationCard : public Component {
  CONTENT(InformationCard);

 public:
  FIELD(Ref<class Button>, CloseBtn);

  void BindUIEventListener() { binder.BindUIEventListener(); }

 private:
  void Close();

  void AddListeners();
  UIEventListenerBinder binder{[this] { AddListeners(); }};
};

}  // namespace kestrune
