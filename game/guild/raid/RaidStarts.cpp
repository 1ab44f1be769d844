#include "engine/ui/Label.h"
#include "game/app/CamController.h"
#include "game/app/Root.h"
#include "game/battle/stage/CurrentBattle.h"
#include "game/battle/stage/RaidStart.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/StageSection.h"
#include "game/battle/units/HealthBar.h"
#include "game/battle/units/Player.h"
#include "game/battle/units/VirtualJoyStick.h"
#include "game/guild/GuildDungeonPopup.h"
#include "game/guild/Membership.h"
#include "game/guild/raid/GuildRaidTrigger.h"
#include "game/guild/raid/RaidParties.h"
#include "game/hud/StageUI.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

using namespace CurrentBattle;

// The starts of the guild's two battles.

namespace {

void SpawnMembers(StageManager& stage) {
  const Ref<GuildDungeonPopup> lobby = ContentUI::Instance().GuildDungeonPopup;
  RaidParties::SpawnGuildMembers(stage, RaidParties::ChooseMembers(lobby ? lobby->RankDatas : RaidRanking().RankDatas,
                                                                   Membership::Guild().MemberDatas));
}

void FillDungeon(StageManager& stage) {
  RaidParties::SpawnEnemyHero(stage);
  RaidParties::SpawnEnemyDragon(stage);
  stage.SpawnSectionCoin();
  Player& boss = *stage.Boss.at(0);
  if (const Ref<GuildDungeonPopup> lobby = ContentUI::Instance().GuildDungeonPopup; lobby && lobby->BossEntireHP > 0)
    boss.HP = boss.EntireHP = lobby->BossEntireHP;
  boss.HealthBar->InitBar(boss);
  Overlay().MyGuildDungeonScore->object->Show();
}

// The offer of a dish ends by starting the AI of every enemy, also of those behind the barricades.
void HoldLaterSteps(StageManager& stage) {
  for (const auto& [step, units] : stage.GuildDungeonEnemyDic)
    for (const Ref<Player>& unit : units)
      if (step > stage.GuildDungeonStep) unit->StopAI();
}

Routine StartRaidRoutine(Ref<StageManager> stage, bool StageManager::* hasStarted) {
  Root& root = *Root::Instance();
  root.JoyStick->Locked = true;
  (*stage).*hasStarted = false;
  stage->myTeamList.clear();
  stage->SpawnPlayer();
  stage->SpawnDragon();
  stage->SpawnFollower();
  if (stage->IsGuildDungeon) SpawnMembers(*stage);
  co_await Seconds{1.5f};

  root.JoyStickCanvas->Show();
  root.CamController->SetDeadZone(0.15f, 0.15f);
  stage->SpawnEnemy();
  if (stage->IsGuildDungeon) FillDungeon(*stage);
  stage->SpawnTotem();
  Overlay().SetBossHealthUI(stage->Boss.at(0));
  root.JoyStick->Locked = false;
  co_await OfferDish(stage);
  HoldLaterSteps(*stage);

  (*stage).*hasStarted = true;
  stage->CurrentSection()->SectionTrigger->Get<GuildRaidTrigger>()->DoTriggerEnter();
}

void OpenMap(StageManager& stage, const std::string& path) {
  OpenRaidMap(stage, path);
  stage.TransformationCoin = 30;
  Overlay().UpdateTransformationCoinText(stage.TransformationCoin);
}

}  // namespace

void StageManager::StartGuildBoss() {
  IsGuildBoss = true;
  OpenMap(*this, "Map/GuildBossMap");
  StartRoutine(StartRaidRoutine(this, &StageManager::GuildBossStart));
}

void StageManager::StartGuildDungeon() {
  IsGuildDungeon = true;
  OpenMap(*this, fmt::format("Map/GuildDungeonMap{}", Root::Instance()->GuildDungeonIdx + 1));
  if (ContentUI::Instance().GuildDungeonPopup) Overlay().InitGuildDungeonRankItems();
  StartRoutine(StartRaidRoutine(this, &StageManager::GuildDungeonStart));
}

}  // namespace kestrune
