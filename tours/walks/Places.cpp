/*
 * Sends the running game from one place to the next and takes pictures of the places, of the veils
 * that cover each change and of the opening story. A load is only started by its call on the root,
 * so each one is followed by a wait on the game's own flags before the walk goes on. Fixed pauses
 * are used where a picture has to catch a moment within a change.
 */
#include "engine/draw/Camera.h"
#include "engine/draw/Input.h"
#include "engine/scene/World.h"
#include "engine/ui/WidgetGroup.h"
#include "game/app/Root.h"
#include "game/app/boot/OpeningScene.h"
#include "game/app/places/SceneLoadManager.h"
#include "game/app/places/UIFader.h"
#include "game/growth/hero/costumes/FirstCustomizePopup.h"
#include "game/hud/HUD.h"
#include "harness/RunningGame.h"
#include "tours/Tour.h"

namespace kestrune {

namespace {

// Through the change that has just begun, until the veil is gone.
Routine Arrive() {
  const Root& root = *Root::Instance();
  // The loading has to be seen running first. Without this wait the next one could be met at once,
  // before any veil had come down. So Arrive must be called while the loading is still ahead or
  // under way, not after it.
  co_await Until{[&root] { return root.SceneLoadManager->IsLoading(); }};
  co_await Until{[&root] { return !root.UIFader->FadeCanvas->IsShown() && !root.UIFader->StageFadeCanvas->IsShown(); }};
}

// The same, with a picture of the covered screen.
Routine Travel(Tour& tour, const char* name) {
  co_await Seconds{0.75f};
  tour.Picture(name);
  co_await Arrive();
}

}  // namespace

WALK(Places) {
  const Ref<Root> root = RunningGame::Start();
  root->HUD->BindUIEventListener();
  root->LoadStage(false, false);
  co_await Arrive();
  tour.Picture("stage");
  const Vec2 finger = root->UICam->WorldToScreen(root->UICam->View().Center());
  Input::Add({.kind = InputEvent::Kind::TouchDown, .position = finger});
  Input::Add({.kind = InputEvent::Kind::TouchMove, .position = finger + Vec2{80, 0}});
  // The finger stays down, 80 to the right of where it landed, for the whole pause, so the
  // steering is still on in the picture.
  co_await Seconds{8};
  tour.Picture("steered to the right");
  Input::Add({.kind = InputEvent::Kind::TouchUp, .position = finger});
  root->LoadVillage(false);
  co_await Arrive();
  tour.Picture("town");
  root->LoadVillage(true);
  co_await Arrive();
  co_await Seconds{2.5f};
  tour.Picture("guild");
  Input::Add({.kind = InputEvent::Kind::TouchDown, .position = finger});
  // Keeps the touch and its release in separate frames, and the tap is over before the next load
  // begins.
  co_await NextFrame{};
  Input::Add({.kind = InputEvent::Kind::TouchUp, .position = finger});
  root->LoadLumbery();
  co_await Arrive();
  tour.Picture("lumberyard");
  root->LoadWorldBoss();
  co_await Arrive();
  tour.Picture("world boss");
  root->LoadStageSelect();
  co_await Arrive();
  tour.Picture("stage select");
}

WALK(PlacesVeils) {
  const Ref<Root> root = RunningGame::Start();
  root->HUD->BindUIEventListener();
  root->LoadVillage(false);
  co_await Travel(tour, "to the town");
  root->LoadVillage(true);
  co_await Seconds{0.25f};
  tour.Picture("diagonal veil covers");
  // With the 0.25 before it this makes 0.75, the same moment at which Travel takes its picture.
  co_await Seconds{0.5f};
  tour.Picture("to the guild");
  co_await Arrive();
  root->LoadStage(false, false);
  co_await Seconds{0.25f};
  tour.Picture("stage veil covers");
  co_await Seconds{0.5f};
  tour.Picture("to the battle");
  // Arrive would come back only when the veil is gone. This waits for the stage alone, so 0.4
  // seconds later the veil can still be caught lifting.
  co_await Until{[root] { return !root->IsLoadingStage; }};
  co_await Seconds{0.4f};
  tour.Picture("stage veil lifts");
  co_await Seconds{1};
  root->LoadStage(false, true);
  co_await Travel(tour, "sent back");
  root->LoadDungeon(0, 1);
  co_await Travel(tour, "to a dungeon");
}

static Routine WatchOpening(Tour& tour) {
  Root::Instance()->LoadCustomize();
  co_await Until{[] { return bool(World::Get().Find<OpeningScene>()); }};
  // A copy that lives as long as the routine, so the page held by reference in the wait below
  // stays valid.
  const std::vector<CutSceneImg> pages = World::Get().Find<OpeningScene>()->Cutscenes;
  for (const CutSceneImg& page : pages) {
    // The last image stands for the whole page, so every page needs at least one. Nothing here
    // turns the pages; the story moves on by itself.
    co_await Until{[&page] { return page.Images.back()->Opacity >= 1; }};
    tour.Picture(page.Scene->Name);
  }
  co_await Until{[] { return World::Get().Find<OpeningScene>()->CharacterCreation->object->IsShown(); }};
  co_await Seconds{0.5f};
  tour.Picture("the making of a hero");
}

WALK(PlacesOpening) {
  RunningGame::Start();
  co_await WatchOpening(tour);
}

WALK(PlacesOpeningInKorean) {
  RunningGame::Start(RunningGame::Korean);
  co_await WatchOpening(tour);
}

}  // namespace kestrune
