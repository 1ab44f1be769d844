#include "game/battle/units/TextEffect.h"

#include <algorithm>

#include "engine/ui/Label.h"
#include "engine/ui/Rect.h"
#include "game/app/pools/PoolManager.h"
#include "game/battle/stage/StageManager.h"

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
  way = {0, Rise};
  way += StageManager::Instance()->NumberRoom.Aside(Area(), LifeTime);
  StopAllRoutines();
  StartRoutine(Last());
}

void TextEffect::DestroySelf() {
  PoolManager::Instance()->Restore(object);
}

// The width is estimated: a layout for each hit would cost too much.
Rectangle TextEffect::Area() const {
  constexpr float LetterWidth = 0.6f;
  const float scale = Text->object->WorldScale().y;
  const float width =
      std::min(float(Text->Text().size()) * LetterWidth * Text->FontSize, Rect::Of(*Text->object).Size().x);
  const Vec2 middle = Vec2(object->WorldPosition()) + way, half = Vec2{width, Text->FontSize} * (scale / 2);
  return {middle - half, middle + half};
}

Routine TextEffect::Last() {
  co_await Seconds{LifeTime};
  DestroySelf();
}

void TextEffect::Apply(DrawState& state) const {
  constexpr float PopSeconds = 0.1f, RisingSeconds = 0.15f, FadingShare = 0.3f;
  const auto age = float(Time::Now() - start);
  const float left = 1 - age / LifeTime, size = Lerp(Pop, 1, age / PopSeconds);
  const float toRise = std::max(1 - age / RisingSeconds, 0.0f);
  const Vec2 place = object->WorldPosition(), risen = way * (1 - toRise * toRise * toRise);
  state.warp = state.warp * Transform2::Make(place * (1 - size) + risen, 0, {size, size});
  state.opacity *= Lerp(0, 1, left / FadingShare);
}

}  // namespace kestrune
