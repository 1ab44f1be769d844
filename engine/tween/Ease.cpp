/*
 * Bends a time from 0 to 1 by the chosen ease. Only the slow start of each family has a formula;
 * Eased finds the family and the direction from the ease's number and mirrors the formula as
 * needed.
 */
#include "engine/tween/Ease.h"

#include <cmath>
#include <numbers>

namespace kestrune {

namespace {

// The slow start of each family; the other directions are this one turned around.
float SlowStart(Ease family, float t) {
  constexpr float Pi = std::numbers::pi_v<float>;
  switch (family) {
    case Ease::InSine: return 1 - std::cos(t * Pi / 2);
    case Ease::InQuad: return t * t;
    case Ease::InCubic: return t * t * t;
    case Ease::InQuart: return t * t * t * t;
    case Ease::InQuint: return t * t * t * t * t;
    case Ease::InExpo: return std::exp2(10 * (t - 1));
    case Ease::InCirc: return 1 - std::sqrt(1 - t * t);
    case Ease::InBack: {
      constexpr float Overshoot = 1.70158f;
      return t * t * ((Overshoot + 1) * t - Overshoot);
    }
    case Ease::InElastic: return -std::exp2(10 * (t - 1)) * std::sin((t - 1.075f) * 2 * Pi / 0.3f);
    case Ease::InBounce: {
      // Seen from the goal: a fall, then hops of a quarter of the height before.
      const float rest = 2.75f * (1 - t), steep = 7.5625f / (2.75f * 2.75f);
      // The factor steep comes to 1, so neighbouring hops meet at 0: at rest 1 the second gives 1
      // - (0.25 + 0.75).
      const auto hop = [&](float middle, float floor) {
        return 1 - (steep * (rest - middle) * (rest - middle) + floor);
      };
      return rest < 1     ? hop(0, 0)
             : rest < 2   ? hop(1.5f, 0.75f)
             : rest < 2.5 ? hop(2.25f, 0.9375f)
                          : hop(2.625f, 0.984375f);
    }
    default: return t;
  }
}

}  // namespace

float Eased(Ease ease, float t) {
  // Pins the ends, which the formulas may miss: InExpo would give 2^-10 at 0.
  if (t <= 0) return 0;
  if (t >= 1) return 1;
  if (ease == Ease::Linear) return t;
  // Relies on the enum's order: Linear, then In, Out and InOut of each family. OutBack is 23, so
  // place is 22, the family is 22, InBack, and the remainder 1 means Out.
  const int place = int(ease) - 1;
  const Ease family = Ease(place / 3 * 3 + 1);
  switch (place % 3) {
    case 0: return SlowStart(family, t);
    case 1: return 1 - SlowStart(family, 1 - t);
    default: return t < 0.5f ? SlowStart(family, 2 * t) / 2 : 1 - SlowStart(family, 2 - 2 * t) / 2;
  }
}

}  // namespace kestrune
