/*
 * Hands out rewards and opens item details and the speed-up popup in a running game, with a
 * picture at each step. Most of the work is in timing: the reward window is caught while it
 * reveals its items, when it is done and just after it is closed. The walks share a start that
 * shows and initializes the HUD, which they then use to reach their windows.
 */
#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "game/app/Root.h"
#include "game/hud/HUD.h"
#include "game/rules/OnScreen.h"
#include "game/rules/TimeManager.h"
#include "game/state/UserData.h"
#include "game/ui/AcceleratePopup.h"
#include "game/ui/ContentUI.h"
#include "game/ui/PopupManager.h"
#include "game/ui/RewardWindow.h"
#include "game/ui/information/InformationPopup.h"
#include "harness/RunningGame.h"
#include "tours/Tour.h"

namespace kestrune {

namespace {

Ref<Root> Start(int language = RunningGame::DefaultLanguage) {
  const Ref<Root> root = RunningGame::Start(language);
  root->HUD->AllContent->Show();
  root->HUD->Initialize();
  return root;
}

// Gathers all pairs into one list before showing it, so however many there are, they appear
// together through a single ShowRewards call. The first number of a pair is the item key, the
// second the count.
void Give(Root& root, const std::vector<std::pair<int, int>>& keysAndCounts) {
  std::vector<ItemData> rewards;
  for (const auto& [key, count] : keysAndCounts) root.SetRewardItemDatas(key, count, rewards);
  OnScreen::ShowRewards(rewards);
}

Routine ShowRewards(Tour& tour, int language) {
  const Ref<Root> root = Start(language);
  // The bar listens to the balances from its first frame on.
  co_await NextFrame{};
  Give(*root, {{300001, 125000},
               {300002, 500},
               {300044, 30},
               {300006, 120},
               {300012, 2},
               {750020, 1},
               {800005, 3},
               {700008, 1}});
  co_await Seconds{0.8f};
  tour.Picture("revealing");
  // Counted from the start this is 2.3 seconds, against 0.8 for the picture before.
  co_await Seconds{1.5f};
  tour.Picture("revealed");
  root->HUD->RewardWindow->CloseBtn->Press();
  co_await Seconds{0.6f};
  tour.Picture("flying");
}

Routine ShowInformation(Tour& tour, int language) {
  const Ref<HUD> hud = Start(language)->HUD;
  hud->ShopButtonLock->Hide();
  const std::pair<std::string_view, int> items[] = {
      {"asset", 300035},         {"costume", 501203},    {"companion", 750020},
      {"skill", 800005},         {"dragon", 700008},     {"many sources", 300006},
      {"daily package", 300038}, {"one source", 300001}, {"no source", 300008},
  };
  for (const auto& [name, key] : items) {
    hud->ShowItemInfo(key);
    co_await Seconds{0.8f};
    tour.Picture(name);
    // Takes the popup away again, so that the next one does not pile up on it.
    PopupManager::Instance()->PopPopup();
  }
  hud->ActivateInformationPopup();
  // A sword is not opened by an item key like the rest: the popup is activated first and then
  // filled by this call.
  hud->InformationPopup->InitializeWithSword(2);
  co_await Seconds{0.8f};
  tour.Picture("sword");
}

}  // namespace

WALK(RewardWindow) {
  co_await ShowRewards(tour, RunningGame::DefaultLanguage);
}

WALK(RewardWindowInKorean) {
  co_await ShowRewards(tour, RunningGame::Korean);
}

WALK(RewardShower) {
  const Ref<Root> root = Start();
  const Ref<RewardWindow> window = root->HUD->RewardWindow;
  co_await NextFrame{};
  Give(*root, {{300002, 100}});
  co_await Seconds{2};
  tour.Picture("a single one");
  std::vector<std::pair<int, int>> many;
  // Makes 42 entries, keys 300005 to 300046, with counts from 5 to 245 in steps of 40. Key 300005
  // leaves 6 when divided by 7, which gives 6 * 40 + 5 = 245; the next key leaves 0 and gives 5.
  for (int key = 300005; key < 300047; ++key) many.emplace_back(key, key % 7 * 40 + 5);
  // The window from the single reward has not been closed here, so the long list arrives while
  // that one may still be up.
  Give(*root, many);
  co_await Seconds{6.5f};
  tour.Picture("a long list");
  window->CloseBtn->Press();
  co_await Seconds{0.55f};
  tour.Picture("on their way");
}

WALK(ItemInformation) {
  co_await ShowInformation(tour, RunningGame::DefaultLanguage);
}

WALK(ItemInformationInKorean) {
  co_await ShowInformation(tour, RunningGame::Korean);
}

WALK(Acceleration) {
  const Ref<Root> root = Start();
  const Ref<ContentUI> content = root->HUD->ContentUI;
  // The popup has to be in its place in the content before ActivateAcceleratePopup is called.
  content->AcceleratePopup = Template::Find("Popup/AccelerationPopup")->Make<AcceleratePopup>(content->object);
  // Kept as text, and 5000 ahead of the game's present time, so there is still waiting left to
  // shorten.
  root->UserData->BoxLevelUpTime = std::to_string(root->TimeManager->NowTime + 5000);
  content->object->Show();
  content->ActivateAcceleratePopup([](int) {}, AccerateTimeType::BoxLevel);
  co_await Seconds{1};
  tour.Picture("tickets");
}

}  // namespace kestrune
