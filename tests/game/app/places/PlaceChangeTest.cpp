#include "engine/draw/Veil.h"
#include "engine/ui/Image.h"
#include "game/app/SFXManager.h"
#include "game/app/places/PlaceChanger.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/units/VirtualJoyStick.h"
#include "game/hud/StageUI.h"
#include "game/modes/tower/TowerFloorResult.h"
#include "tests/game/app/places/PlaceTest.h"

namespace kestrune {
namespace {

struct Way {
  const char* name;
  void (*go)(Root&);
  const char *scene, *location, *music;
  // The picture and the caption on the veil; no panel without a caption.
  const char* picture;
  int caption;
  // A line for each frame in which steps run. The letters before them tell the state of the game at that moment:
  // covered by the Diagonal or the Stage veil, Locked against touches, Busy with a change.
  const char* trace;
};

const Way Ways[] = {
    {"Stage", [](Root& root) { root.LoadStage(false, false); }, "Stage", "Stage", "Chapter1", "ui_battle_btn", 100073,
     R"(
[] SetLoading Location LeaveVillage HideGuildProfile HideResult HideJoyStick DisableInput Panel ReadMapAhead
[SLB] CloseDungeonList ResetCamera HideTutorial
[SLB] NewPlace RestoreColor HideBossUI HideTotems ShowStageContent EmptyPools ZoomOut HideDragonSkill ShowEquipment
 ShowSkills PlayMode Chapter1 StartStage
[SLB] EnableInput Uncover ClearLoading ClearChallenge RunActiveAction Offers CheckDragonAuto
[] TempleMessenger)"},
    {"GoldDungeon", [](Root& root) { root.LoadDungeon(4, 7); }, "Stage", "Dungeon", "Chapter1",
     "ui_main_bottom_icon_13", 100077, R"(
[] SetLoading Location LeaveVillage HideGuildProfile HideResult HideJoyStick DisableInput Panel
[DLB] CloseDungeonList HideChallenge ResetCamera HideTutorial
[DLB] NewPlace RestoreColor HideBossUI HideTotems ShowStageContent EmptyPools ZoomOut HideDragonSkill ShowEquipment
 ShowSkills DungeonMode Caption Chapter1 StartStage
[DLB] EnableInput Uncover ClearLoading ClearChallenge RunActiveAction Offers CheckDragonAuto
[] UnlockJoyStick)"},
    {"Tower", [](Root& root) { root.LoadTower(3); }, "Stage", "Tower", "Chapter1", "ui_main_bottom_icon_13", 100077, R"(
[] Location HideResult HideGuildProfile HideJoyStick DisableInput Panel
[DL] RemoveStageVeil CloseTower HideChallenge ResetCamera HideTutorial
[DL] NewPlace RestoreColor HideBossUI HideTotems ShowStageContent EmptyPools ZoomOut HideDragonSkill ShowEquipment ShowSkills
 DungeonMode TowerOverlay EnableInput Chapter1 EndDelays StopRoutines StartTower
[D] Uncover ClearLoading RunActiveAction)"},
    {"GuildBoss", [](Root& root) { root.LoadGuildBoss(); }, "Stage", "GuildBoss", "Chapter1", "ui_main_bottom_icon_13",
     100077, R"(
[] SetLoading Location HideResult HideGuildProfile HideJoyStick DisableInput Panel
[DLB] RemoveStageVeil CloseGuildBoss HideChallenge ResetCamera HideTutorial
[DLB] NewPlace RestoreColor HideBossUI HideTotems ShowStageContent EmptyPools ZoomOut HideDragonSkill ShowEquipment ShowSkills
 DungeonMode Caption EnableInput Chapter1 StartGuildBoss
[DB] Uncover ClearLoading RunActiveAction)"},
    {"GuildDungeon", [](Root& root) { root.LoadGuildDungeon(); }, "Stage", "GuildDungeon", "Chapter1",
     "ui_main_bottom_icon_13", 100077, R"(
[] SetLoading Location HideResult HideGuildProfile HideJoyStick DisableInput Panel
[DLB] RemoveStageVeil CloseGuildDungeon HideChallenge ResetCamera HideTutorial
[DLB] NewPlace RestoreColor HideBossUI HideTotems ShowStageContent EmptyPools ZoomOut HideDragonSkill ShowEquipment ShowSkills
 DungeonMode Caption EnableInput Chapter1 StartGuildDungeon
[DB] Uncover ClearLoading RunActiveAction)"},
    {"Arena", [](Root& root) { root.LoadPVPStage(); }, "Stage", "PVP", "Chapter1", "ui_main_bottom_icon_3", 100075, R"(
[] SetLoading Location HideGuildProfile HideResult HideJoyStick DisableInput Panel
[DLB] RemoveStageVeil ResetCamera HideTutorial CloseArena
[DLB] NewPlace RestoreColor HideBossUI HideTotems HideSkills ShowStageContent EmptyPools ZoomOut HideDragonSkill HideEquipment
 ArenaMode Chapter1 StartPVPStage
[DLB] Uncover ClearLoading RunActiveAction
[L] EnableInput StartPVPCombat)"},
    {"FromArena", [](Root& root) { root.LoadStageFromPVP(); }, "Stage", "From PVP", "Chapter1", "ui_battle_btn", 100073,
     R"(
[] SetLoading Location HideResult HideJoyStick DisableInput Panel
[DLB] HideJoyStick CloseDungeonList ResetCamera HideTutorial
[DLB] NewPlace RestoreColor HideBossUI HideTotems ShowStageContent EmptyPools ZoomOut HideDragonSkill ShowEquipment ShowSkills
 PlayMode EnableInput OpenArenaLobby Chapter1 StartStage
[DB] Uncover ClearLoading RunActiveAction
[] TempleMessenger)"},
    {"Town", [](Root& root) { root.LoadVillage(false); }, "Village", "Village", "TownBgm", "ui_main_bottom_icon_14",
     100072, R"(
[] SetLoading Location HideJoyStick DisableInput MakeTownWindow Panel
[DLB] ResetCamera CloseTown RemoveStageVeil RestoreColor HideBossUI HideBossTip HideStageContent PlayMode ShowExit
 ShowGameUI EmptyPools HideGuildProfile
[DLB] NewPlace HideEquipment HideQuest HideSkills ZoomOut TownBgm
[DLB] ShowTown RestoreColor UnlockJoyStick Uncover RunActiveAction ClearLoading ShowJoyStick
 SceneChangeAction
[L] EnableInput HintAtBuildings)"},
    {"Guild", [](Root& root) { root.LoadVillage(true); }, "Village", "Village", "GuildBgm", nullptr, 100074, R"(
[] SetLoading Location HideJoyStick DisableInput MakeTownWindow MakeGuildWindows LeaveVillage Panel
[DLB] ResetCamera CloseTown RemoveStageVeil RestoreColor HideBossUI HideBossTip HideStageContent PlayMode ShowExit
 ShowGameUI EmptyPools LoadGuildProfile
[DLB] NewPlace HideEquipment HideQuest HideSkills ZoomOut GuildBgm
[DLB] ShowGuild RestoreColor UnlockJoyStick Uncover RunActiveAction ClearLoading ShowJoyStick
 SceneChangeAction
[L] EnableInput HintAtBuildings MeetGuild)"},
    {"Lumberyard", [](Root& root) { root.LoadLumbery(); }, "Lumberyard", "Lumbery", "Chapter1", nullptr, 0, R"(
[] SetLoading Location CountPlay HideJoyStick DisableInput
[DLB] ResetCamera CloseTown HideGameUI RestoreColor HideBossUI HideBossTip HideStageContent EmptyPools
[DLB] NewPlace ZoomOut Chapter1
[DLB] StartRun EnableInput ClearLoading)"},
    {"WorldBoss", [](Root& root) { root.LoadWorldBoss(); }, "WorldBoss", "WorldBoss", "Chapter1",
     "ui_main_bottom_icon_12", 100076, R"(
[] SetLoading Location HideJoyStick Panel
[DB] HideGuildProfile ResetCamera CloseTown CloseAllWindows HideGameUI RemoveStageVeil RestoreColor HideBossUI
 HideBossTip HideTotems HideStageContent EmptyPools
[DB] NewPlace ZoomOut Chapter1
[DB] StartFight ClearLoading)"},
    {"Opening", [](Root& root) { root.LoadCustomize(); }, "Customize", "", "CutsceneBgm", nullptr, 0, R"(
[D] StopMusic
[D] NewPlace
[D] StartOpening CutsceneBgm Uncover)"},
    {"StageSelect", [](Root& root) { root.LoadStageSelect(); }, "StageSelect", "", "", nullptr, 0, R"(
[D] StopMusic HideGameUI HideStageContent HideWindowLayer CloseAllWindows EmptyPools
[D] NewPlace
[D] Uncover)"},
};

class EveryWay : public PlaceTest, public testing::WithParamInterface<Way> {
 protected:
  std::string State() const {
    const UIFader& fader = *root->UIFader;
    return std::string(fader.TransitionEffect->Factor == 1 ? "D" : "") +
           (fader.StageTransitionEffect->Factor == 1 ? "S" : "") + (TouchLock::IsOn() ? "L" : "") +
           (root->IsLoadingStage ? "B" : "");
  }
};

TEST_P(EveryWay, TakesItsStepsInOrderAndComesToRest) {
  const Way& way = GetParam();
  std::string trace;
  std::uint64_t frame = -1;
  PlaceChanger::Of(*root).OnStep.AddForever([&](std::string_view step) {
    if (std::exchange(frame, Time::Frame()) != frame) trace += "\n[" + State() + "]";
    trace += " " + std::string(step);
    // A guild's raid would begin by itself, with its own music and pace.
    if (StageManager* stage = StageManager::Instance(); stage && (stage->IsGuildBoss || stage->IsGuildDungeon))
      stage->StopActivatedCoroutines();
  });
  root->HUD->EnableMessenger = true;
  root->SetTimeScale(0);
  root->UserData->Tutorial = Tutorial::Stat;
  root->HUD->AutoCombat = root->HUD->IsAutoSkill = false;
  root->HUD->TowerFloorResult->object->Show();
  const Log::Capture capture(
      [](Log::Level level, std::string_view line) { EXPECT_NE(level, Log::Level::Error) << line; });

  way.go(*root);
  Wait(0.7f);
  const UIFader& fader = *root->UIFader;
  EXPECT_EQ(Scene(), "");
  EXPECT_EQ(fader.FieldLoading->IsShown() ? fader.FieldText->Text() : "", way.caption ? Text(way.caption) : "");
  if (way.picture) EXPECT_EQ(fader.FieldImage->Sprite, Sprite::Find(way.picture));
  Wait(WholeChange);

  std::string expected = way.trace;
  for (std::size_t at; (at = expected.find("\n ")) != std::string::npos;) expected.erase(at, 1);
  EXPECT_EQ(trace, expected);
  EXPECT_EQ(Scene(), way.scene);
  EXPECT_EQ(root->LoadingLocation, way.location);
  EXPECT_EQ(root->SFXManager->CurrentBGM(), way.music);
  EXPECT_EQ(Time::Scale(), 1);
  EXPECT_TRUE(root->HUD->AutoCombat && root->HUD->IsAutoSkill);
  EXPECT_FALSE(root->HUD->TowerFloorResult->object->IsShown());
  EXPECT_TRUE(IsAtRest());
}

INSTANTIATE_TEST_SUITE_P(PlaceChange, EveryWay, testing::ValuesIn(Ways),
                         [](const auto& way) { return way.param.name; });

using PlaceChangeTest = PlaceTest;

TEST_F(PlaceChangeTest, TwoChangesAtAnyDistanceLeaveNeitherVeilNorLock) {
  // Around the moment at which the first one has its scene loading, and while its veil lifts.
  for (const int frames : {0, 1, 2, 20, 49, 50, 90})
    for (const bool stageFirst : {false, true}) {
      SCOPED_TRACE(fmt::format("{} frames, the stage {}", frames, stageFirst ? "first" : "second"));
      stageFirst ? root->LoadStage(false, false) : root->LoadWorldBoss();
      for (int i = 0; i < frames; ++i) Step();
      stageFirst ? root->LoadStageSelect() : root->LoadStage(false, false);
      Wait(WholeChange);
      EXPECT_TRUE(IsAtRest());
    }
}

TEST_F(PlaceChangeTest, TheBonusOfTowerAndGuildDungeonDoesNotStayInTheCombatPower) {
  constexpr int AttackRune = 0;
  HUD& hud = *root->HUD;
  root->UserData->DragonSwordRuneList.at(0) = AttackRune;
  hud.UpdateCombatPower();
  const std::string power = hud.CombatPower->Text();
  for (const bool fromTower : {false, true})
    for (const bool toGuild : {false, true}) {
      fromTower ? root->LoadTower(1) : root->LoadGuildDungeon();
      Wait(WholeChange);
      // As after an upgrade there.
      hud.UpdateCombatPower();
      EXPECT_NE(hud.CombatPower->Text(), power);
      toGuild ? root->LoadVillage(true) : root->LoadStage(false, false);
      Wait(WholeChange);
      EXPECT_EQ(hud.CombatPower->Text(), power) << fromTower << toGuild;
    }
}

TEST_F(PlaceChangeTest, ASecondRequestDuringALoadIsDroppedBeforeItTidiesAnything) {
  root->LoadWorldBoss();
  root->LoadTower(2);
  Wait(WholeChange);
  EXPECT_EQ(Scene(), "WorldBoss");
  EXPECT_FALSE(root->HUD->StageUI->TowerFloor->IsShown());
  EXPECT_TRUE(IsAtRest());
}

TEST_F(PlaceChangeTest, SomeWaysAreRefusedWhileAChangeIsUnderWay) {
  root->LoadStage(false, false);
  int steps = 0;
  PlaceChanger::Of(*root).OnStep.AddForever([&](std::string_view) { ++steps; });
  root->LoadVillage(false);
  EXPECT_EQ(TakeToast(), Text(100021));
  root->LoadLumbery();
  EXPECT_EQ(TakeToast(), Text(100021));
  root->LoadWorldBoss();
  EXPECT_EQ(TakeToast(), Text(100021));
  root->LoadPVPStage();
  EXPECT_EQ(TakeToast(), "");
  EXPECT_EQ(steps, 0);
}

TEST_F(PlaceChangeTest, TheWayBackToTheBootFollowsARunningLoadAndEndsChangesThatWait) {
  int covered = 0, coveredAgain = 0;
  root->LoadVillageAfterTime(1, false);
  root->LoadStageSelect();
  root->LoadSplash([&] { ++covered; });
  root->LoadSplash([&] { ++coveredAgain; });
  root->LoadStage(false, false);
  EXPECT_FALSE(root->UIFader->StageFadeCanvas->IsShown() || TouchLock::IsOn());
  WaitUntil([this] { return Scene() == "StageSelect"; });
  Wait(0.1f);
  EXPECT_TRUE(root->IsLoadingStage);
  WaitUntil([this] { return !root->IsLoadingSplash; });
  EXPECT_EQ(Scene(), "Splash");
  EXPECT_FALSE(root->IsLoadingStage);
  EXPECT_EQ(root->SFXManager->CurrentBGM(), "SplashBgm");
  EXPECT_EQ(TakeToast(), "");
  EXPECT_EQ(covered, 1);
  EXPECT_EQ(coveredAgain, 0);
}

TEST_F(PlaceChangeTest, AStageThatEndsOnTheWayToTheTowerDoesNotFetchThePlayerBack) {
  root->LoadTower(2);
  Wait(0.5f);
  root->LoadNextStageAfterTime();
  Wait(1 + WholeChange);
  EXPECT_TRUE(StageManager::Instance()->IsTower);
  EXPECT_TRUE(IsAtRest());
}

TEST_F(PlaceChangeTest, AnArenaThatIsLeftWhileItsVeilLiftsStartsNoCombat) {
  const Log::Capture capture(
      [](Log::Level level, std::string_view line) { EXPECT_NE(level, Log::Level::Error) << line; });
  root->LoadPVPStage();
  WaitUntil([this] { return !root->IsLoadingStage; });
  root->LoadWorldBoss();
  Wait(WholeChange);
  EXPECT_TRUE(IsAtRest());
}

TEST_F(PlaceChangeTest, AStepThatFailsLeavesNeitherVeilNorLock) {
  int errors = 0;
  const Log::Capture capture([&](Log::Level level, std::string_view) { errors += level == Log::Level::Error; });
  root->TestServerSet = true;
  const PlaceStep fail{"Fail", [](Root&) { throw std::runtime_error("broken"); }};
  const PlaceStep lock{"Lock", [](Root& root) {
                         root.IsLoadingStage = true;
                         root.EventSystem.SetEnabled(false);
                       }};
  const PlaceStep finish{"Finish", [](Root& root) {
                           root.IsLoadingStage = false;
                           root.UIFader->FadeInDiagnol({}, 1);
                         }};
  for (const auto moment : {&PlaceChange::covered, &PlaceChange::load, &PlaceChange::activate}) {
    PlaceChange change{.scene = "StageSelect", .leave = {lock}, .activate = {finish}};
    change.*moment = {fail};
    PlaceChanger::Of(*root).Begin(change);
    Wait(WholeChange);
    EXPECT_TRUE(IsAtRest());
    EXPECT_EQ(std::exchange(errors, 0), 1);
  }
}

TEST_F(PlaceChangeTest, EachLoadBringsANewControllerAndRunsTheLeftActionOnce) {
  int runs = 0;
  root->OnSceneStageActiveAction = [&] { ++runs; };
  root->LoadWorldBoss();
  Wait(WholeChange);
  EXPECT_EQ(runs, 0);
  root->LoadTower(12);
  Wait(WholeChange);
  EXPECT_EQ(root->HUD->StageUI->TowerFloor->Get<Label>()->Text(), "12F");
  const Ref<StageManager> first = StageManager::Instance();
  root->HUD->AutoCombat = true;
  root->LoadDungeon(1, 5);
  Wait(WholeChange);
  EXPECT_FALSE(first);
  EXPECT_TRUE(StageManager::Instance()->IsDungeon);
  EXPECT_TRUE(root->StageAutoCombat);
  EXPECT_EQ(runs, 1);
}

TEST_F(PlaceChangeTest, DelayedChangesWaitInGameTimeAndOnlyOneAtATime) {
  const struct {
    void (*go)(Root&);
    double seconds;
    bool isBusyAtOnce;
    const char* location;
  } cases[] = {
      {[](Root& root) { root.LoadNextStageAfterTime(); }, 1, true, "Stage"},
      {[](Root& root) { root.LoadPlayStageAfterTime({}, 2.5f); }, 3, true, "Stage"},
      {[](Root& root) { root.LoadPlayStageAfterTime({}, 0); }, 0, true, "Stage"},
      {[](Root& root) { root.LoadPrevStageAfterTime(); }, 2.4, true, "Stage"},
      {[](Root& root) { root.LoadTowerAfterTime(1, 1.5f); }, 1.5, false, "Tower"},
      {[](Root& root) { root.LoadPVPStageAfterTime(0.5f); }, 0.5, false, "PVP"},
  };
  int changes = 0;
  PlaceChanger::Of(*root).OnStep.AddForever([&](std::string_view step) { changes += step == "Location"; });
  for (const auto& [go, seconds, isBusyAtOnce, location] : cases) {
    SCOPED_TRACE(seconds);
    root->SetTimeScale(2);
    go(*root);
    go(*root);
    EXPECT_EQ(root->IsLoadingStage, isBusyAtOnce);
    EXPECT_NEAR(WaitUntil([&] { return changes > 0; }), seconds / 2, 0.04);
    EXPECT_TRUE(root->IsLoadingStage);
    EXPECT_EQ(TakeToast(), root->LoadingLocation == "Tower" ? Text(100021) : "");
    Wait(WholeChange);
    EXPECT_EQ(root->LoadingLocation, location);
    EXPECT_EQ(std::exchange(changes, 0), 1);
  }
}

TEST_F(PlaceChangeTest, AClearedDungeonPaysOnArrivalAndSwitchesTheAutomaticsOn) {
  root->UserData->Tutorial = Tutorial::Stat;
  std::string paidIn;
  root->LoadPlayStageAfterTime([&] { paidIn = Scene(); }, 1);
  Wait(1.5f);
  EXPECT_FALSE(root->HUD->AutoCombat);
  Wait(WholeChange);
  EXPECT_EQ(paidIn, "Stage");
  EXPECT_TRUE(root->HUD->AutoCombat && root->HUD->IsAutoSkill);
}

}  // namespace
}  // namespace kestrune
