#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// One of the cards of the information popup. Their Initialize gives false when there is no such thing to show.
class InformationCard : public Component {
  CONTENT(InformationCard);

 public:
  FIELD(Ref<class Button>, CloseBtn);

  void BindUIEventListener();

 private:
  void Close();

  bool bind = false;
};

}  // namespace kestrune
