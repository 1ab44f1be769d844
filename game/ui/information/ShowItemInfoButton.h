#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// Makes its object a button that shows the information of an item.
class ShowItemInfoButton : public Component {
  CONTENT(ShowItemInfoButton);

 public:
  // A reward key; it is read at the tap.
  FIELD(int, itemId);

  void OnCreate() override;
};

}  // namespace kestrune
