#pragma once

#include "game/skills/kit/Victims.h"

namespace kestrune {

// Flies to a point, lies there for its fuse or until it is touched, and explodes.
class Bomb : public Component {
  CONTENT(Bomb);

 public:
  OPTIONAL_FIELD(Ref<Template>, HitFx);
  FIELD(Ref<Template>, BoomFx);
  FIELD(float, BoomTime, 1.5f);
  bool IsBoom = false;

  void StartBoom();

  void OnCreate() override;

 protected:
  void Launch(Routine flight);
  // Finds the victims and strikes them.
  virtual void Explode() {}
  // The push grows with the distance from the bomb.
  void Strike(Player& unit, double damage, const Ref<Player>& owner, float pushPower) const;

 private:
  Routine Burn(Routine flight);

  Ref<Collider> coll;
  Ref<class Skeleton> anim;
};

class DroppedBomb : public Bomb {
  CONTENT(DroppedBomb);

 public:
  void StartMove(Ref<Player> thrower, Vec3 targetPos, double damage);
  void OnTriggerEnter(Collider& other) override;

 private:
  void Explode() override;

  Ref<Player> executor;
  double damage = 0;
};

// Has no owner, and takes a tenth of the health of the player's side.
class InfinityTowerBomb : public Bomb {
  CONTENT(InfinityTowerBomb);

 public:
  void StartMove(Vec3 targetPos);
  void OnTriggerEnter(Collider& other) override;

 private:
  Routine Fall(Vec3 targetPos);
  void Explode() override;
};

}  // namespace kestrune
