#pragma once

#include "game/battle/units/Player.h"

namespace kestrune {

// An orb that flies out, turns once toward its caster's surroundings, drags units along and explodes with a stun.
class InquisitorProjectile : public Component {
  CONTENT(InquisitorProjectile);

 public:
  OPTIONAL_FIELD(Ref<Template>, StunFx);
  FIELD(Ref<class Skeleton>, anim);
  FIELD(float, DirectionChangeTime, 1);
  // Counted from the turn.
  FIELD(float, MaxLifeTime, 2);
  FIELD(float, speed, 5);

  void SetDir(Ref<Player> executor, double damage, Vec3 targetPos, float addAngle);
  void SetAim(Vec3 dirVec, float) { dir = dirVec.Normalized(); }
  void ChangeDir();

  void OnFrame() override;
  void OnTriggerEnter(Collider& other) override;
  void OnTriggerStay(Collider& other) override;

 private:
  void HeadFor(Vec3 position);
  void Explode();

  Ref<Player> Executor;
  double damage = 0;
  Vec3 dir;
  float lifeTime = 0, dirChangeTime = 0;
  bool dirChanged = false;
};

}  // namespace kestrune
