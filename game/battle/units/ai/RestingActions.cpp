#include "engine/navigation/NavAgent.h"
#include "game/app/Root.h"
#include "game/battle/units/AttackType.h"
#include "game/battle/units/ai/IdleAction.h"
#include "game/data/CharacterId.h"
#include "game/data/records/CharacterData.h"
#include "game/hud/HUD.h"

// What units do when there is nothing to do.

namespace kestrune::ai {

REGISTER(IdleAction);

Node::State IdleAction::Act(Player& unit) {
  if (unit.IsDead() || unit.IsStun() || unit.OnAvoidAction()) return State::Failure;
  if (unit.OnAnimSequence) return State::Running;
  if (unit.IsSteered()) return State::Success;
  const bool sleeps = unit.CData->AttackType == AttackType::Explodes && unit.CData->ID == CharacterId::DozingBombling;
  unit.PlayLoop(sleeps ? "off" : "idle");
  return State::Success;
}

// Stays where it is.
class WanderAction : public UnitAction {
  NODE(WanderAction);

 private:
  State Act(Player& unit) override { return unit.IsDead() || unit.IsStun() ? State::Failure : State::Success; }
};
REGISTER(WanderAction);

// Leaves the unit to its flight from danger.
class AvoidAction : public UnitAction {
  NODE(AvoidAction);

 private:
  State Act(Player& unit) override {
    if (unit.NavMeshAgent && Root::Instance()->HUD->AutoCombat) unit.NavMeshAgent->Stop();
    return State::Success;
  }
};
REGISTER(AvoidAction);

}  // namespace kestrune::ai
