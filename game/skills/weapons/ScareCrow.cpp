/*
 * Draws enemies away from a hero by pointing their Target at the unit on this object. StartAggro
 * starts a routine that runs Pull on the current enemy list every frame, and StopAggro ends it and
 * points the drawn enemies at the hero again. aggroTargets remembers who was drawn, so that only
 * those are handed back.
 */
#include "game/skills/weapons/ScareCrow.h"

#include "engine/base/Random.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/StageSection.h"
#include "game/modes/worldboss/WorldBoss.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Geometry.h"

namespace kestrune {

REGISTER(ScareCrow);

void ScareCrow::StartAggro(Ref<Player> hero, float aggroDistance) {
  // A routine left from an earlier call is stopped, so that two do not search at once.
  StopRoutine(aggroRoutine);
  executor = hero;
  aggroDist = aggroDistance;
  aggroTargets.clear();
  aggroRoutine = StartRoutine(AggroRoutine());
}

void ScareCrow::AddToAggroTargetList(Ref<Player> enemy) {
  aggroTargets.emplace_back(enemy);
  enemy->Target = player;
}

void ScareCrow::AddAggroSpeech(Player& enemy) {
  constexpr int FirstTauntedText = 105001;
  Speak(enemy, FirstTauntedText + Random::Range(0, 3));
}

void ScareCrow::StopAggro() {
  StopRoutine(aggroRoutine);
  for (const SameUnit& pulled : aggroTargets)
    if (Player* enemy = pulled.Alive()) enemy->Target = executor;
  aggroTargets.clear();
}

Routine ScareCrow::AggroRoutine() {
  const StageManager* stage = StageManager::Instance();
  const Ref<StageSection> section = stage ? stage->CurrentSection() : nullptr;
  const Ref<WorldBoss> fight = WorldBoss::Instance();
  // A stage section goes before the world boss. Both are looked up once, before the loop, and with
  // neither of them the routine ends at once.
  while (section || fight) {
    Pull(section ? section->EnemyList : fight->EnemyList);
    co_await NextFrame{};
  }
}

void ScareCrow::Pull(const std::vector<Ref<Player>>& enemies) {
  for (const Ref<Player>& enemy : enemies) {
    if (!enemy || enemy->Target != executor || DistanceBetween(*enemy, *player) > aggroDist) continue;
    // An enemy that was drawn before and has turned back to the hero is not drawn a second time.
    if (std::ranges::count(aggroTargets, enemy.Get(), &SameUnit::Get)) continue;
    if (Random::Range(0, 10) <= 4) AddAggroSpeech(*enemy);
    AddToAggroTargetList(enemy);
  }
}

}  // namespace kestrune
