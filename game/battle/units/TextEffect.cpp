#include "game/battle/units/TextEffect.h"

#include "engine/ui/Label.h"
#include "game/app/PoolManager.h"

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
  age = 0;
  Move();
}

void TextEffect::DestroySelf() {
  PoolManager::Instance()->Restore(object);
}

void TextEffect::OnFrame() {
  age += Time::Delta();
  if (age < LifeTime)
    Move();
  else
    DestroySelf();
}

void TextEffect::Move() {
  constexpr float PopSeconds = 0.1f, FadingShare = 0.3f;
  const float left = 1 - age / LifeTime;
  Text->object->SetLocalPosition({0, Rise * (1 - left * left)});
  Text->object->SetLocalScale(Lerp(Pop, 1, age / PopSeconds));
  Text->Color.a = Lerp(0, 1, left / FadingShare);
}

}  // namespace kestrune
