#pragma once

#include "game/battle/units/Player.h"
#include "game/skills/kit/Victims.h"

namespace kestrune {

// A whirlwind that flies out to its post beside the executor, hovers there and comes back.
class TornadoProjectile : public Component {
  CONTENT(TornadoProjectile);

 public:
  OPTIONAL_FIELD(Ref<Template>, hitEffect);
  FIELD(float, MaxLifeTime, 10);
  // The direction of its post, seen from the executor; to be set before SetTargetPos.
  FIELD(float, Degree);

  virtual void SetTargetPos(Ref<Player> executor, double damage);

  void OnHide() override { init = false; }
  void OnFrame() override;
  void OnTriggerEnter(Collider& other) override { Whirl(other, Skip::Untouchable); }

 protected:
  void Whirl(const Collider& other, Skip skip);

  Ref<Player> Executor;
  double damage = 0;
  float lifeTime = 0;
  bool init = false;

 private:
  Vec3 targetPos;
};

// Stands where it is put.
class OrcWizardTornadoProjectile : public TornadoProjectile {
  CONTENT(OrcWizardTornadoProjectile);

 public:
  void SetTargetPos(Ref<Player> executor, double damage) override;

  void OnFrame() override;
  void OnTriggerEnter(Collider& other) override;
};

}  // namespace kestrune
