#include "game/battle/units/ai/Steering.h"

#include "engine/navigation/NavAgent.h"
#include "engine/scene/Held.h"
#include "game/app/Root.h"
#include "game/app/SFXManager.h"
#include "game/data/GameData.h"

namespace kestrune::ai {

void WalkTo(Player& unit, Vec3 place, float speed) {
  unit.StartNavMesh();
  NavAgent* agent = unit.IsFollower ? nullptr : unit.NavMeshAgent.Get();
  if (agent && agent->IsOnMesh()) {
    agent->Speed = speed;
    agent->SetDestination(place);
  }
  if (!agent || agent->State() == NavAgent::PathState::Invalid) unit.StepTo(place, speed);
}

void ForgetWay(Player& unit) {
  if (!unit.IsFollower && unit.NavMeshAgent && unit.NavMeshAgent->IsOnMesh()) unit.NavMeshAgent->ClearPath();
}

void ShowSteps(Player& unit, bool dashes) {
  if (unit.DashAnim) unit.DashAnim->SetShown(dashes);
  if (!dashes) Root::Instance()->SFXManager->PlaySFX("Walk", 0.7f);
}

void AnnounceAttack(Player& unit) {
  constexpr int BossCall = 105000;
  if (!unit.IsEnemy) return;
  if (!unit.IsBoss)
    unit.ActivateNoticeMark();
  else if (!unit.addSpeech)
    unit.AddSpeech(Root::Instance()->GameData->LocalizedText(BossCall), 1, false);
}

}  // namespace kestrune::ai
