// How the fights of the dungeons and of the arena begin, and how a dungeon ends when its time is up.

#include "engine/base/Numbers.h"
#include "engine/scene/Template.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/Rect.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/SFXManager.h"
#include "game/app/Texts.h"
#include "game/battle/stage/BossTrigger.h"
#include "game/battle/stage/CurrentBattle.h"
#include "game/battle/stage/CutIn.h"
#include "game/battle/stage/Outcomes.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/StageSection.h"
#include "game/battle/units/Player.h"
#include "game/battle/units/VirtualJoyStick.h"
#include "game/data/records/CharacterData.h"
#include "game/data/records/ItemTableData.h"
#include "game/hud/StageUI.h"
#include "game/hud/overlay/BattleSettings.h"
#include "game/rules/Dungeon.h"
#include "game/rules/OnScreen.h"
#include "game/skills/kit/Casting.h"
#include "game/ui/Messages.h"

namespace kestrune {

using namespace CurrentBattle;

namespace {

constexpr int BeatTheBossText = 93000, BeatAllText = 93001, MindTheGazeText = 93002;
constexpr float Zoom = 0.7f, FirstCoolDown = 10, StickHeight = -150;
constexpr double BossSeconds = 90, TreasurySeconds = 60;

void FaceHero() {
  for (const Ref<Player>& enemy : Stage().CurrentSection()->EnemyList)
    enemy->LookAtTargetPos(Stage().Hero->object->WorldPosition());
}

void SetAIRunning(bool running) {
  for (const auto& side : {Stage().myTeamList, Stage().CurrentSection()->EnemyList})
    for (const Ref<Player>& unit : side)
      if (unit && !unit->IsDead()) running ? unit->StartAI() : unit->StopAI();
}

// The tables may hold a tip in quotation marks, and escape those within the tip.
std::string Tip(int text) {
  std::string tip(LocalizedText(text));
  tip.erase(0, tip.find_first_not_of('"'));
  tip.erase(tip.find_last_not_of('"') + 1);
  for (std::size_t at = 0; (at = tip.find("\\\"", at)) != std::string::npos; ++at) tip.erase(at, 1);
  return tip;
}

// Shows the tip and the boss's name, and then lets the game run again.
Routine Introduce(CutIn* cutIn, Ref<Player> boss, int tipText) {
  Overlay().ActivateBossTip(Tip(tipText));
  Overlay().ActivateBossIntro(Localized(boss->CData->NameKey));
  PlaySound("BossWarning");
  Root::Instance()->SFXManager->StopBGM();
  co_await RealSeconds{1.5f};
  Overlay().DeactivateBossIntro();
  co_await cutIn->ZoomOutAndResume();
  Overlay().ActivateFight();
  Overlay().SetTimeScaleForDungeon(Overlay().DungeonTimeScale);
  co_await Seconds{0.6f};
}

void StartTimer(float height, double seconds, void (*timeOut)()) {
  Rect::Of(*Overlay().StageTimerObj).SetAnchoredPosition({0, height});
  Overlay().StartStageTimer(seconds, {&Stage(), timeOut});
}

void LoseByTime() {
  if (!Stage().Lose()) return;
  // Shots that are still in flight must not kill the bosses.
  for (const Ref<Player>& boss : Stage().CurrentSection()->Boss) boss->Invincible = true;
  Outcomes::LeaveLostDungeon();
  Outcomes::ShowDefeat(Texts::TimeIsUp);
}

void PutStickAway() {
  const Root& root = *Root::Instance();
  root.JoyStickCanvas->Hide();
  root.JoyStick->Init(StickHeight);
}

// Spends a ticket, records the level, counts for the quests and pays the rewards. Without a ticket, nothing happens.
std::vector<ItemData> PayTreasury(int level, int gold) {
  const Dungeon treasury(Dungeon::Treasury);
  if (!treasury.AddTickets(-1)) return {};
  treasury.RecordWin(level);
  treasury.CountClear();
  Root& root = *Root::Instance();
  std::vector<ItemData> rewards{root.AddRewardByID(Item::Gold, gold, Contents::GOLD_DUNGEON_REWARD)};
  for (const auto& [item, count] : treasury.RewardsAt(level))
    if (item->ItemType != Item::Gold)
      rewards.push_back(root.AddRewardByID(item->ItemType, count, Contents::GOLD_DUNGEON_REWARD));
  return rewards;
}

void EndTreasury() {
  StageManager& stage = Stage();
  if (stage.Result != StageManager::Outcome::Open || !stage.Win()) return;
  Root& root = *Root::Instance();
  Overlay().AncientDragonGaugeObj->Hide();
  PutStickAway();
  stage.Hero->Invincible = true;
  stage.StopAllAI();
  for (const Ref<Player>& enemy : stage.CurrentSection()->EnemyList)
    if (!enemy->IsDead()) enemy->PlayLoop("idle");

  const int gold = ToInt(Overlay().DungeonGoldEarning);
  const std::vector<ItemData> rewards = PayTreasury(root.DungeonLevel, gold);
  Overlay().ActivateGoldDungeonClear(root.DungeonLevel, {}, gold);
  root.SetTimeScale(1);
  const auto showRewards = [rewards] {
    OnScreen::OpenDungeons();
    ShowRewards(rewards);
    PutStickAway();
  };
  root.LoadPlayStageAfterTime(showRewards, 5);
}

}  // namespace

void BossTrigger::StartDungeonEncounter() {
  StageUI& overlay = Overlay();
  overlay.DungeonTimeScale = std::clamp(BattleSettings::DungeonTimeScale.Get(1), 1, 3);
  overlay.DeactivateBossTip();
  overlay.DungeonAccelBtn->object->Show();
  overlay.UpdateDungeonTimeScaleMode(overlay.DungeonTimeScale);
  const std::vector<Ref<Player>>& bosses = Stage().Boss;
  switch (Root::Instance()->DungeonIdx) {
    case Dungeon::Orchard: StartRoutine(TriggerDungeon1(bosses.at(0))); break;
    case Dungeon::Bakery: StartRoutine(TriggerPlainDungeon(bosses.at(0), BeatAllText)); break;
    case Dungeon::Cavern: StartRoutine(TriggerPlainDungeon(bosses.at(0), BeatTheBossText)); break;
    case Dungeon::Hall: StartRoutine(TriggerDungeon4(bosses.at(0))); break;
    case Dungeon::Treasury: TriggerDungeon5(); break;
  }
}

Routine BossTrigger::TriggerDungeon1(Ref<Player> boss) {
  CutIn cutIn;
  Open(cutIn, boss->object, Zoom);
  FaceHero();
  boss->SetSkeletonAlpha({0, 0, 0, 0});
  const Ref<Skeleton> motion = cutIn.Own(ReaperDragonMotion->Make(boss->object))->GetInChildren<Skeleton>();
  motion->RealTime = true;
  motion->Set("off");
  co_await Seconds{0.6f};
  cutIn.Freeze();
  cutIn.KeepMoving(boss->SkeletonAnim());
  motion->Set("on");
  boss->SkeletonAnim()->Set("on");
  boss->SkeletonAnim()->Queue("idle", true);
  co_await RealSeconds{0.1f};
  boss->SetSkeletonAlpha({1, 1, 1, 1});
  co_await RealSeconds{1};
  co_await Introduce(&cutIn, boss, BeatTheBossText);
  BeginDungeonFight(boss);
}

Routine BossTrigger::TriggerPlainDungeon(Ref<Player> boss, int tipText) {
  CutIn cutIn;
  Open(cutIn, boss->object, Zoom);
  FaceHero();
  co_await Seconds{0.6f};
  cutIn.Freeze();
  co_await RealSeconds{0.5f};
  co_await Introduce(&cutIn, boss, tipText);
  BeginDungeonFight(boss);
}

Routine BossTrigger::TriggerDungeon4(Ref<Player> boss) {
  CutIn cutIn;
  cutIn.LockJoyStick();
  UpdateSection();
  SetAIRunning(false);
  for (const Ref<Player>& enemy : Stage().CurrentSection()->EnemyList) enemy->SkeletonAnim()->Set("on", !enemy->IsBoss);
  const Ref<Object> ritual = cutIn.Own(TearBossMotionEffect->Make(Stage().object));
  ritual->SetWorldPosition(boss->object->WorldPosition());
  co_await Seconds{3};
  ritual->Destroy();
  cutIn.TakeCamera(boss->object);
  cutIn.ZoomIn(Zoom);
  co_await Seconds{0.6f};
  cutIn.Freeze();
  co_await RealSeconds{0.5f};
  co_await Introduce(&cutIn, boss, MindTheGazeText);
  SetAIRunning(true);
  BeginDungeonFight(boss);
}

void BossTrigger::BeginDungeonFight(Ref<Player> boss) {
  object->Destroy();
  boss->OnAnimSequence = false;
  // Hero or boss may have fallen in the moments in which the game ran.
  if (Stage().Result != StageManager::Outcome::Open) return;
  for (const Ref<Player>& each : Stage().Boss) {
    if (!each->SkillCoolTimes.empty()) each->SkillCoolTimes.front() = FirstCoolDown;
    each->Target = Stage().Hero;
  }
  // Not `boss`: that one may have turned into another unit during the introduction.
  Overlay().SetBossHealthUI(Stage().Boss.at(0));
  Root::Instance()->SFXManager->PlayBGM("BossBgm", true, 0.8f);
  StartTimer(400, BossSeconds, LoseByTime);
  Overlay().ActivateGoldEarning(false);
}

void BossTrigger::TriggerDungeon5() {
  StageSection& section = *Stage().CurrentSection();
  Overlay().AncientDragonGaugeObj->Show();
  section.DoAncientDragonRoutine();
  Overlay().SetTimeScaleForDungeon(Overlay().DungeonTimeScale);
  StartTimer(460, TreasurySeconds, EndTreasury);
  Overlay().ActivateGoldEarning(true);
  section.SpawnInfinite();
  object->Destroy();
}

void BossTrigger::StartPVPEncounter() {
  StartRoutine(TriggerPVP());
}

Routine BossTrigger::TriggerPVP() {
  const Root& root = *Root::Instance();
  StageUI& overlay = Overlay();
  CutIn cutIn;
  cutIn.LockJoyStick();
  FaceHero();
  UpdateSection();
  root.SFXManager->StopBGM();
  overlay.PVPTimeScale = std::clamp(BattleSettings::PVPTimeScale.Get(1), 1, 3);
  overlay.SetTimeScaleForPVP(overlay.PVPTimeScale);
  overlay.PVPCamMod = std::clamp(BattleSettings::PVPCamMod.Get(1), 1, 3);
  overlay.SetCamModForPVP(overlay.PVPCamMod);
  co_await Seconds{0.6f};
  root.SFXManager->PlayBGM("Chapter1", true, 0.8f);
  object->Destroy();
}

}  // namespace kestrune
