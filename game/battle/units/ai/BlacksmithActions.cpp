/*
 * Gives a unit that fights both near and far its walk and its attack. The walk succeeds once the
 * target is within two and a half times AttackRange, and the attack then measures against the
 * plain AttackRange to choose between a swing and a throw. With a range of 2, a target 4 away ends
 * the walk and is thrown at, while one 1.5 away is swung at. Starting an attack only sets the
 * animation going; the damage is dealt later, from its event.
 */
#include "engine/skeleton/Skeleton.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/units/AttackType.h"
#include "game/battle/units/ai/ActionNode.h"
#include "game/battle/units/ai/Steering.h"
#include "game/battle/units/ai/Strikes.h"
#include "game/battle/units/ai/Targeting.h"
#include "game/data/CharacterId.h"
#include "game/data/records/CharacterData.h"

namespace kestrune::ai {

// Walks to the target, but counts every range two and a half times: the smith can throw.
class BlacksmithMoveTargetAction : public UnitAction {
  NODE(BlacksmithMoveTargetAction);

 public:
  FIELD(bool, DashEnabled, true);
  FIELD(bool, UsePatternSkill, false);

 private:
  void End(Player& unit) override { ForgetWay(unit); }

  State Act(Player& unit) override {
    if (unit.IsDead() || unit.IsStun()) return State::Failure;
    if (unit.OnAnimSequence) return State::Running;
    if (!HasTarget(unit)) {
      unit.Target = nullptr;
      return State::Failure;
    }
    const Vec3 goal = unit.Target->object->WorldPosition();
    unit.LookAtTargetPos(goal);
    unit.ActionState = ActionState::Move;
    if (IsTargetInRange(unit, unit.AttackRange)) {
      unit.StopNavMesh();
      return State::Success;
    }
    // A usable skill ends the walk with success although the target is not yet in reach.
    if (UsePatternSkill && unit.GetUsableSkillIdx() != -1) return State::Success;
    if (DashEnabled && IsTargetInRange(unit, DashRange))
      SetMovement(unit, goal, unit.MoveSpeed * DashFactor, "dash");
    else
      SetMovement(unit, goal, unit.MoveSpeed, "rush");
    return State::Running;
  }

  static bool IsTargetInRange(const Player& unit, float range) {
    return IsWithin(unit, unit.Target->object->WorldPosition(), 2.5f * range);
  }

  static void SetMovement(Player& unit, Vec3 goal, float speed, std::string_view animation) {
    // A unit that is being knocked back gets no new way, yet the step stays Running and tries
    // again at the next tick.
    if (unit.IsKnockback()) return;
    WalkTo(unit, goal, speed);
    if (unit.IsFollower && unit.FollowTarget && StageManager::Instance()->IsStartFromFirst)
      unit.StepTo(unit.GetFollowerPos(), unit.MoveSpeed * 1.2f);
    unit.PlayLoop(animation);
    AnnounceAttack(unit);
  }
};
REGISTER(BlacksmithMoveTargetAction);

// Swings at a target in range, and throws at one beyond it.
class BlacksmithAttackAction : public UnitAction {
  NODE(BlacksmithAttackAction);

 public:
  FIELD(bool, StunAttack, false);
  FIELD(bool, KnockBackAttack, false);
  FIELD(bool, MultipleAttack, false);
  OPTIONAL_FIELD(Ref<Template>, HitFx);

 private:
  State Act(Player& unit) override {
    if (unit.IsDead() || unit.IsStun() || unit.HasLostLeader()) return State::Failure;
    if (unit.Target && unit.Target->Invincible) return State::Failure;
    // The delay is asked before the missing target, so a resting unit idles and succeeds even when
    // it has nobody to attack.
    if (unit.AttackDelay > 0) {
      unit.PlayLoop("idle");
      return State::Success;
    }
    if (!unit.Target) return State::Failure;

    unit.AttackDelay = unit.OriginAttackDelay;
    // Decided once, at the start: a target that comes close during the animation is still thrown
    // at, which keeps the blow in line with the animation shown.
    const bool throws = !IsWithin(unit, unit.Target->object->WorldPosition(), unit.AttackRange);
    PlayedAnimation swing = unit.SkeletonAnim()->Set(throws ? "attack2" : "attack");
    unit.ActionState = ActionState::Attack;
    unit.LookAtTargetPos(unit.Target->object->WorldPosition());
    if (unit.CData->AttackType == AttackType::Strikes) ShowAttackFx(unit, AttackFxOf(unit));
    // The event can come after this copy of the tree has been replaced. The callback therefore
    // holds the node of the authored tree and reads the settings from there.
    const auto* attack = static_cast<const BlacksmithAttackAction*>(written);
    swing.OnEvent(&unit, [&unit, attack, throws] { attack->Strike(unit, throws); });
    RestAfter(swing, unit);
    return State::Success;
  }

  void Strike(Player& unit, bool throws) const {
    if (unit.CData->ID != CharacterId::GoblinKing) unit.PlayHitSound();
    // The target was there when the swing began but may be gone by the time of the event.
    if (!unit.Target) return;
    if (throws) {
      // A throw starts 2 above the unit and has a fixed knockback; the stun, knockback and
      // multiple settings apply to the swing alone.
      Projectile& hammer = TakeShot(unit, unit.object->WorldPosition() + Vec3(0, 2));
      hammer.SetTarget(unit.Target, RollDamage(unit), &unit);
      return hammer.SetKnockbackPower(0.2f, 3.5f);
    }
    // StunAttack counts only together with KnockBackAttack. An exploding attack gets the wider 1.5
    // as well, but Land is told of several targets only through MultipleAttack.
    const bool isWide = MultipleAttack || unit.CData->AttackType == AttackType::Explodes;
    Blow{StunAttack && KnockBackAttack, KnockBackAttack, 0.2f, isWide ? 1.5f : 1, 0.5f, HitFx}.Land(unit,
                                                                                                    MultipleAttack);
  }
};
REGISTER(BlacksmithAttackAction);

}  // namespace kestrune::ai
