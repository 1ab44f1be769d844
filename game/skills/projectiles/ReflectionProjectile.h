#pragma once

#include "game/battle/units/Projectile.h"

namespace kestrune {

// Turns back at the border of the screen. It hurts nobody by itself.
class ReflectionProjectile : public Projectile {
  CONTENT(ReflectionProjectile);

 public:
  FIELD(Vec3, direction, 1, 0, 0);

  void SetRotation(float angle) { object->SetWorldTurn(angle); }
  bool IsCollidingWithViewportBorder() const;
  void ReflectRotation();

  void OnTriggerEnter(Collider&) override {}

 protected:
  void Fly() override;

 private:
  float reflectTime = 0;
};

}  // namespace kestrune
