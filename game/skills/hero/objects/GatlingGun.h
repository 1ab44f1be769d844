#pragma once

#include "game/skills/kit/Guards.h"

namespace kestrune {

// A hovering gun that turns to the nearest opponent and fires until its time is over.
class GatlingGun : public Component {
  CONTENT(GatlingGun);

 public:
  // In degrees a second.
  FIELD(float, RotateSpeed, 180);
  FIELD(Ref<Template>, Bullet);
  FIELD(Ref<Object>, SpawnPoint);
  FIELD(Ref<class Skeleton>, Anim);
  FIELD(float, MaxLifeTime, 4);
  FIELD(float, BulletInverval, 0.1f);

  void SetExecutor(Ref<Player> executor, double damage);
  // The gun appears within 2 s, and fires from 0.7 s on.
  void Dissolve() { StartRoutine(Appear()); }

  void OnFrame() override;

 private:
  Routine Appear();
  Player* FindTarget() const;
  void SetAim(const Player& target);
  void SpawnProjectile();
  void SetIdleAnimation(float degree);
  void SetAttackAnimation(float degree);
  void Loop(std::string_view animation);

  Ref<Player> Executor;
  SameUnit Target;
  double damage = 0;
  float interval = 0, lifeTime = 0;
  bool startAttack = false;
};

}  // namespace kestrune
