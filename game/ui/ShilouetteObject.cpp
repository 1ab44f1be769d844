#include "game/ui/ShilouetteObject.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/physics/Collider.h"
#include "engine/tween/Tween.h"
#include "game/battle/units/Player.h"

namespace kestrune {

REGISTER(ShilouetteObject);

constexpr float SeeThrough = 0.2f, FadeSeconds = 0.5f;

void ShilouetteObject::OnCreate() {
  spr = Get<SpriteRenderer>();
}

void ShilouetteObject::OnTriggerEnter(Collider& other) {
  FadeFor(other, SeeThrough);
}

void ShilouetteObject::OnTriggerExit(Collider& other) {
  if (!DontFadeTriggerExit) FadeFor(other, 1);
}

void ShilouetteObject::FadeFor(const Collider& other, float alpha) {
  const Ref<Player> unit = other.Get<Player>();
  if (!unit || unit->IsEnemy) return;
  Tween::KillOn(spr);
  Tween::Fade(spr, alpha, FadeSeconds);
}

}  // namespace kestrune
