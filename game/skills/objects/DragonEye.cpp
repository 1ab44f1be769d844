/*
 * Counts down the delays of a boss and carries out its shield and its summons. The delays run on
 * below 0 until they are set to their cooldowns again. The summoning delay rests while the section
 * holds another enemy, so new believers become due only after the old ones are gone.
 */
#include "game/skills/objects/DragonEye.h"

#include "game/battle/stage/CustomEnemySpawner.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/StageSection.h"
#include "game/data/CharacterId.h"
#include "game/skills/kit/Spawning.h"

namespace kestrune {

REGISTER(DragonEye);

void DragonEye::OnCreate() {
  player = Get<Player>();
  // Kept before the countdown changes the fields, so that OnShow can restore them for each use.
  firstSummonDelay = SummonDelay;
  firstLaserDelay = LaserDelay;
}

// From the pool it begins anew.
void DragonEye::OnShow() {
  SummonDelay = firstSummonDelay;
  LaserDelay = firstLaserDelay;
  SummonCount = 0;
  Shield->Hide();
}

void DragonEye::OnFrame() {
  LaserDelay -= Time::Delta();
  if (!HasBelievers()) SummonDelay -= Time::Delta();
}

bool DragonEye::HasBelievers() {
  const StageManager* stage = StageManager::Instance();
  const Ref<StageSection> section = stage ? stage->CurrentSection() : nullptr;
  // The boss is in the list itself, so a size of 1 means that it is alone.
  return section && section->EnemyList.size() > 1;
}

void DragonEye::SetShield(bool up) {
  Shield->SetShown(up);
  player->Invincible = up;
}

void DragonEye::SummonBelievers() {
  constexpr std::size_t Count = 4;
  if (++SummonCount == 1) return;
  const StageManager& stage = *StageManager::Instance();
  StageSection& section = *stage.CurrentSection();
  // Without a point the modulo below would divide by zero.
  if (section.Spawners.empty() || section.Spawners.front()->SpawnData.empty()) return;
  const std::vector<SpawnData>& points = section.Spawners.front()->SpawnData;
  for (std::size_t i = 0; i < Count; ++i) {
    // Points are used again when there are fewer than four: with three, the believers come at 0,
    // 1, 2 and 0.
    const Vec3 position = points[i % points.size()].spawnPoint->WorldPosition();
    section.SpawnOneEnemy(BelieverPrefab, CharacterId::Believer, position)->Target = stage.Hero;
    ShowPuff(position);
  }
}

}  // namespace kestrune
