#include "game/battle/units/SpeechBubble.h"

#include <cmath>

#include "engine/ui/Label.h"
#include "game/battle/units/Player.h"

namespace kestrune {

REGISTER(SpeechBubble);

void FillBubble(Label& label, std::string_view words) {
  constexpr float Widest = 320;
  if (label.Text() == words) return;
  label.SetText(words);
  Rect::Of(*label.object).SetWidth(std::ceil(label.PreferredSize(Widest).x) + 2);
}

void SpeechBubble::OnLateFrame() {
  if (!target) return;
  const Vec3 scale = object->LocalScale();
  object->SetLocalScale({std::copysign(scale.x, target->LooksRight() ? 1.0f : -1.0f), scale.y, scale.z});
}

}  // namespace kestrune
