#pragma once

#include <string_view>

#include "game/battle/stage/drops/DropItem.h"

namespace kestrune {

// Gold that an enemy leaves. It first jumps away from the hero, and then flies to the hero.
class DropCoin : public DropItem {
  CONTENT(DropCoin);

 public:
  FIELD(Ref<class Collider>, Coll);
  FIELD(Ref<class Template>, EarnFx);
  FIELD(Ref<class SpriteRenderer>, Spr);

  // Bronze, silver or gold, by the amount.
  void SetAmount(double amount) override;
  void SetSprite(std::string_view name);
  void ActivateCollider(bool on);
  // After that time the coin vanishes unpaid, unless it is on its way to the hero.
  void DoDissaperAfterTime(float seconds);

  void OnTriggerEnter(Collider& other) override;

 private:
  Routine MoveTargetRoutine(Ref<Object> target) override;
  Routine VanishAfter(float seconds);

  RoutineHandle dissapearRoutine;
};

}  // namespace kestrune
