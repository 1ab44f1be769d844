#pragma once

#include "game/battle/units/Player.h"

namespace kestrune {

// The zone of a smash: after 0.3 s it throws back all that stand in it, and hurts the other side.
class GorillaSkillFx : public Component {
  CONTENT(GorillaSkillFx);

 public:
  void SetExecutor(Ref<Player> player, double damage);
  void EnableCollider();

  void OnTriggerEnter(Collider& other) override;

 private:
  Ref<Player> Executor;
  double damage = 0;
};

}  // namespace kestrune
