#include <algorithm>

#include "engine/base/Random.h"
#include "engine/scene/Template.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/tween/Tween.h"
#include "game/app/CamController.h"
#include "game/app/Root.h"
#include "game/battle/stage/MainBars.h"
#include "game/battle/stage/MapData.h"
#include "game/battle/stage/Outcomes.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/StageSection.h"
#include "game/battle/stage/drops/StageBox.h"
#include "game/battle/units/Player.h"
#include "game/data/CharacterId.h"
#include "game/data/Sections.h"
#include "game/data/records/CharacterData.h"
#include "game/hud/HUD.h"
#include "game/hud/StageUI.h"
#include "game/rules/OnScreen.h"
#include "game/state/SaveManager.h"
#include "game/state/UserData.h"

// The enemy side: the first waves, single enemies, and what follows from a kill.

namespace kestrune {

namespace {

// Lets a boss sleep until its introduction wakes it.
void PutToSleep(const StageManager& stage, std::size_t entry, std::initializer_list<int> sleepers) {
  const Ref<Player> boss = entry < stage.Boss.size() ? stage.Boss[entry] : nullptr;
  if (!boss || !std::ranges::count(sleepers, boss->CData->ID)) return;
  boss->OnAnimSequence = true;
  boss->SkeletonAnim()->Set("off", true);
}

// The sections before it lie behind the hero.
std::size_t FirstPlayedSection(const StageManager& stage) {
  return stage.IsNormalStage() ? Root::Instance()->UserData->CurrentSection : 0;
}

void SpawnTotemsFrom(const StageManager& stage, std::size_t first) {
  const auto& sections = stage.SelectedMap->StageSection;
  for (std::size_t i = first; i < sections.size(); ++i)
    if (sections[i]->IsSpawnTotem && !sections[i]->HasTotem()) sections[i]->SpawnTotem();
}

Routine SpawnEnemyAftertimeRoutine(Ref<StageManager> stage, int characterId, Vec3 position, Ref<StageSection> home) {
  constexpr float GrowSeconds = 0.6f;
  co_await Seconds{Random::Between(25.0f, 45.0f)};
  // The enemy would count for the current section but stand behind a closed gate: nobody could clear that section.
  if (home && home != stage->CurrentSection()) co_return;
  const Ref<Player> enemy = stage->SpawnOneEnemy(stage->EnemyPrefab, characterId, position);
  enemy->object->SetLocalScale(0);
  Tween::Scale(enemy, enemy->CharacterSize, GrowSeconds);
  Tween::ShakePlace(enemy, GrowSeconds, {0.6f, 0.6f});
}

void DropLoot(StageManager& stage, const Player& unit) {
  const Vec3 position = unit.object->WorldPosition();
  const auto dropCoin = [&](int least, int end) {
    const float levelFactor = 1 + 0.05f * float(Root::Instance()->DungeonLevel - 1);
    stage.AddDropCoin(position, float(Random::Range(least, end)) * levelFactor, true);
  };
  if (unit.CData->ID == CharacterId::Thief) return stage.AddFarmingItem(position);
  if (unit.CData->PlayerType == PlayerType::Object) return;
  switch (unit.CData->ID) {
    case CharacterId::PurseGoblin: dropCoin(1000, 2000); return dropCoin(500, 1500);
    case CharacterId::Porter: return dropCoin(500, 1100);
    case CharacterId::Treasurer: dropCoin(3000, 5000); return dropCoin(3000, 5000);
    default: return stage.AddDropItem(position);
  }
}

void AdvanceGuildDungeon(StageManager& stage) {
  constexpr int WideDungeon = 5;
  StageSection& section = *stage.CurrentSection();
  const auto step = stage.GuildDungeonEnemyDic.find(stage.GuildDungeonStep);
  if (step == stage.GuildDungeonEnemyDic.end() || stage.GuildDungeonStep >= section.TotalGuildDungeonStep) return;
  if (std::ranges::any_of(step->second, [](const Ref<Player>& unit) { return unit && !unit->IsDead(); })) return;

  section.ZoomInToBarricade();
  const int next = ++stage.GuildDungeonStep;
  const Ref<Player> dragon = next < int(stage.EnemyDragons.size()) ? stage.EnemyDragons[next] : nullptr;
  if (dragon && dragon->object->IsShown()) {
    dragon->StartAI();
    dragon->Target = stage.Hero;
  }
  for (const Ref<Player>& unit : stage.GuildDungeonEnemyDic[next]) {
    unit->Invincible = unit->CData->ID == CharacterId::SleepingWyrm;
    unit->StartAI();
  }
  if (next < section.TotalGuildDungeonStep) return;
  section.AttackHeroAfterTime(2);
  if (const Root& root = *Root::Instance(); root.GuildDungeonIdx == WideDungeon)
    root.CamController->SetOrthoSize(1.3f * root.CamController->GetOriginOrthoSize());
}

}  // namespace

Routine StageManager::MakeFirstWaves() {
  for (std::size_t i = FirstPlayedSection(*this); i < SelectedMap->StageSection.size(); ++i) {
    SelectedMap->StageSection[i]->MakeFirstWave();
    co_await NextFrame{};
  }
}

void StageManager::SpawnEnemy() {
  const auto& sections = SelectedMap->StageSection;
  if (IsGuildDungeon || IsGuildBoss || IsTower) return sections.at(0)->SpawnEnemy();

  const std::size_t first = FirstPlayedSection(*this);
  if (first > std::size_t(MidBossSection)) Boss.emplace_back();
  for (std::size_t i = 0; i < sections.size(); ++i) {
    sections[i]->EnemyList.clear();
    if (i >= first) sections[i]->SpawnEnemy();
    sections[i]->SetDormant(i > first && IsNormalStage());
  }
  if (IsDungeon) PutToSleep(*this, 0, {CharacterId::Dragonewt});
  PutToSleep(*this, 1, {CharacterId::Golem, CharacterId::Reaper});
}

Ref<Player> StageManager::SpawnOneEnemy(Ref<Template> unit, int characterId, Vec3 position) {
  StageSection& section = *CurrentSection();
  return section.SpawnOneEnemy(unit, characterId, position, section.StageLevel());
}

void StageManager::RespawnAfterTime(Ref<Player> unit) {
  StartRoutine(SpawnEnemyAftertimeRoutine(this, unit->CData->ID, unit->firstSpawnPos, unit->PlayerSection));
}

void StageManager::SpawnSectionCoin() {
  // No coins in the sections behind the hero, who would turn round for them and be paid a second time.
  const auto& sections = SelectedMap->StageSection;
  for (std::size_t i = FirstPlayedSection(*this); i < sections.size(); ++i) sections[i]->SpawnSectionCoin();
}

void StageManager::SpawnTotem() {
  if (Root::Instance()->UserData->Tutorial >= Tutorial::Transform) SpawnTotemsFrom(*this, 0);
}

void StageManager::SpawnOtherSectionsTotem() {
  SpawnTotemsFrom(*this, CurrentSection()->Index() + 1);
}

Ref<StageBox> StageManager::SpawnBox(Vec3 position) {
  const Ref<StageBox> box = StageBoxPrefab->Make<StageBox>(object);
  box->object->SetWorldPosition(position);
  return box;
}

void StageManager::OnEnemyDieEvent(Ref<Player> unit) {
  if (unit->PlType != PlayerType::Object && IsNormalStage()) Root::Instance()->HUD->UpdateDailyKillCount(1);
  DropLoot(*this, *unit);

  const Ref<StageSection> section = unit->PlayerSection;
  if (!section) return;
  section->RemoveEnemy(*unit);
  if (IsGuildDungeon) AdvanceGuildDungeon(*this);
  if (IsTower && section->HasNoEnemy()) Outcomes::OnFloorCleared();
  section->AdvanceAfter(*unit);
}

void StageManager::OnSectionCleared() {
  Root& root = *Root::Instance();
  if (IsNormalStage()) ++root.StageClearCount;
  if (IsTutorialSection()) {
    root.HUD->StageUI->ResetStageUI();
    SlideBlackBandsOut();
  }
  if (!IsDungeon || CurrentSection() != SelectedMap->StageSection.back() || !Win()) return;
  root.HUD->StageUI->StopStageTimer();
  const auto show = [rewards = root.AddDungeonReward()] {
    OnScreen::OpenDungeons();
    OnScreen::ShowRewards(rewards);
  };
  SaveManager::SaveSoon();
  root.LoadPlayStageAfterTime(show, 5);
}

}  // namespace kestrune
