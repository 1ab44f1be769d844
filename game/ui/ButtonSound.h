#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// The click that buttons are wired to: "Button": {"Click": [".ButtonClick"]}.
class ButtonSound : public Component {
  CONTENT(ButtonSound);

 public:
  void ButtonClick();
  METHOD(ButtonClick);
};

}  // namespace kestrune
