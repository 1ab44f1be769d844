#include "engine/skeleton/Skeleton.h"
#include "game/battle/units/ai/ActionNode.h"
#include "game/battle/units/ai/HeroTargeting.h"
#include "game/battle/units/ai/Targeting.h"

namespace kestrune::ai {

// Succeeds while the side of the target is in range.
class HeroCheckTargetInRangeAction : public UnitAction {
  NODE(HeroCheckTargetInRangeAction);

 private:
  State Act(Player& hero) override {
    if (hero.IsDead() || (hero.Target && !HasTarget(hero))) return State::Failure;
    const bool inRange =
        hero.Target && IsWithin(hero, GetNearestTargetHitPosition(hero, *hero.Target), hero.AttackRange);
    return inRange || hero.IsSteered() ? State::Success : State::Failure;
  }
};
REGISTER(HeroCheckTargetInRangeAction);

// Holds the tree while a swing plays, and keeps the hero close to its target meanwhile.
class HeroCheckAttackingAction : public UnitAction {
  NODE(HeroCheckAttackingAction);

 private:
  State Act(Player& hero) override {
    if (hero.IsDead()) return State::Failure;
    if (hero.SkeletonAnim()->Current() != "attack") return State::Success;
    if (!hero.Target || hero.Target->IsDead()) return State::Running;
    hero.LookAtTargetPos(hero.Target->object->WorldPosition());
    const Vec3 hitPoint = GetNearestTargetHitPosition(hero, *hero.Target);
    if (!IsWithin(hero, hitPoint, hero.AttackRange / 2)) hero.StepTo(hitPoint, 3);
    return State::Running;
  }
};
REGISTER(HeroCheckAttackingAction);

}  // namespace kestrune::ai
