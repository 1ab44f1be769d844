#pragma once

#include <string_view>

#include "game/battle/stage/drops/DropItem.h"

namespace kestrune {

// Gold that an enemy leaves. It jumps away from the hero before it chases it.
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
  // It vanishes unpaid then, unless it is on its way to the hero.
  void DoDissaperAfterTime(float seconds);

  void OnTriggerEnter(Collider& other) override;

 private:
  Routine MoveTargetRoutine(Ref<Object> target) override;
  Routine VanishAfter(float seconds);

  RoutineHandle dissapearRoutine;
};

}  // namespace kestrune
