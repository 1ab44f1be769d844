#include <thread>

#include "benches/Bench.h"
#include "engine/base/TextFormat.h"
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

constexpr double OpeningSeconds = 0.008, HeldFrameSeconds = 0.001;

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
  const auto opening = [&](std::string_view name, const std::function<void()>& open) {
    const auto run = [&] {
      windows.object->Show();
      open();
      step();
      windows.CloseAllContent();
    };
    Bench::Compare(FormatText("opening {0}, against 8 ms", name), Bench::Measure({run}), OpeningSeconds, 1);
  };
  for (const auto& [name, tab] : {std::pair{"the character tab", HeroPopup::CharacterTab},
                                  {"the costume tab", HeroPopup::CostumeTab},
                                  {"the promotion tab", HeroPopup::PromotionTab}})
    opening(name, [&] {
      windows.ActivateHero();
      if (tab != HeroPopup::CharacterTab) PressTab(windows.HeroPopup->CategoryBtns, tab);
    });
  for (const auto& [name, tab] : {std::pair{"the dragon tab", DragonPopup::DragonTab},
                                  {"the dragon's training", DragonPopup::AbilityTab},
                                  {"the sword tab", DragonPopup::SwordTab}})
    opening(name, [&] { windows.ActivateDragon(tab); });

  // A held button presses at most once a frame.
  windows.object->Show();
  windows.ActivateHero();
  UserData& user = *root->UserData;
  const auto heldFrame = [&] {
    SaveManager::SetListIdx(user.TrainingStat, 0, 0, UserData::DataType::Property);
    SaveManager::SetAssetEncrypted(user.TrainingCoin, 1'000'000, Item::TrainingCoin);
    windows.HeroPopup->CharacterFrame->HeroTraining->Items[0]->LevelUpBtn->Press();
    step();
  };
  Bench::Compare("a frame of held training, against 1 ms", Bench::Measure({heldFrame}), HeldFrameSeconds, 1);
}

}  // namespace

}  // namespace kestrune
