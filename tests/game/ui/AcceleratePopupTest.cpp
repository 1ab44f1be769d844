#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/growth/dragons/DragonPopup.h"
#include "game/rules/TimeManager.h"
#include "game/shop/StorePopup.h"
#include "game/state/UserData.h"
#include "game/ui/AcceleratePopup.h"
#include "game/ui/information/AssetDetailInfoPopup.h"
#include "tests/game/ui/ItemWindowsTest.h"

namespace kestrune {
namespace {

using enum AccerateTimeType;

class AcceleratePopupTest : public ItemWindowsTest {
 protected:
  AcceleratePopupTest() {
    MakeWindows();
    popup = content.AcceleratePopup;
  }
  std::string In(int seconds) { return std::to_string(root->TimeManager->NowTime + seconds); }
  void Open(AccerateTimeType timer, int tickets) {
    user.AccelerateTicket = tickets;
    content.object->Show();
    content.ActivateAcceleratePopup([this](int spent) { root->AddAccelerateTicket(-spent); }, timer);
  }
  int Chosen() { return std::stoi(popup->TicketCount->Text()); }

  UserData& user = *root->UserData;
  Ref<AcceleratePopup> popup;
};

TEST_F(AcceleratePopupTest, OffersAsManyTicketsAsAreOfUse) {
  const struct {
    int seconds, tickets, offered;
  } cases[] = {{-5, 5, 0}, {0, 5, 0}, {1, 5, 1}, {299, 5, 1}, {300, 5, 1}, {301, 5, 2}, {9000, 3, 3}, {9000, 0, 0}};
  for (const auto& [seconds, tickets, offered] : cases) {
    user.BoxLevelUpTime = In(seconds);
    Open(BoxLevel, tickets);
    EXPECT_EQ(Chosen(), offered) << seconds;
  }
  user.BoxLevelUpTime = "soon";
  Open(BoxLevel, 5);
  EXPECT_EQ(Chosen(), 0);
}

TEST_F(AcceleratePopupTest, TheCountStaysBetweenNothingAndTheMost) {
  user.BoxLevelUpTime = In(10000);
  Open(BoxLevel, 13);
  EXPECT_EQ(popup->TotalAccelerateTime->Text(), "Saves 1h 5m 0s");
  const std::pair<Ref<Button>, int> steps[] = {{popup->Add, 13},       {popup->Subtract10, 3}, {popup->Subtract, 2},
                                               {popup->Subtract10, 0}, {popup->Add10, 10},     {popup->Add, 11},
                                               {popup->Add10, 13}};
  for (const auto& [button, count] : steps) {
    button->Press();
    EXPECT_EQ(Chosen(), count);
  }
  root->AddAccelerateTicket(7);
  EXPECT_EQ(Chosen(), 20);
  EXPECT_EQ(popup->RemainedTicket->Text(), "20");
}

TEST_F(AcceleratePopupTest, ShortensEachKindOfTimer) {
  user.DragonList.resize(2);
  user.CurrDragonIdx = 1;
  user.TripDragonList = {{.ID = 0}, {.ID = 1}};
  popup->SetAccelerateTripDragon(user.TripDragonList[1]);
  std::string* const ends[] = {&user.BoxLevelUpTime,
                               &user.SwordLevelUpTime,
                               &user.LabUpgradeTime,
                               &user.HeroTrainingTime,
                               &user.DragonList[1].DtrainingTime,
                               &user.TripDragonList[1].RestTime,
                               &user.HouseUpgradeTime,
                               &user.DogUpgradeTime,
                               &user.CarriageUpgradeTime,
                               &user.SpotUpgradeTime};
  for (int timer = 0; std::string * end : ends) {
    *end = In(301);
    Open(AccerateTimeType(timer++), 5);
    popup->UseBtn->Press();
    EXPECT_EQ(*end, In(-299)) << timer;
    EXPECT_EQ(user.AccelerateTicket, 3);
    EXPECT_FALSE(popup->object->IsShown());
    EXPECT_EQ(Stacked(), 0);
  }
}

TEST_F(AcceleratePopupTest, SpendsOnlyWhatIsStillNeeded) {
  user.LabUpgradeTime = In(400);
  Open(AccerateTimeType::Lab, 5);
  root->TimeManager->NowTime += 150;
  popup->UseBtn->Press();
  EXPECT_EQ(user.AccelerateTicket, 4);
  EXPECT_EQ(user.LabUpgradeTime, In(-50));
}

TEST_F(AcceleratePopupTest, WithoutTicketsItTellsWhereToGetThem) {
  user.BoxLevelUpTime = In(400);
  Open(BoxLevel, 0);
  popup->UseBtn->Press();
  EXPECT_TRUE(hud->AssetDetailInfoPopup->object->IsShown());
  EXPECT_TRUE(popup->object->IsShown());
  EXPECT_EQ(user.BoxLevelUpTime, In(400));
}

TEST_F(AcceleratePopupTest, TheShopLeadsBackToTheTimer) {
  Open(DragonSwordLevel, 0);
  content.StorePopup->CategoryBtn = Tabs("shop");
  user.Tutorial = Tutorial::DragonSword;
  popup->BuyTicketBtn->Press();
  EXPECT_FALSE(popup->object->IsShown());
  EXPECT_TRUE(content.StorePopup->object->IsShownInTree());
  content.StorePopup->OnBackButtonPressed();
  EXPECT_TRUE(content.DragonPopup->object->IsShownInTree());
  EXPECT_EQ(pressed, "shop4 ");
  EXPECT_TRUE(content.DragonPopup->DragonSkinObj->IsShown());
}

}  // namespace
}  // namespace kestrune
