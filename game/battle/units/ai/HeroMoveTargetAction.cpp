#include "engine/navigation/NavAgent.h"
#include "engine/ui/Button.h"
#include "game/app/Root.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/StageSection.h"
#include "game/battle/stage/TransformationTotem.h"
#include "game/battle/units/ai/ActionNode.h"
#include "game/battle/units/ai/HeroTargeting.h"
#include "game/battle/units/ai/Steering.h"
#include "game/battle/units/ai/Targeting.h"
#include "game/hud/HUD.h"
#include "game/skills/kit/Geometry.h"

namespace kestrune::ai {

// Runs to the side of the target, or first to a totem that is near.
class HeroMoveTargetAction : public UnitAction {
  NODE(HeroMoveTargetAction);

 public:
  FIELD(bool, DashEnabled, true);

 private:
  void End(Player& hero) override { ForgetWay(hero); }

  State Act(Player& hero) override {
    if (hero.IsDead() || hero.IsStun() || hero.OnAvoidAction()) return State::Failure;
    if (hero.OnAnimSequence) return State::Running;
    if (hero.IsSteered()) return State::Failure;
    if (!HasTarget(hero)) {
      hero.Target = nullptr;
      return State::Failure;
    }
    const Ref<Player> other = FindHeroTarget(hero, false);
    if (other && DistanceBetween(hero, *other) < DistanceBetween(hero, *hero.Target)) hero.Target = other;
    hero.LookAtTargetPos(PositionOf(*hero.Target));
    hero.ActionState = ActionState::Move;

    if (const Object* totem = TotemNear(hero)) {
      SetMovement(hero, totem->WorldPosition(), false);
      return State::Running;
    }
    const Vec3 hitPoint = GetNearestTargetHitPosition(hero, *hero.Target);
    if (IsWithin(hero, hitPoint, hero.AttackRange)) {
      hero.StopNavMesh();
      return State::Success;
    }
    SetMovement(hero, KeptGoal(hero, hitPoint), DashEnabled && IsWithin(hero, hitPoint, DashRange));
    return State::Running;
  }

  // On the way round a rock the hero keeps his goal while the new hit point is near it. The paths to the two may lead
  // round different ends of the rock, and he would turn back and forth between them for ever.
  static Vec3 KeptGoal(const Player& hero, Vec3 hitPoint) {
    constexpr float Beside = 4, Straight = 0.2f;
    const Ref<NavAgent>& agent = hero.NavMeshAgent;
    if (!agent || !agent->HasPath() || agent->IsHeldUp()) return hitPoint;
    const Vec2 goal = agent->Destination();
    const bool goesRound = Distance(agent->NextCorner(), goal) > Straight;
    return goesRound && Distance(goal, hitPoint) < Beside ? Vec3(goal) : hitPoint;
  }

  // A transformed hero cannot use a totem, and would wait at it. Any hero would wait at a barricade in the way.
  static const Object* TotemNear(const Player& hero) {
    constexpr float Detour = 8;
    const HUD& hud = *Root::Instance()->HUD;
    const Ref<StageSection> section = StageManager::Instance()->CurrentSection();
    if (!section || !section->HasTotem() || !section->TransformationTotem->IsVisible() || hero.IsTransform)
      return nullptr;
    if (!hud.AutoCombat || hud.DragonSkillButton->object->IsShown()) return nullptr;
    const Object* totem = section->TransformationTotem->object;
    const Vec3 way = totem->WorldPosition() - PositionOf(hero);
    return way.Length() < Detour && IsOpenWay(hero, way) ? totem : nullptr;
  }

  static void SetMovement(Player& hero, Vec3 position, bool dashes) {
    if (hero.IsKnockback()) return;
    WalkTo(hero, position, hero.MoveSpeed * (dashes ? DashFactor : 1));
    hero.LookAtTargetPos(position);
    ShowSteps(hero, dashes);
    hero.PlayLoop(dashes ? "dash" : "rush");
  }
};
REGISTER(HeroMoveTargetAction);

}  // namespace kestrune::ai
