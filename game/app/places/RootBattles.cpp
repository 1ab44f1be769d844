#include <fmt/format.h>

#include <set>

#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/SFXManager.h"
#include "game/app/Texts.h"
#include "game/app/places/PlaceChanger.h"
#include "game/app/places/Steps.h"
#include "game/app/places/WindowSteps.h"
#include "game/battle/stage/MapData.h"
#include "game/battle/stage/StageManager.h"
#include "game/hud/HUD.h"
#include "game/hud/StageUI.h"
#include "game/quests/TutorialSystem.h"
#include "game/rules/Dungeon.h"

// The ways into the scene "Stage". Each load brings a new controller, and the step that starts it chooses the battle.

namespace kestrune {

using namespace Steps;

namespace {

constexpr int ToBattleText = 100073, ToArenaText = 100075, ToDungeonText = 100077;
constexpr int GuildBossName = 64000;

const PlaceStep HideResult{"HideResult", [](Root& root) { root.HUD->StageUI->DeactivateResultUI(); }};
const PlaceStep HideChallenge{"HideChallenge", [](Root& root) { root.HUD->StageUI->ChallengeStageBtn->Hide(); }};
const PlaceStep HideTutorial{"HideTutorial", [](Root& root) { root.TutorialSystem->DeactivateTutorialElements(); }};
const PlaceStep HideDragonSkill{"HideDragonSkill", [](Root& root) { root.HUD->DeactivateDragonSkillButton(false); }};
const PlaceStep DungeonMode{"DungeonMode", [](Root& root) { root.HUD->SetGameUIDungeonMod(); }};
const PlaceStep ArenaMode{"ArenaMode", [](Root& root) { root.HUD->SetGameUIPVPMod(); }};
const PlaceStep TempleMessenger{"TempleMessenger", [](Root& root) { root.HUD->ActivateTempleMessenger(); }};
const PlaceStep OpenArenaLobby{"OpenArenaLobby", [](Root& root) { root.HUD->PVPButton->Press(); }};
const PlaceStep ClearChallenge{"ClearChallenge", [](Root& root) { root.IsLoadingChallengeStage = false; }};
const PlaceStep CheckDragonAuto{"CheckDragonAuto", [](Root& root) { root.HUD->CheckUnlockDragonAuto(); }};

// The player may have been taken elsewhere while the veil lifted.
const PlaceStep StartArenaCombat{"StartPVPCombat", [](Root&) {
                                   if (const Ref<StageManager> stage = Controller<StageManager>();
                                       stage && stage->IsPVP)
                                     stage->StartPVPCombat();
                                 }};

// Reads the map while the veil closes, so that the frame in which the stage starts need not do it.
Routine ReadMapOfStage() {
  // A template stays for the whole run.
  static std::set<std::string> read;
  const auto [path, isNew] = read.insert(MapData::PathOfCurrentStage());
  if (!isNew) co_return;
  Template::Loading loading = Template::Load(*path);
  co_await loading;
  loading.Result();
}
const PlaceStep ReadMapAhead{"ReadMapAhead", [](Root& root) { root.StartRoutine(ReadMapOfStage()); }};

PlaceStep BattlePanel() {
  return Panel("ui_battle_btn", ToBattleText);
}
PlaceStep DungeonPanel() {
  return Panel("ui_main_bottom_icon_13", ToDungeonText);
}

PlaceStep Caption(int level, int name) {
  return {"Caption",
          [=](Root& root) { root.HUD->StageUI->SetDungeonLevel(fmt::format("Lv.{} {}", level, Localized(name))); }};
}

PlaceStep TowerOverlay(int floor) {
  return {"TowerOverlay", [floor](Root& root) {
            StageUI& overlay = *root.HUD->StageUI;
            overlay.StageRuneUI->Show();
            overlay.MyTeamRuneUI->Show();
            overlay.EnemyTeamRuneUI->Hide();
            overlay.TowerFloor->Show();
            overlay.TowerFloor->Get<Label>()->SetText(fmt::format("{}F", floor));
          }};
}

template <class... Args>
PlaceStep Tell(std::string_view name, void (StageManager::*method)(Args...), Args... args) {
  return {name, [=](Root&) { (*Controller<StageManager>().*method)(args...); }};
}

// The messenger comes when the veil is gone, if he was due when it began to lift.
PlaceStep UncoverForMessenger(PlaceChange::Veil veil) {
  return {"Uncover", [veil](Root& root) {
            PlaceChanger::Of(root).Uncover(veil, {If(root.HUD->EnableMessenger, TempleMessenger)});
          }};
}

PlaceSteps operator+(PlaceSteps first, const PlaceSteps& second) {
  first.insert(first.end(), second.begin(), second.end());
  return first;
}

PlaceSteps ClearField() {
  return {RestoreColor, HideBossUI,      HideTotems,        ShowStageContent, EmptyPools,
          ZoomOut,      HideDragonSkill, EquipmentUI(true), SkillUI(true)};
}

// The tower and the guild's battles differ only in these arguments.
PlaceChange Raid(PlaceSteps flags, PlaceStep closeLobby, PlaceStep overlay, PlaceSteps start) {
  return {.scene = "Stage",
          .leave = flags + PlaceSteps{HideResult, HideGuildProfile, HideJoyStick, DisableInput, DungeonPanel()},
          .covered = {RemoveStageVeil, closeLobby, HideChallenge, ResetCamera, HideTutorial},
          .load = ClearField() + PlaceSteps{DungeonMode, overlay, EnableInput, Music("Chapter1")} + start,
          .activate = {Uncover(), ClearLoading, RunActiveAction}};
}

}  // namespace

void Root::LoadStage(bool isDungeon, bool isPrevStage) {
  const auto veil = isDungeon ? PlaceChange::Veil::Diagonal : PlaceChange::Veil::Stage;
  const PlaceStep panel = isDungeon ? DungeonPanel() : isPrevStage ? Panel("prevLoading", 0) : BattlePanel();
  const PlaceSteps mode =
      isDungeon ? PlaceSteps{DungeonMode, Caption(DungeonLevel, Texts::Dungeons + DungeonIdx)} : PlaceSteps{PlayMode};
  const StageManager* left = StageManager::Instance();
  const bool staysOnStage = !isDungeon && left && left->IsNormalStage();
  const PlaceStep uncover =
      isDungeon ? Uncover({If(DungeonIdx == Dungeon::Treasury, UnlockJoyStick)}) : UncoverForMessenger(veil);
  PlaceChanger::Of(*this).Begin({
      .scene = "Stage",
      .veil = veil,
      .leave = {SetLoading, Location(isDungeon ? "Dungeon" : "Stage"), LeaveVillage, HideGuildProfile, HideResult,
                HideJoyStick, If(!staysOnStage || HUD->IsAllPopupClosed(), DisableInput), panel,
                If(!isDungeon, ReadMapAhead)},
      // From stage to stage the hero may go on behind an open window, which stays as it is.
      .covered = {If(!staysOnStage, CloseDungeonList), If(isDungeon, HideChallenge), ResetCamera, HideTutorial},
      .load =
          ClearField() + mode + PlaceSteps{Music("Chapter1"), Tell("StartStage", &StageManager::StartStage, isDungeon)},
      // A player who challenges a boss sees the boss first; the offers wait for the next stage.
      .activate = {EnableInput, uncover, ClearLoading, ClearChallenge, RunActiveAction,
                   If(!IsLoadingChallengeStage, Offers(isDungeon)), CheckDragonAuto},
  });
}

void Root::LoadDungeon(int idx, int dungeonLevel) {
  DungeonIdx = idx;
  DungeonLevel = dungeonLevel;
  SFXManager->StopBGM();
  StageAutoCombat = HUD->AutoCombat;
  LoadStage(true, false);
}

void Root::LoadTower(int floor) {
  // This change sets no loading flag, so the old battle may have asked for its next stage meanwhile. EndDelays cancels
  // that, or it would take the player out of the tower.
  PlaceChanger::Of(*this).Begin(Raid({Location("Tower")}, CloseTower, TowerOverlay(floor),
                                     {EndDelays, Tell("StopRoutines", &StageManager::StopActivatedCoroutines),
                                      Tell("StartTower", &StageManager::StartTower, floor)}));
}

void Root::LoadGuildBoss() {
  PlaceChanger::Of(*this).Begin(Raid({SetLoading, Location("GuildBoss")}, CloseGuildBoss,
                                     Caption(std::max(GuildBossLevel, 1), GuildBossName),
                                     {Tell("StartGuildBoss", &StageManager::StartGuildBoss)}));
}

void Root::LoadGuildDungeon() {
  PlaceChanger::Of(*this).Begin(Raid({SetLoading, Location("GuildDungeon")}, CloseGuildDungeon,
                                     Caption(GuildDungeonLevel, Texts::GuildDungeons + GuildDungeonIdx),
                                     {Tell("StartGuildDungeon", &StageManager::StartGuildDungeon)}));
}

void Root::LoadPVPStage() {
  if (IsLoadingStage) return;
  PlaceChanger::Of(*this).Begin({
      .scene = "Stage",
      .leave = {SetLoading, Location("PVP"), HideGuildProfile, HideResult, HideJoyStick, DisableInput,
                Panel("ui_main_bottom_icon_3", ToArenaText)},
      .covered = {RemoveStageVeil, ResetCamera, HideTutorial, CloseArena},
      .load = {RestoreColor, HideBossUI, HideTotems, SkillUI(false), ShowStageContent, EmptyPools, ZoomOut,
               HideDragonSkill, EquipmentUI(false), ArenaMode, Music("Chapter1"),
               Tell("StartPVPStage", &StageManager::StartPVPStage)},
      .activate = {Uncover({EnableInput, StartArenaCombat}), ClearLoading, RunActiveAction},
  });
}

void Root::LoadStageFromPVP() {
  PlaceChanger::Of(*this).Begin({
      .scene = "Stage",
      .leave = {SetLoading, Location("From PVP"), HideResult, HideJoyStick, DisableInput, BattlePanel()},
      .covered = {HideJoyStick, CloseDungeonList, ResetCamera, HideTutorial},
      .load = ClearField() + PlaceSteps{PlayMode, EnableInput, OpenArenaLobby, Music("Chapter1"),
                                        Tell("StartStage", &StageManager::StartStage, false)},
      .activate = {UncoverForMessenger(PlaceChange::Veil::Diagonal), ClearLoading, RunActiveAction},
  });
}

}  // namespace kestrune
