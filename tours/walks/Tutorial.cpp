/*
 * Moves a prepared save to a chosen tutorial step and pictures the banner, then the navigator
 * hand.
 */
#include "game/app/Root.h"
#include "game/hud/HUD.h"
#include "game/quests/NavigatorHand.h"
#include "game/state/SaveManager.h"
#include "harness/BootedGame.h"
#include "harness/StagePlay.h"
#include "tours/Tour.h"

namespace kestrune {

// The guided steps are shown by the walk FirstHour.
WALK(TutorialBanner) {
  BootedGame game;
  co_await game.Play("ready-hour");
  Root& root = *Root::Instance();
  SaveManager::SetValue(root.UserData->Tutorial, Tutorial::UpgradeClass, UserData::DataType::Quest);
  co_await StagePlay::GoTo(2, 7);
  // The walk only sets UpgradeClass; the change to DragonStat has to come from the game after the
  // trip to stage 2, 7.
  co_await Until{[&root] { return root.UserData->Tutorial == Tutorial::DragonStat; }};
  co_await RealSeconds{1.6f};
  tour.Picture("banner");
  co_await Until{[&root] { return root.HUD->NavigatorHand->Light->IsShownInTree(); }};
  co_await RealSeconds{0.5f};
  tour.Picture("the hand has arrived");
}

}  // namespace kestrune
