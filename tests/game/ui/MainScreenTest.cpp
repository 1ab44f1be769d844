#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/rules/TimeManager.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"
#include "harness/AllWindows.h"
#include "tests/game/ui/WindowsTest.h"

namespace kestrune {
namespace {

using MainScreen = WindowsTest;

TEST_F(MainScreen, TheBalancesAreWrittenAtTheEndOfTheFrame) {
  const auto shown = [this] { return hud->Gold->Text() + " " + hud->Dia->Text(); };
  root->UserData->Gold = 1500;
  root->UserData->Dia = 1234567;
  hud->Initialize();
  Step();
  EXPECT_EQ(shown(), "1.5K 1234567");
  for (int i = 0; i < 100; ++i) root->AddGold(10);
  root->AddDia(-67);
  EXPECT_EQ(shown(), "1.5K 1234567");
  Step();
  EXPECT_EQ(shown(), "2.5K 1234500");
}

TEST_F(MainScreen, EachButtonOpensItsWindow) {
  AllWindows::Make();
  ASSERT_TRUE(WaitFor(AllWindows::AreMade));
  root->UserData->Tutorial = Tutorial::EquipmentSlot;
  root->UserData->PlayerLevel = 60;
  AllWindows::StartRouletteEvent();
  hud->Initialize();
  hud->ActivateStageContent(true);
  hud->SetChannelContentButtons(true);
  const std::pair<Ref<Button>, std::string> cases[] = {{hud->HeroButton, "HeroPopup"},
                                                       {hud->EquipmentBoxButton, "HeroPopup"},
                                                       {hud->DragonButton, "DragonPopup"},
                                                       {hud->SummonButton, "SummonPopup"},
                                                       {hud->DungeonButton, "DungeonPopup"},
                                                       {hud->ShopButton, "StorePopup"},
                                                       {hud->FarmingItemBtn, "FarmingPopup"},
                                                       {hud->OfflineButton, "OfflinePopup"},
                                                       {hud->TowerButton, "TowerPopup"},
                                                       {hud->ConsumeEventButton, "ConsumeEventPopup"},
                                                       {hud->TotalSpendBtn, "TotalSpendPopup"},
                                                       {hud->TutorialQuestButton, "TutorialQuestPopup"},
                                                       {hud->NewMapQuestButton, "NewMapQuestPopup"},
                                                       {hud->PVPButton, "PVPUI"},
                                                       {hud->SideMenuButton, "SideMenu"},
                                                       {hud->DailyQuestButton, "DailyQuestPopup"},
                                                       {hud->WeeklyQuestButton, "WeeklyQuestPopup"},
                                                       {hud->RouletteButton, "RoulettePopup"},
                                                       {hud->StageRankBtn, "StageRankPopup"},
                                                       {hud->PassBtn, "PassContentPopup"},
                                                       {hud->FundBtn, "FundContentPopup"},
                                                       {hud->MembershiopBtn, "MembershipPopup"}};
  for (const auto& [button, name] : cases) {
    SCOPED_TRACE(name);
    Tap(button);
    ASSERT_TRUE(WaitFor([this] { return !popups->IsPopupCreating && !hud->Loading->object->IsShown(); }));
    EXPECT_TRUE(hud->ContentUI->activePopups.at("Popup/" + name)->IsShownInTree());
    PressBack();
    EXPECT_TRUE(hud->IsAllPopupClosed());
  }

  // The ranks are being reset.
  root->TimeManager->NowTime = RunningGame::StartTime - 3 * 3600;
  Tap(hud->TowerButton);
  EXPECT_TRUE(hud->IsAllPopupClosed());
}

}  // namespace
}  // namespace kestrune
