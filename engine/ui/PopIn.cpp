#include "engine/ui/PopIn.h"

#include <algorithm>

#include "engine/tween/Curve.h"
#include "engine/ui/Rect.h"

namespace kestrune {

REGISTER(PopIn);

void PopIn::Apply(DrawState& state) const {
  const float share = (float(Time::RealNow() - since) - Delay) / Seconds;
  if (share >= 1) return;
  const float grown = std::lerp(From, 1.0f, Curve(Ease::OutBack).At(std::max(share, 0.0f)));
  const Vec2 center = Rect::Of(*object).WorldArea().Center();
  state.warp = state.warp * Transform2{grown, 0, 0, grown, center.x * (1 - grown), center.y * (1 - grown)};
  state.opacity *= std::clamp(share * 3, 0.0f, 1.0f);
}

}  // namespace kestrune
