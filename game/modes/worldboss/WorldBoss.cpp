#include "game/modes/worldboss/WorldBoss.h"

#include <algorithm>

#include "engine/physics/Collider.h"
#include "engine/scene/World.h"
#include "engine/tween/Tween.h"
#include "game/app/CamController.h"
#include "game/app/Root.h"
#include "game/app/places/UIFader.h"
#include "game/battle/stage/RaidStart.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/units/VirtualJoyStick.h"
#include "game/data/records/CharacterData.h"
#include "game/modes/worldboss/WorldBossPlayer.h"
#include "game/modes/worldboss/overlay/BattleUI.h"
#include "game/modes/worldboss/overlay/WorldBossUI.h"
#include "game/net/HttpRequest.h"
#include "game/net/requests/Ranking.h"
#include "game/rules/OnScreen.h"
#include "game/state/SaveManager.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(WorldBoss);

namespace {

// A copy: a skill that is interrupted may take units off the lists.
std::vector<Ref<Player>> AllUnits(const WorldBoss& fight) {
  std::vector<Ref<Player>> units = fight.MyTeamList;
  units.insert(units.end(), fight.EnemyList.begin(), fight.EnemyList.end());
  std::erase_if(units, [](const Ref<Player>& unit) { return !unit; });
  return units;
}

}  // namespace

WorldBoss* WorldBoss::Instance() {
  return World::Get().Find<WorldBoss>(true).Get();
}

BattleUI& WorldBoss::Overlay() const {
  return *UI->BattleUI;
}

// --- The start

void WorldBoss::StartFight() {
  StageManager::Instance()->IsStartFromFirst = true;
  InitBattleField();
  StartRoutine(StartFightRoutine());
}

void WorldBoss::InitBattleField() {
  WorldBossField->Show();
  JoyStickCanvas->Show();
  JoyStick->DisableJoyStickImage();
  Overlay().object->Show();
  Overlay().Initialize();
}

Routine WorldBoss::StartFightRoutine() {
  const Root& root = *Root::Instance();
  gameStart = false;
  root.CamController->SetConfiner(WorldBossField->Get<Collider>(), ViewOffset);
  DamageDic.clear();
  SpawnPlayers();
  SpawnDragon();
  SpawnEnemy();
  Overlay().UpdateBossHP(Boss->EntireHP, Boss->HP);
  root.CamController->ZoomOutFarther(1.1f);
  root.UIFader->FadeInDiagnol({}, 2);
  for (const Ref<Player>& unit : AllUnits(*this)) {
    unit->StopAI();
    unit->Target = nullptr;
  }
  co_await Seconds{1.2f};
  if (StageManager::Instance()->ShouldShowDishSelect()) co_await ChooseDish();

  for (const Ref<Player>& unit : AllUnits(*this)) unit->StartAI();
  // The boss is invincible while it has companions, and these may have fallen during the meal.
  Boss->Invincible = EnemyList.size() > 1;
  Boss->Target = nullptr;
  gameStart = true;
  Overlay().StartTimer();
}

// --- The fight

void WorldBoss::CountDamage(const Player& instigator, double power) {
  if (instigator.IsEnemy || DamageDic.empty()) return;
  const auto own = std::ranges::find(DamageDic, instigator.CData->ID, &DamageEntry::characterId);
  const bool isListed = own != DamageDic.end();
  (isListed ? *own : DamageDic.front()).damage += power;
  const Ref<Player>& leader = instigator.FollowTarget;
  if (!isListed || !instigator.IsFollower || (leader && leader->IsLocalPlayer)) Overlay().UpdateMyScore(power);
}

void WorldBoss::OnEnemyDieEvent(Ref<Player> unit) {
  std::erase(EnemyList, unit);
  CheckUpdateDragonPhase();
  if (unit.Get() == Boss.Get()) EndWithResult();
}

void WorldBoss::CheckUpdateDragonPhase() {
  if (EnemyList.size() == 1) Boss->Invincible = false;
}

void WorldBoss::StopAllAI() {
  for (const Ref<Player>& unit : AllUnits(*this)) unit->StopAI();
}

// --- The endings

void WorldBoss::EndWithResult() {
  if (StopFight()) Overlay().ActivateResult(Settle());
}

void WorldBoss::EndByHeroDeath() {
  if (!Root::Instance()->IsLoadingStage && StopFight()) Settle().Run();
}

void WorldBoss::Leave() {
  if (!StopFight()) return;
  ReturnToStage([] {
    ContentUI::Instance().CloseAllContent();
    OnScreen::OpenWorldBoss();
  });
}

bool WorldBoss::StopFight() {
  if (std::exchange(fightOver, true)) return false;
  StopAllRoutines();
  Overlay().Stop();
  StopAllAI();
  if (Boss) Tween::KillAll(Boss->object);
  return true;
}

Action WorldBoss::Settle() {
  Root& root = *Root::Instance();
  const auto showRewards = [rewards = root.AddWorldBossPlayReward()] {
    OnScreen::OpenWorldBoss();
    OnScreen::ShowRewards(rewards);
  };
  SaveManager::SaveSoon();
  root.HttpRequest->UpdateWorldBossRank(Overlay().MyScore);
  const auto& daily = root.Ranking->WorldBossRankInfo.MyRankData();
  const auto& weekly = root.Ranking->WorldBossWeeklyRankInfo.MyRankData();
  if (root.Ranking->CountsThisWeek() && weekly && weekly->Score < daily->Score)
    root.HttpRequest->UpdateMyRank("worldboss2", daily->Score, {});
  return {this, [this, showRewards] { ReturnToStage(showRewards); }};
}

void WorldBoss::ReturnToStage(Action onArrival) {
  Root& root = *Root::Instance();
  // A close-up that still runs would bring the fight's speed back when it ends.
  StopAllRoutines();
  root.SetTimeScale(1);
  root.OnSceneStageActiveAction = std::move(onArrival);
  root.LoadStage(false, false);
}

}  // namespace kestrune
