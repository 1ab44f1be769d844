#pragma once

#include "game/battle/units/Projectile.h"

namespace kestrune {

// A sword wave that runs sideways, drags along what it overlaps and leaves cracks in the ground.
class WarriorProjectile : public Projectile {
  CONTENT(WarriorProjectile);

 public:
  FIELD(Ref<Template>, CrackFx);
  FIELD(Ref<Object>, Anim);
  FIELD(float, SpawnInterval, 0.1f);

  void SetDir(Ref<Player> executor, double damage, Vec3 targetPos, float addAngle) override;
  // Unseen, and without cracks.
  void SetNoneAnim(bool none);
  void ResetInterval() { interval = 0; }

  void OnTriggerStay(Collider& other) override;

 protected:
  void Fly() override;

 private:
  bool noneAnim = false;
  float interval = 0;
};

}  // namespace kestrune
