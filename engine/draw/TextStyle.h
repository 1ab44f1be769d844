#pragma once

#include "engine/base/Color.h"
#include "engine/base/Vector.h"
#include "engine/scene/Enum.h"

namespace kestrune {

// Where lines stand in their area.
ENUM(TextAlign, Left, Center, Right);
ENUM(TextPlace, Top, Middle, Bottom);
// What happens to lines that are too wide: broken into several, left to hang over, or made smaller until all fits.
ENUM(TextFit, Wrap, Overflow, Shrink, WrapAndShrink);

struct TextStyle {
  float size = 24;     // in units of the text's own space
  bool heavy = false;  // for titles and numbers
  Color color{};
  Color outlineColor{0.23f, 0.13f, 0.19f, 1};
  float outline = 0;  // how far it reaches beyond the letters
  Color shadowColor{0.23f, 0.13f, 0.19f, 0.6f};
  Vec2 shadow{};  // where it falls; none at zero
  TextAlign align = TextAlign::Center;
  TextPlace place = TextPlace::Middle;
  TextFit fit = TextFit::Wrap;
  float lineHeight = 1.3f;  // times the size
  // Off for texts that players wrote: everything is shown as it stands.
  bool markup = true;

  bool operator==(const TextStyle&) const = default;
};

}  // namespace kestrune
