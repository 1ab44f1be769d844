#include "game/battle/stage/Outcomes.h"

#include <algorithm>

#include "engine/draw/VirtualCamera.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/RequiredRow.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/arena/PVPUI.h"
#include "game/battle/stage/CurrentBattle.h"
#include "game/battle/stage/StageClose.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/StageSection.h"
#include "game/battle/units/Effects.h"
#include "game/battle/units/HealthBar.h"
#include "game/battle/units/Player.h"
#include "game/data/GameData.h"
#include "game/data/Sections.h"
#include "game/data/records/CharacterData.h"
#include "game/data/records/ItemTableData.h"
#include "game/data/records/PVPRewardData.h"
#include "game/data/records/TowerStageData.h"
#include "game/data/records/TutorialQuestData.h"
#include "game/hud/DefeatWindow.h"
#include "game/hud/HUD.h"
#include "game/hud/StageUI.h"
#include "game/modes/tower/TowerFloorResult.h"
#include "game/modes/tower/TowerSeason.h"
#include "game/net/HttpRequest.h"
#include "game/net/requests/GuildInfo.h"
#include "game/net/requests/Ranking.h"
#include "game/rules/TimeManager.h"
#include "game/skills/kit/Spawning.h"
#include "game/state/SaveManager.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Messages.h"
#include "game/ui/RewardWindow.h"
#include "game/ui/Shortcuts.h"

namespace kestrune {

using namespace CurrentBattle;

namespace {

using Topic = UserData::DataType;
constexpr int FallenText = 100090;

// Unlike StageManager::Win, false for a battle that is won already: nothing must be settled twice.
bool WinsNow() {
  return Stage().Result == StageManager::Outcome::Open && Stage().Win();
}

// In every ranked mode the fight is settled at the last blow: the Settle functions pay, save and report. The action
// that they return only shows the result, after the fallen unit's animation or close-up.

// --- Normal stages

// A defeat in a boss section offers that boss as a challenge.
void SaveChallenge() {
  UserData& user = *Root::Instance()->UserData;
  if (user.CurrentSection != MidBossSection && user.CurrentSection != StageBossSection) return;
  SaveManager::SetValue(user.IsChallenging, true, Topic::UserInfo);
  SaveManager::SetValue(user.ChallengingStage, user.IsRotatingStage ? StageBossSection : user.CurrentSection,
                        Topic::UserInfo);
}

// The boss that the challenge stands for has fallen.
void EndChallenge(int section) {
  const UserData& user = *Root::Instance()->UserData;
  if (!user.IsChallenging || user.ChallengingStage != section) return;
  SaveManager::SetValue(Root::Instance()->UserData->IsChallenging, false, Topic::UserInfo);
  Overlay().ChallengeStageBtn->Hide();
}

// Saves the section behind the mid boss at once: a player who leaves before the hero has walked there continues there.
void SettleMidBoss() {
  Root& root = *Root::Instance();
  const UserData& user = *root.UserData;
  const int next = MidBossSection + 1, progress = user.CurrentStage * 10 + next;
  // A tutorial step of that section starts at the exit of the boss's section, so the hero has to walk through it.
  const auto begins = [&](const TutorialQuestData& row) {
    return row.Stage == progress && row.Tutorial > user.Tutorial;
  };
  if (std::ranges::any_of(root.GameData->TableDataDic<TutorialQuestData>(), begins)) return;
  root.SetCurrentSection(next);
  root.SaveManger->Save();
}

void FallBackTo(int section) {
  Root& root = *Root::Instance();
  SaveChallenge();
  root.SetCurrentSection(section);
  root.LoadPrevStageAfterTime();
}

Action SoulScene(const Player& boss, bool isMidBoss) {
  StageManager& stage = Stage();
  stage.IsBossDown = stage.Hero->Invincible = true;
  return {&stage, [cid = boss.CData->ID, isMidBoss] {
            Overlay().StageInfoObj->Show();
            Stage().StartBossSoulAnim(cid, isMidBoss);
          }};
}

// --- The tower

// Null when it is shown already.
TowerFloorResult* OpenTowerResult() {
  TowerFloorResult& window = *Root::Instance()->HUD->TowerFloorResult;
  if (window.object->IsShown()) return nullptr;
  window.object->Show();
  window.Initialize();
  return &window;
}

std::vector<ItemData> PayFloor(int floor) {
  const TowerStageData& row = RequiredRow<TowerStageData>(floor);
  std::vector<ItemData> rewards;
  for (int i = 0; i < int(row.RewardKey.size()); ++i)
    rewards.push_back(Root::Instance()->AddRewardByID(RequiredRow<ItemTableData>(row.RewardKey[i]).ItemType,
                                                      row.RewardCount[i], Contents::TOWER_BATTLE_CLEAR));
  return rewards;
}

Action SettleWonFloor() {
  Outcomes::StopFight();
  const Root& root = *Root::Instance();
  const int floor = Stage().TowerFloor;
  if (floor > root.UserData->BestTowerFloor)
    SaveManager::SetEncrypted(root.UserData->BestTowerFloor, floor, Topic::UserInfo);
  std::vector<ItemData> rewards = PayFloor(floor);
  SaveManager::SaveSoon();
  if (root.Ranking->CountsThisWeek()) {
    TowerSeason::RecordWin(floor);
    root.HttpRequest->UpdateTowerRank(floor);
  }
  return {&Stage(), [floor, rewards = std::move(rewards)] {
            if (TowerFloorResult* window = OpenTowerResult()) window->ActivateWin(floor, rewards);
          }};
}

// --- The guild

void PostGuildDamage() {
  const Root& root = *Root::Instance();
  const int guild = root.GuildInfo->MyGuildData->id;
  const auto tellFailure = [](bool ok) {
    constexpr int NotRecordedText = 102121;
    if (!ok) Toast(NotRecordedText);
  };
  const bool isBoss = Stage().IsGuildBoss;
  const bool counts = isBoss ? root.Ranking->CountsThisWeek() : root.Ranking->CountsToday();
  if (!counts) return tellFailure(false);
  if (isBoss)
    root.HttpRequest->UpdateGuildBossDamage(Stage().GuildDungeonDamage, guild, tellFailure);
  else
    root.HttpRequest->UpdateGuildDungeonDamage(Stage().GuildDungeonDamage, guild, tellFailure);
}

void ShowGuildBanner(const std::vector<ItemData>& rewards) {
  const StageManager& stage = Stage();
  const int level = !stage.Boss.empty() && stage.Boss[0] ? stage.Boss[0]->CharacterLevel : 1;
  const auto showRewards = [rewards, wasBoss = stage.IsGuildBoss] {
    if (wasBoss)
      ContentUI::Instance().ActivateGuildBossPopup();
    else
      ContentUI::Instance().ActivateGuildDungeonPopup(true);
    ShowRewards(rewards);
  };
  Overlay().ActivateGuildDungeonClear(level, stage.GuildDungeonDamage,
                                      [showRewards] { Root::Instance()->LoadVillageAfterTime(2, true, showRewards); });
}

Action SettleGuildBattle() {
  Outcomes::StopFight();
  // Shots that are still in flight must not add to what is posted, nor kill who has won.
  StageManager& stage = Stage();
  for (const Ref<Player>& boss : stage.Boss)
    if (boss) boss->Invincible = true;
  stage.Hero->Invincible = true;
  Root& root = *Root::Instance();
  std::vector<ItemData> rewards =
      stage.IsGuildBoss ? root.GetGuildBossReward() : root.GetGuildDungeonReward(root.GuildDungeonIdx);
  SaveManager::SaveSoon();
  PostGuildDamage();
  return {&stage, [rewards = std::move(rewards)] { ShowGuildBanner(rewards); }};
}

void DismissDragonOf(const Ref<Player>& enemyHero) {
  const StageManager& stage = Stage();
  for (std::size_t i = 0; i < std::min(stage.EnemyHeros.size(), stage.EnemyDragons.size()); ++i) {
    const Ref<Player> dragon = stage.EnemyDragons[i];
    if (stage.EnemyHeros[i] != enemyHero || !dragon || !dragon->object->IsShown()) continue;
    dragon->StopAI();
    ShowPuff(dragon->object->WorldPosition(), 0.8f);
    dragon->Retire();
  }
}

// --- The arena

// Closes the rewards when the player is away, so that the hero does not stand in the arena all night. A player who
// closes them leaves the scene, which ends this routine.
Routine CloseRewardsUnseen() {
  HUD& hud = *Root::Instance()->HUD;
  co_await hud.UntilUnattended();
  hud.RewardWindow->CloseBtn->Press();
}

// Returns the action that shows the rewards after the banner.
Action PayArenaBattle() {
  Root& root = *Root::Instance();
  const PVPRewardData& row = RequiredRow<PVPRewardData>(0);
  std::vector<ItemData> rewards;
  for (int i = 0; i < int(row.ItemList.size()); ++i)
    rewards.push_back(root.AddRewardByID(Item(row.ItemList[i]), row.ItemCnt[i], Contents::PVP_REWARD));
  SaveManager::SaveSoon();
  return [rewards] {
    ShowRewards(rewards, [] { Root::Instance()->LoadStageFromPVP(); });
    Stage().StartRoutine(CloseRewardsUnseen());
  };
}

// The season may have ended while the player was away in the middle of the fight. He is told so once he is back from
// the arena, where no banner stands in the way.
bool CountsForSeason() {
  constexpr int SeasonOverText = 67511;
  Root& root = *Root::Instance();
  const bool counts = root.Ranking->CountsThisWeek() && !root.IsWeeklyRankResetTime();
  if (!counts) root.OnSceneStageActiveAction = [] { Toast(SeasonOverText); };
  return counts;
}

void MarkNewLeague(int former, int league) {
  const Ref<PVPUI> lobby = ContentUI::Instance().PVPUI;
  lobby->DownGradeLeague |= league < former;
  lobby->UpgradeLeague |= league > former;
}

Action SettleArena(bool wins) {
  const Root& root = *Root::Instance();
  root.UserData->AddPVPRecord(*root.PVPEnemyData, wins);
  Action showRewards = PayArenaBattle();
  int points = 0;
  if (CountsForSeason()) {
    points = wins ? Stage().GetPVPWinPoint() : Stage().GetPVPLosePoint();
    const PVPPlayerData& me = *root.Ranking->PVPRankInfo.myData;
    std::function<void(int, int)> answered;
    if (wins) answered = [former = me.MyLeague](int, int league) { MarkNewLeague(former, league); };
    root.HttpRequest->UpdatePVPRank(std::max(me.Score + (wins ? points : -points), 0.0), std::move(answered));
  }
  return {&Stage(), [wins, points, showRewards = std::move(showRewards)] {
            wins ? Overlay().ActivateWin(showRewards, points) : Overlay().ActivateLose(showRewards, points);
          }};
}

// --- Bosses

void CloseUp(Player& boss, Action followUp) {
  StageManager& stage = Stage();
  stage.ZoomInToBoss(&boss, std::move(followUp));
  Overlay().DeactivateBossHealthUI();
  if (std::exchange(stage.IsBossStage, false)) stage.Hero->HealthBar->UpdateHealthBar(stage.Hero->HP);
}

// The mid boss of a normal stage, or the boss of another mode.
void OnFirstBossDie(Player& boss) {
  StageManager& stage = Stage();
  const bool isFirstResult = !stage.IsNormalStage() && WinsNow();
  boss.PlayerSection->EndWave();
  if (stage.IsDungeon) {
    stage.Hero->Invincible = true;
    CloseUp(boss, {&stage, [] { Overlay().ActivateClear(Root::Instance()->DungeonLevel); }});
  } else if (stage.IsTower) {
    stage.Hero->Invincible = true;
    CloseUp(boss, isFirstResult ? SettleWonFloor() : Action());
  } else if (stage.IsGuildDungeon) {
    if (isFirstResult) CloseUp(boss, SettleGuildBattle());
  } else if (stage.IsNormalStage()) {
    Overlay().StopStageTimer();
    EndChallenge(MidBossSection);
    SettleMidBoss();
    CloseUp(boss, SoulScene(boss, true));
  }
}

void OnLastBossDie(Player& boss) {
  StageManager& stage = Stage();
  Action followUp;
  if (!stage.IsDungeon) boss.PlayerSection->EndWave();
  if (stage.IsNormalStage()) {
    if (!WinsNow()) return;
    EndChallenge(StageBossSection);
    SettleStage();
    Overlay().StageInfoObj->Show();
    followUp = SoulScene(boss, false);
  }
  CloseUp(boss, std::move(followUp));
  Overlay().StopStageTimer();
}

void RallyOtherBoss() {
  const StageManager& stage = Stage();
  const Ref<Player> other = stage.GetAliveBoss();
  if (!other) return;
  stage.EventCam->Follow = other->object;
  if (other->PlayerSection->GetAliveBossCount() == 1) other->ReinforceSelf();
}

// --- Heroes

void ShowLoss() {
  const StageManager& stage = Stage();
  if (stage.IsTower) {
    if (TowerFloorResult* window = OpenTowerResult()) window->ActivateLose(stage.TowerFloor);
    return;
  }
  if (stage.IsDungeon)
    Outcomes::LeaveLostDungeon();
  else
    FallBackTo(Root::Instance()->UserData->CurrentSection <= MidBossSection ? 0 : MidBossSection + 1);
  Outcomes::ShowDefeat(FallenText);
}

Action SettleLoss() {
  StageManager& stage = Stage();
  if (stage.IsPVP) return SettleArena(false);
  if (stage.IsGuildBoss || stage.IsGuildDungeon) return SettleGuildBattle();
  return {&stage, ShowLoss};
}

Routine LoseAfter(PlayedAnimation death, Action show) {
  co_await death;
  if (!Root::Instance()->IsLoadingStage) show.Run();
}

// `show` is empty while the battle goes on.
Routine AfterEnemyHero(Ref<Player> hero, PlayedAnimation death, Action show) {
  co_await death;
  if (!Stage().IsGuildDungeon) {
    show.Run();
    co_return;
  }
  if (show) Stage().ZoomInToBoss(hero, std::move(show));
  DismissDragonOf(hero);
}

}  // namespace

void Outcomes::OnBossDie(Player& boss) {
  const StageManager& stage = Stage();
  // The boss's own section: the hero may stand in another one.
  const Ref<StageSection> section = boss.PlayerSection;
  if (!section || stage.Boss.empty()) return;
  const bool isFirst = stage.Boss.front() == &boss;
  if (!isFirst && !section->IsAllBossDead()) return RallyOtherBoss();
  if (stage.Result == StageManager::Outcome::Lost) return;
  if (isFirst)
    OnFirstBossDie(boss);
  else
    OnLastBossDie(boss);
}

void Outcomes::OnHeroDie(Player& hero, PlayedAnimation death) {
  StageManager& stage = Stage();
  if (!hero.IsLocalPlayer) {
    std::erase(stage.myTeamList, &hero);
    return;
  }
  if (!stage.Lose()) return;
  if (Overlay().StageTimerObj->IsShown()) Overlay().StopStageTimer();
  stage.StartRoutine(LoseAfter(death, SettleLoss()));
}

void Outcomes::OnEnemyHeroDie(Player& hero, PlayedAnimation death) {
  StageManager& stage = Stage();
  Action show;
  if ((stage.IsPVP || (stage.IsGuildDungeon && hero.IsBoss)) && WinsNow())
    show = stage.IsPVP ? SettleArena(true) : SettleGuildBattle();
  stage.StartRoutine(AfterEnemyHero(&hero, death, std::move(show)));
}

void Outcomes::BossTimeOut() {
  if (!Stage().Lose()) return;
  for (const Ref<Player>& boss : Stage().CurrentSection()->Boss) boss->Invincible = true;
  FallBackTo(std::max(Root::Instance()->UserData->CurrentSection - 3, 0));
  ShowDefeat(Texts::TimeIsUp);
}

void Outcomes::ArenaTimeOut() {
  StageManager& stage = Stage();
  if (stage.Result != StageManager::Outcome::Open) return;
  const bool wins = stage.Hero->HP >= stage.PVPHero->HP;
  wins ? stage.Win() : stage.Lose();
  SettleArena(wins).Run();
}

void Outcomes::LeaveLostDungeon() {
  const auto showAdvice = [] {
    ShownContentUI().ActivateDungeon({}, true);
    DefeatWindow& window = *Root::Instance()->HUD->DefeatWindow;
    window.object->Show();
    window.Initialize();
  };
  Root::Instance()->LoadPlayStageAfterTime(showAdvice, 5);
}

void Outcomes::OnFloorCleared() {
  if (WinsNow()) SettleWonFloor().Run();
}

void Outcomes::TowerTimeOut() {
  if (!Stage().Lose()) return;
  Stage().StopAllAI();
  if (TowerFloorResult* window = OpenTowerResult()) window->ActivateLose(Stage().TowerFloor);
}

void Outcomes::GuildTimeOut() {
  if (Stage().Lose()) SettleGuildBattle().Run();
}

void Outcomes::StopFight() {
  Stage().StopAllAI();
  Overlay().StopStageTimer();
}

void Outcomes::ShowDefeat(int text) {
  Stage().StopAllAI();
  Overlay().DieMessage->Show();
  Overlay().DieMessage->Child(0)->Get<Label>()->SetText(Localized(text));
  Root::Instance()->DowngradeVolumeColor();
}

}  // namespace kestrune
