#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "engine/tween/Ease.h"

namespace kestrune {

// How one value of a skeleton moves through an animation, written as keys of time and value: "0 0, .12 -15, .2 30
// OutBack, .5 0". The line through the keys is smooth and lies flat at its turning points; a named ease forms the way
// to its key, and "hold" keeps the value before until then. One number alone stands still. "wave 4 2 .25" swings by 4,
// twice through the animation, a quarter ahead. Several motions are joined by " + ".
class Motion {
 public:
  // Nothing when the text cannot be read.
  static std::optional<Motion> Parse(std::string_view text);

  // In a loop the last key leads smoothly to the first.
  float At(float time, float seconds, bool loop) const;

 private:
  struct Key {
    float time, value;
    enum class Way { Smooth, Eased, Hold } way = Way::Smooth;
    Ease ease{};
  };
  struct Wave {
    float size, count = 1, ahead = 0;
  };

  float Slope(std::size_t key, float seconds, bool loop) const;

  std::vector<Key> keys;
  std::vector<Wave> waves;
};

}  // namespace kestrune
