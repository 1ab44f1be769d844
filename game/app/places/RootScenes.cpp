#include "game/app/Root.h"
#include "game/app/boot/OpeningScene.h"
#include "game/app/places/PlaceChanger.h"
#include "game/app/places/SceneLoadManager.h"
#include "game/app/places/Steps.h"
#include "game/app/places/WindowSteps.h"
#include "game/data/records/QuestData.h"
#include "game/data/records/WeeklyQuestData.h"
#include "game/hud/HUD.h"
#include "game/modes/worldboss/WorldBoss.h"
#include "game/quests/Quest.h"
#include "game/quests/UIGuideTutorial.h"
#include "game/town/lumberyard/Lumberyard.h"

// The ways to the scenes with a single place, such as the lumberyard and the world boss.

namespace kestrune {

using namespace Steps;

void Root::LoadLumbery() {
  if (RefuseWhileLoading(*this)) return;
  const auto countPlay = [](Root& root) {
    root.HUD->Quest->AddProgress(QuestType::PlayLumbery, 1);
    root.AddWeeklyQuestProgress(WeeklyQuestType::PlayLumbery, 1);
  };
  const auto startRun = [](Root&) { Controller<Lumberyard>()->Initialize(); };
  PlaceChanger::Of(*this).Begin({
      .scene = "Lumberyard",
      .leave = {SetLoading, Location("Lumbery"), {"CountPlay", countPlay}, HideJoyStick, DisableInput},
      .covered = {ResetCamera, CloseTown, GameUI(false), RestoreColor, HideBossUI, HideBossTip, HideStageContent,
                  EmptyPools},
      .load = {ZoomOut, Music("Chapter1")},
      .activate = {{"StartRun", startRun}, EnableInput, ClearLoading},
  });
}

void Root::LoadWorldBoss() {
  constexpr int ToWorldBossText = 100076;
  if (RefuseWhileLoading(*this)) return;
  const auto startFight = [](Root&) { Controller<WorldBoss>()->StartFight(); };
  PlaceChanger::Of(*this).Begin({
      .scene = "WorldBoss",
      .leave = {SetLoading, Location("WorldBoss"), HideJoyStick, Panel("ui_main_bottom_icon_12", ToWorldBossText)},
      .covered = {HideGuildProfile, ResetCamera, CloseTown, CloseAllWindows, GameUI(false), RemoveStageVeil,
                  RestoreColor, HideBossUI, HideBossTip, HideTotems, HideStageContent, EmptyPools},
      .load = {ZoomOut, Music("Chapter1")},
      .activate = {{"StartFight", startFight}, ClearLoading},
  });
}

void Root::LoadCustomize() {
  const auto startOpening = [](Root&) { Controller<OpeningScene>()->StartOpeningAftertime(0.5f); };
  PlaceChanger::Of(*this).Begin({
      .scene = "Customize",
      .covered = {StopMusic},
      .activate = {{"StartOpening", startOpening}, Music("CutsceneBgm"), Uncover()},
  });
}

void Root::LoadStageSelect() {
  PlaceChanger::Of(*this).Begin({
      .scene = "StageSelect",
      .covered = {StopMusic, GameUI(false), HideStageContent, HideWindowLayer, CloseAllWindows, EmptyPools},
      .activate = {Uncover()},
  });
}

void Root::LoadSplash(Action fadeOutAction) {
  const auto setSplash = [](Root& root) { root.IsLoadingSplash = true; };
  const auto clearSplash = [](Root& root) { root.IsLoadingSplash = false; };
  const auto releaseTutorial = [](Root& root) { root.TutorialUI->ReleaseTutorial(); };
  // A change that still waits for its time would carry the player out of the boot.
  PlaceChanger::Of(*this).Begin({
      .scene = "Splash",
      .leave =
          {EndDelays, SetLoading, {"SetSplash", setSplash}, HideGuildProfile, {"ReleaseTutorial", releaseTutorial}},
      .covered = {EndDelays, Run("FadeOutAction", std::move(fadeOutAction))},
      .activate = {ClearLoading, {"ClearSplash", clearSplash}, Uncover(), Music("SplashBgm")},
      .waitsForOtherLoad = true,
  });
}

void Root::LoadSplashImmediate(Action) {
  SceneLoadManager->LoadSceneByName("Splash", {}, {});
}

}  // namespace kestrune
