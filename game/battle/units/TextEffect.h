#pragma once

#include <string_view>

#include "engine/base/Color.h"
#include "engine/scene/Component.h"

namespace kestrune {

// A number or word that floats up from a unit. Its template moves and fades it and then calls DestroySelf.
class TextEffect : public Component {
  CONTENT(TextEffect);

 public:
  void SetText(Vec3 pos, std::string_view value, Color color);
  void DestroySelf();
  METHOD(DestroySelf);
};

}  // namespace kestrune
