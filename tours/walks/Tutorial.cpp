#include "engine/base/Log.h"
#include "engine/ui/Button.h"
#include "engine/ui/TouchLock.h"
#include "game/app/Root.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/units/Player.h"
#include "game/hud/HUD.h"
#include "game/quests/NavigatorHand.h"
#include "game/quests/UIGuideTutorial.h"
#include "game/quests/guides/GuideTutorialNPC.h"
#include "game/state/SaveManager.h"
#include "game/ui/ContentUI.h"
#include "game/ui/PopupManager.h"
#include "harness/BootedGame.h"
#include "harness/Onlooker.h"
#include "harness/StagePlay.h"
#include "tours/Finger.h"
#include "tours/Tour.h"

namespace kestrune {

namespace {

// Does what a new player is told to, and closes whatever else opens, until that step is over and the hero fights on.
Routine FollowGuide(Tour& tour, Tutorial last) {
  Root& root = *Root::Instance();
  const UIGuideTutorial& guide = *root.TutorialUI;
  const auto isOver = [&] {
    return root.UserData->Tutorial >= last && !root.IsOnTutorial && root.HUD->IsAllPopupClosed() &&
           StagePlay::Hero().IsAIActive();
  };
  const double end = Time::RealNow() + 600;
  while (!isOver()) {
    if (Time::RealNow() > end) {
      tour.Picture("stuck");
      co_return Log::Error("The tutorial does not get past step {}", int(root.UserData->Tutorial));
    }
    const bool wasGuiding = guide.IsHandActive() || guide.TutorialNPC->object->IsShown();
    co_await RealSeconds{0.9f};
    if (const StageManager* stage = StageManager::Instance(); stage && stage->Hero) stage->Hero->Invincible = true;
    if (wasGuiding) {
      tour.Picture(fmt::format("step {}", int(root.UserData->Tutorial)));
      const Ref<Button> target = guide.TargetButton();
      if (target && !target->object->IsShownInTree())
        Log::Error("The hand points at the hidden {}", target->object->Path());
      co_await Finger::Tap(target ? target->object : guide.TutorialNPC->object);
    } else if (TouchLock::IsOn()) {
      co_await Finger::Tap(root.HUD->object);
    } else if (!PopupManager::Instance()->Stack().empty()) {
      PopupManager::Instance()->Stack().back()->OnBackButtonPressed();
    }
  }
}

}  // namespace

WALK(TutorialFirstStage) {
  const BootedGame game;
  BootedGame::AcceptTerms();
  BootedGame::Start();
  co_await Until{[] { return BootedGame::IsIn("Customize"); }};
  for (const char* button : {"Skip", "SaveBtn", "ConfirmBtn"}) {
    co_await RealSeconds{2};
    Onlooker::Press(button);
  }
  co_await Until{[] { return BootedGame::IsIn("Stage"); }};
  co_await FollowGuide(tour, Tutorial::Pet);
}

WALK(TutorialLaterSteps) {
  BootedGame game;
  co_await game.Play("ready-hour");
  Root& root = *Root::Instance();
  const auto beginBefore = [&root](Tutorial step, int stage, int section) {
    SaveManager::SetValue(root.UserData->Tutorial, Tutorial(int(step) - 1), UserData::DataType::Quest);
    return StagePlay::GoTo(stage, section);
  };
  SaveManager::SetValue(root.UserData->HeroClass, HeroClass::Novice, UserData::DataType::Property);
  co_await beginBefore(Tutorial::UpgradeClass, 2, 3);
  co_await FollowGuide(tour, Tutorial::UpgradeClass);
  if (root.UserData->HeroClass != HeroClass::Adventurer) Log::Error("The guide has not led to the first class");

  co_await beginBefore(Tutorial::DragonStat, 2, 7);
  co_await Until{[&root] { return root.UserData->Tutorial == Tutorial::DragonStat; }};
  co_await RealSeconds{1};
  tour.Picture("banner");
  co_await Until{[&root] { return root.HUD->NavigatorHand->Light->IsShownInTree(); }};
  co_await RealSeconds{0.5f};
  tour.Picture("the hand has arrived");
}

}  // namespace kestrune
