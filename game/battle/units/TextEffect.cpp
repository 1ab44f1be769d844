#include "game/battle/units/TextEffect.h"

#include "engine/ui/Label.h"
#include "game/app/pools/PoolManager.h"

namespace kestrune {

REGISTER(TextEffect);

void TextEffect::OnCreate() {
  outline = Text->OutlineColor;
}

void TextEffect::SetText(Vec3 pos, std::string_view value, Color color) {
  object->SetWorldPosition(pos);
  Text->Color = color;
  // A dark number would be lost in a dark outline.
  Text->OutlineColor = color.WithSaturation(0).r < 0.4f ? Color{1, 1, 1, 1} : outline;
  Text->SetText(value);
  start = Time::Now();
  StopAllRoutines();
  StartRoutine(Last());
}

void TextEffect::DestroySelf() {
  PoolManager::Instance()->Restore(object);
}

Routine TextEffect::Last() {
  co_await Seconds{LifeTime};
  DestroySelf();
}

void TextEffect::Apply(DrawState& state) const {
  constexpr float PopSeconds = 0.1f, FadingShare = 0.3f;
  const auto age = float(Time::Now() - start);
  const float left = 1 - age / LifeTime, size = Lerp(Pop, 1, age / PopSeconds);
  const Vec2 place = object->WorldPosition(), risen{0, Rise * (1 - left * left)};
  state.warp = state.warp * Transform2::Make(place * (1 - size) + risen, 0, {size, size});
  state.opacity *= Lerp(0, 1, left / FadingShare);
}

}  // namespace kestrune
