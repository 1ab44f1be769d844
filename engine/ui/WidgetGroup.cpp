#include "engine/ui/WidgetGroup.h"

#include <algorithm>

#include "engine/ui/Rect.h"

namespace kestrune {

REGISTER(WidgetGroup);
REGISTER(Mask);

void WidgetGroup::Apply(DrawState& state) const {
  state.opacity *= std::clamp(Opacity, 0.0f, 1.0f);
}

void Mask::Apply(DrawState& state) const {
  const Rectangle area = Rect::Of(*object).WorldArea();
  const Vec2 low{std::max(state.clip.min.x, area.min.x), std::max(state.clip.min.y, area.min.y)};
  const Vec2 high{std::min(state.clip.max.x, area.max.x), std::min(state.clip.max.y, area.max.y)};
  state.clip = {low, {std::max(low.x, high.x), std::max(low.y, high.y)}};
}

}  // namespace kestrune
