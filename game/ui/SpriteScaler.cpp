#include "game/ui/SpriteScaler.h"

#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/draw/SpriteRenderer.h"

namespace kestrune {

REGISTER(SpriteScaler);

void SpriteScaler::AdjustSpriteScale() {
  if (!spriteRenderer) spriteRenderer = Get<SpriteRenderer>();
  const Ref<Camera> camera = Camera::OfWorld();
  const Rectangle area = spriteRenderer->Area();
  const float width = area.max.x - area.min.x;
  if (!camera || width <= 0) return;
  const float scale = 2 * camera->Size / Screen::Size().y * Screen::Size().x / width;
  const Vec3 before = object->LocalScale();
  if (before.x != scale || before.y != scale) object->SetLocalScale({scale, scale, before.z});
}

}  // namespace kestrune
