#pragma once

#include <string>

#include "engine/base/Color.h"
#include "engine/scene/Component.h"

namespace kestrune {

struct MessengerData {
  std::string Str;
  struct Color Color;
};

// One line that slides in from the left edge.
class SideMessenger : public Component {
  CONTENT(SideMessenger);

 public:
  FIELD(Ref<class Label>, Text);

  void SetText(std::string_view str, Color col);
};

}  // namespace kestrune
