#include <limits>

#include "game/app/Root.h"
#include "game/battle/units/VirtualJoyStick.h"
#include "game/battle/units/ai/IdleAction.h"
#include "game/battle/units/ai/Targeting.h"
#include "game/data/records/CharacterData.h"
#include "game/hud/HUD.h"
#include "game/modes/worldboss/WorldBoss.h"
#include "game/skills/kit/Geometry.h"

// How the units of the fight with the world boss choose their targets, and wait without one.

namespace kestrune::ai {

namespace {

constexpr float AnyDistance = std::numeric_limits<float>::max();

bool IsStickDragged() {
  return WorldBoss::Instance()->JoyStick->IsControlJoyStick();
}

// The scene has no sections, so the controller of the fight lists the units of both sides.
const std::vector<Ref<Player>>& GetTargetList(const Player& unit) {
  const WorldBoss& fight = *WorldBoss::Instance();
  return unit.IsEnemy ? fight.MyTeamList : fight.EnemyList;
}

// A follower that finds nobody takes its leader's target.
Ref<Player> NearestTargetWithin(const Player& unit, float range) {
  Ref<Player> nearest;
  for (const Ref<Player>& other : GetTargetList(unit)) {
    if (!other || !unit.CanStrike(*other)) continue;
    const float distance = Distance(PositionOf(unit), PositionOf(*other));
    if (distance >= range) continue;
    range = distance;
    nearest = other;
  }
  return !nearest && unit.IsFollower && unit.FollowTarget ? unit.FollowTarget->Target : nearest;
}

// A target that has turned invincible is dropped.
bool KeepsTarget(Player& unit) {
  if (unit.Target->IsDead()) return false;
  if (unit.Target->Invincible) unit.Target = nullptr;
  return bool(unit.Target);
}

}  // namespace

// For enemies and followers. They lose interest while the player steers.
class WBTargetFindAction : public UnitAction {
  NODE(WBTargetFindAction);

 public:
  FIELD(bool, FindInRange, false);

 private:
  void Begin(Player& unit) override {
    if (!unit.Target || unit.Target->IsDead()) unit.Target = FindTarget(unit);
  }

  State Act(Player& unit) override {
    if (unit.IsDead() || (IsStickDragged() && !SearchesWhileSteered(unit))) return State::Failure;
    if (unit.Target && !KeepsTarget(unit)) return State::Failure;
    if (!unit.Target) unit.Target = FindTarget(unit);
    if (unit.Target) {
      WakeUp(unit);
      return State::Success;
    }
    if (unit.IsEnemy || !Root::Instance()->HUD->AutoCombat) return State::Failure;
    unit.ActionState = ActionState::Move;
    return State::Running;
  }

  static bool SearchesWhileSteered(const Player& unit) {
    if (!unit.IsClone) return unit.IsLocalPlayer;
    return !unit.IsFollower || (unit.FollowTarget && unit.FollowTarget->IsLocalPlayer);
  }

  Ref<Player> FindTarget(const Player& unit) const {
    if (!FindInRange) return FindNearestTarget(unit);
    return NearestTargetWithin(unit, unit.IsEnemy ? 3 * unit.CData->FindRange : AnyDistance);
  }
};
REGISTER(WBTargetFindAction);

// The nearest opponent that can be hit, however far.
class WBHeroTargetFindAction : public UnitAction {
  NODE(WBHeroTargetFindAction);

 private:
  void Begin(Player& unit) override {
    if (!unit.Target || unit.Target->IsDead()) unit.Target = FindTarget(unit);
  }

  State Act(Player& unit) override {
    if (unit.IsDead() || unit.OnAvoidAction() || (unit.IsLocalPlayer && unit.IsSteered())) return State::Failure;
    if (unit.Target) return KeepsTarget(unit) ? State::Success : State::Failure;
    unit.Target = FindTarget(unit);
    return unit.Target ? State::Success : State::Failure;
  }

  static Ref<Player> FindTarget(const Player& unit) {
    return !unit.IsEnemy && !unit.IsClone && IsStickDragged() ? nullptr : NearestTargetWithin(unit, AnyDistance);
  }
};
REGISTER(WBHeroTargetFindAction);

// Idling is the same here: Player::IsSteered already asks the stick of this fight.
class WBIdleAction : public IdleAction {
  NODE(WBIdleAction);
};
REGISTER(WBIdleAction);

}  // namespace kestrune::ai
