#include "game/skills/projectiles/ReflectionProjectile.h"

#include "engine/draw/Camera.h"

namespace kestrune {

REGISTER(ReflectionProjectile);

void ReflectionProjectile::Fly() {
  object->Translate(direction * speed * Time::Delta());
  const bool atBorder = IsCollidingWithViewportBorder();
  const Rectangle view = Camera::OfWorld()->View();
  const Vec2 position = object->WorldPosition();
  object->SetWorldPosition(
      {std::clamp(position.x, view.min.x, view.max.x), std::clamp(position.y, view.min.y, view.max.y)});
  // The pause between two turns runs on at the border, or a projectile that gets there early would stick to it.
  if (atBorder && reflectTime <= 0) ReflectRotation();
  reflectTime -= Time::Delta();
}

bool ReflectionProjectile::IsCollidingWithViewportBorder() const {
  const Vec2 seen = Camera::OfWorld()->WorldToViewport(object->WorldPosition());
  return seen.x <= 0 || seen.x >= 1 || seen.y <= 0 || seen.y >= 1;
}

void ReflectionProjectile::ReflectRotation() {
  SetRotation(std::fmod(object->WorldTurn() + 540, 360.0f));
  object->Translate(direction * speed * Time::Delta());
  reflectTime = 0.5f;
}

}  // namespace kestrune
