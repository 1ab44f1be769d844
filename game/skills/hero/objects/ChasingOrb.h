#pragma once

#include "game/skills/projectiles/ChasingProjectile.h"

namespace kestrune {

// Swings through the toughest of its targets again and again until its life time is over, and hurts all on its way.
class ChasingOrb : public ChasingProjectile {
  CONTENT(ChasingOrb);

 public:
  FIELD(Ref<class Skeleton>, Anim);
  FIELD(float, BaseSpeed, 1.4f);
  FIELD(float, AccelSpeed, 0.015f);

  void Init(Ref<Player> executor, double damage, const std::vector<SameUnit>& targets);
  Ref<Player> FindTarget() const;

  void OnTriggerEnter(Collider& other) override;

 protected:
  Routine Chase() override;
};

}  // namespace kestrune
