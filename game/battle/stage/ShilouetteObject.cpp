#include "game/battle/stage/ShilouetteObject.h"

#include <cmath>

#include "engine/draw/Sprite.h"
#include "engine/draw/Units.h"
#include "engine/physics/Colliders.h"
#include "engine/tween/Tween.h"
#include "game/battle/stage/Scenery.h"
#include "game/battle/units/Player.h"

namespace kestrune {

REGISTER(ShilouetteObject);

constexpr float SeeThrough = 0.2f, FadeSeconds = 0.5f;

void ShilouetteObject::OnCreate() {
  scenery = Get<Scenery>();
  if (!scenery || scenery->Stamps.size() != 1 || !scenery->Stamps[0].Sprite) return;
  const Scenery::Stamp& picture = scenery->Stamps[0];
  const Vec3 place = picture.Places.at(0);
  const Vec2 size = picture.Sprite->size * (std::abs(place.z) / UnitsPerWorldUnit);
  // Where units stand whose figures it hides. What is low or slim hides nobody.
  constexpr float Trunk = 0.7f, Head = 1.4f, Shoulders = 0.6f;
  const Vec2 pivot = picture.Sprite->pivot;
  const float middle = place.x + std::copysign(size.x, place.z) * (0.5f - pivot.x);
  const float top = place.y + size.y * (1 - pivot.y) - Head;
  const Vec2 ground{size.x - 2 * Shoulders, top - Trunk};
  if (ground.x <= 0 || ground.y <= 0) return;
  BoxCollider& behind = *object->Add<BoxCollider>();
  behind.Size = ground;
  behind.Offset = {middle, Trunk + ground.y / 2};
}

void ShilouetteObject::OnTriggerEnter(Collider& other) {
  const Ref<Player> unit = other.Get<Player>();
  if (!unit || unit->IsEnemy) return;
  hidden.push_back(&other);
  FadeTo(SeeThrough);
}

void ShilouetteObject::OnTriggerExit(Collider& other) {
  if (std::erase(hidden, &other) > 0 && hidden.empty() && !DontFadeTriggerExit) FadeTo(1);
}

void ShilouetteObject::FadeTo(float opacity) {
  Tween::KillOn(scenery);
  Tween::Fade(scenery, opacity, FadeSeconds);
}

}  // namespace kestrune
