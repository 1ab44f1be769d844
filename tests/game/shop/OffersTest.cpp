#include <tuple>

#include "engine/base/Decimal.h"
#include "engine/ui/Button.h"
#include "game/app/Localized.h"
#include "game/data/GameData.h"
#include "game/data/records/IAPData.h"
#include "game/net/RemoteData.h"
#include "game/rules/EventRollovers.h"
#include "game/shop/InAppPurchase.h"
#include "game/shop/PackageItem.h"
#include "game/shop/StorePopup.h"
#include "game/shop/offers/EquipmentStepupItem.h"
#include "game/shop/offers/EquipmentStepupPopup.h"
#include "game/shop/offers/FirstBuyPopup.h"
#include "game/shop/offers/TotalSpendPopup.h"
#include "game/shop/offers/TotalSpendRewardItem.h"
#include "game/state/UserData.h"
#include "game/ui/information/AssetDetailInfoPopup.h"
#include "tests/game/shop/ShopTest.h"

namespace kestrune {

namespace {

using ShopOffersTest = ShopTest;

TEST_F(ShopOffersTest, ATierOfTheSpendEventPaysOnceWhenItsExactThresholdIsReached) {
  root->RemoteData->CurrentTotalSpendEvent = {0, "202501010000", "203001010000"};
  user.SetAccountInfo(UserData::AccountInfoType::Channel, "1");
  user.TotalSpendPrice = *Decimal::Parse("4.95");
  user.Dia = 0;
  TotalSpendPopup& popup = Make(content.TotalSpendPopup);
  content.ActivateTotalSpend();
  EXPECT_EQ(popup.RewardItems[3]->TotalSpendAmount->Text(), Localized(97029, " USD 39.60"));
  EXPECT_EQ(popup.RewardItems[3]->TotalSpendExp->Text(), "4.95/39.6");
  for (const int tier : {1, 1, 2}) popup.RewardItems[tier]->GetRewardBtn->Press();
  EXPECT_EQ(user.Dia, 600);
  EXPECT_TRUE(popup.RewardItems[2]->MoveShopBtn->object->IsShown());
  popup.RubyButton->Press();
  popup.RubyButton->Press();
  EXPECT_EQ(user.Dia, 700);
  EXPECT_EQ(TotalSpendRewardItem::FormatWithCeiling(*Decimal::Parse("19.901"), 2), "19.91");
}

TEST_F(ShopOffersTest, WhoHasTheSwordOfTheSpendEventGetsCoinsFromTheNextOne) {
  root->RemoteData->CurrentTotalSpendEvent = {0, "202501010000", "203001010000"};
  user.SetAccountInfo(UserData::AccountInfoType::Channel, "1");
  user.TotalSpendPrice = 40;
  const TotalSpendPopup& popup = Make(content.TotalSpendPopup);
  for (const int coins : {0, 3000}) {
    user.TotalSpendRewardGet[3] = 0;
    content.ActivateTotalSpend();
    popup.RewardItems[3]->GetRewardBtn->Press();
    EXPECT_EQ(user.EventCoin, coins);
    EXPECT_THAT(user.HasEventSword, testing::ElementsAre(1));
  }
}

TEST_F(ShopOffersTest, TheSpendEventNoticesWhatAnItemCardAboveItSells) {
  root->RemoteData->CurrentTotalSpendEvent = {0, "202501010000", "203001010000"};
  user.SetAccountInfo(UserData::AccountInfoType::Channel, "1");
  const TotalSpendPopup& popup = Make(content.TotalSpendPopup);
  content.ActivateTotalSpend();
  const TotalSpendRewardItem& tier = *popup.RewardItems[0];
  EXPECT_TRUE(tier.MoveShopBtn->object->IsShown());
  hud->ShopButtonLock->Hide();
  hud->ShowItemInfo(int(Item::EventCoin));
  Buy(hud->AssetDetailInfoPopup->object->GetInChildren<PackageItem>()->BuyBtn);
  EXPECT_EQ(tier.TotalSpendExp->Text(), "4.99/0.99");
  EXPECT_TRUE(tier.GetRewardBtn->object->IsShown());
}

TEST_F(ShopOffersTest, TheShopNoticesWhatAnItemCardAboveItSells) {
  Make(content.StorePopup);
  hud->ShopButtonLock->Hide();
  content.ActivateStore({});
  content.StorePopup->CategoryBtn[StorePopup::Packages]->Press();
  const auto first = content.StorePopup->Category[StorePopup::Packages]->GetInChildren<PackageItem>();
  EXPECT_EQ(first->Limit->Text(), "(3/3)");
  hud->ShowItemInfo(int(Item::DungeonTicket1));
  Buy(hud->AssetDetailInfoPopup->object->GetInChildren<PackageItem>()->BuyBtn);
  EXPECT_EQ(first->IAP_ID, 9);
  EXPECT_EQ(first->Limit->Text(), "(2/3)");
}

TEST_F(ShopOffersTest, ATierThatNobodyClaimedIsPaidWhenItsEventIsOver) {
  root->RemoteData->CurrentTotalSpendEvent = {0, "202501010000", "203001010000"};
  user.TotalSpendEndDate = "202501010000";
  user.TotalSpendPrice = 5;
  user.TotalSpendRewardGet[0] = 1;
  user.Dia = 0;
  // While the store has not told its prices, nobody knows what was reached.
  const auto prices = std::exchange(root->InApp, Object::Make("silent")->Add<InAppPurchase>());
  EventRollovers::TotalSpend();
  EXPECT_EQ(user.TotalSpendPrice, Decimal(5));
  root->InApp = prices;
  for (int second = 0; second < 2; ++second) EventRollovers::TotalSpend();
  EXPECT_EQ(user.Dia, 600);
  EXPECT_EQ(user.TotalSpendPrice, Decimal());
}

TEST_F(ShopOffersTest, TheCompanionsOfferClosesItselfAtItsEnd) {
  FirstBuyPopup& popup = Make(content.FirstBuyPopup);
  constexpr int Left = 27 * 86400 + 3 * 3600 + 4 * 60 + 5;
  user.Time_FirstBuyChar = std::to_string(now + Left);
  popup.OnCloseAction = Note("closed");
  content.ActivateFirstBuyPopup(0, 53);
  EXPECT_EQ(popup.Timer->Text(), "27:03:04:05");
  Pass(Left);
  EXPECT_FALSE(popup.object->IsShown());
  content.ActivateFirstBuyPopup(0, 53);
  EXPECT_FALSE(popup.object->IsShown());
  EXPECT_EQ(Stacked(), 0);
  EXPECT_EQ(Taken(), "");
}

TEST_F(ShopOffersTest, EachOfferHasItsOwnGiftAndIsSoldOnce) {
  FirstBuyPopup& popup = Make(content.FirstBuyPopup);
  user.Time_FirstBuyChar = std::to_string(now + 60);
  user.Dia = 0;
  for (const auto& [kind, product, title] : {std::tuple{0, 53, 96548}, {1, 55, 96550}, {2, 57, 96567}})
    for (int time = 0; time < 2; ++time) {
      content.ActivateFirstBuyPopup(kind, product);
      EXPECT_EQ(popup.Title->Text(), Localized(title));
      popup.RubyButton->Press();
      Buy(popup.BuyBtn);
      EXPECT_EQ(InAppPurchase::BoughtCount(product), 1);
      EXPECT_EQ(user.Dia, 100 * (kind + 1));
    }

  // The information card of its crystals lists the last offer too, and must not sell it again.
  hud->ShopButtonLock->Hide();
  hud->ShowItemInfo(int(Item::EquipmentDia));
  Buy(hud->AssetDetailInfoPopup->object->GetInChildren<PackageItem>()->BuyBtn);
  EXPECT_EQ(InAppPurchase::BoughtCount(57), 1);
}

TEST_F(ShopOffersTest, TheDragonOffersDeliverTheDragonThatTheyShow) {
  for (int offer = 0; offer < 3; ++offer) {
    EXPECT_FALSE(root->HasDragon(5 + offer));
    root->AddRewardByItemKey(root->GameData->GetTableDataByID<IAPData>(54 + offer)->ItemList[0], 1);
    EXPECT_TRUE(root->HasDragon(5 + offer));
  }
}

TEST_F(ShopOffersTest, StepUpRungsAreTakenInOrder) {
  Ref<EquipmentStepupPopup> popup;
  Make(popup).object->Show();
  popup->Initialize(&content);
  user.ADFree = 1;
  user.ItemBox = 0;
  // Free, for money, for an advertisement; each also pressed before and after its turn.
  for (const auto& [rung, current, boxes] :
       {std::tuple{1, 0, 0}, {0, 1, 30}, {0, 1, 30}, {2, 1, 30}, {1, 2, 30}, {2, 3, 80}}) {
    Buy(popup->itemList[rung]->Button);
    EXPECT_EQ(std::pair(user.EquipmentStepup, user.ItemBox), std::pair(current, boxes)) << rung;
  }
}

}  // namespace

}  // namespace kestrune
