/*
 * Measures two things in the growth windows: opening six tabs of the hero and dragon windows again
 * once they have been made, and a frame in which training is pressed. Both run in one world with a
 * well-grown player, and the second part needs the hero window opened anew, since each measured
 * opening ends by closing everything.
 */
#include <thread>

#include "benches/Bench.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "game/app/Root.h"
#include "game/growth/dragons/DragonPopup.h"
#include "game/growth/hero/CharacterFrame.h"
#include "game/growth/hero/HeroPopup.h"
#include "game/growth/hero/HeroTraining.h"
#include "game/growth/training/TrainingRow.h"
#include "game/hud/HUD.h"
#include "game/state/SaveManager.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"
#include "harness/AllWindows.h"
#include "harness/GearedPlayer.h"
#include "harness/RunningGame.h"

namespace kestrune {

namespace {

BENCH(Growth) {
  World world;
  const Ref<Root> root = RunningGame::Start();
  GearedPlayer::Grow();
  const auto step = [] { Bench::DrawnFrame(); };
  root->HUD->ActivateStageContent(true);
  AllWindows::Make();
  while (!AllWindows::AreMade()) {
    step();
    std::this_thread::yield();
  }
  ContentUI& windows = ContentUI::Instance();

  // From a closed window to the end of the first frame with the tab.
  double all = 0;
  const auto opening = [&](const std::function<void()>& open) {
    const auto run = [&] {
      windows.object->Show();
      open();
      step();
      windows.CloseAllContent();
    };
    // There is no preparation here: the run itself closes the windows, so each repeat within a
    // batch starts alike. The closing is therefore timed as well.
    all += Bench::Measure({run});
  };
  for (const int tab : {HeroPopup::CharacterTab, HeroPopup::CostumeTab, HeroPopup::PromotionTab})
    opening([&] {
      windows.ActivateHero();
      if (tab != HeroPopup::CharacterTab) PressTab(windows.HeroPopup->CategoryBtns, tab);
    });
  for (const int tab : {DragonPopup::DragonTab, DragonPopup::AbilityTab, DragonPopup::SwordTab})
    opening([&] { windows.ActivateDragon(tab); });
  Bench::Within("opening six tabs of growth again", all, 5);

  // A held button presses at most once a frame.
  windows.object->Show();
  windows.ActivateHero();
  UserData& user = *root->UserData;
  const auto heldFrame = [&] {
    // Sets the stat and the coins to the same values before each press, so that repeats do not
    // differ in level or run out of coins. At 0.2 ms a frame, a batch is 16 of them.
    SaveManager::SetListIdx(user.TrainingStat, 0, 0, UserData::DataType::Property);
    SaveManager::SetAssetEncrypted(user.TrainingCoin, 1'000'000, Item::TrainingCoin);
    windows.HeroPopup->CharacterFrame->HeroTraining->Items[0]->LevelUpBtn->Press();
    step();
  };
  Bench::Within("a frame of held training", Bench::Measure({heldFrame}), 0.21);
}

}  // namespace

}  // namespace kestrune
