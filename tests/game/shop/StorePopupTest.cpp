#include "engine/scene/Template.h"
#include "engine/ui/Image.h"
#include "game/app/Localized.h"
#include "game/rules/TimeManager.h"
#include "game/shop/StorePopup.h"
#include "game/shop/store/StoreDailyFreeItem.h"
#include "game/shop/store/StoreItem.h"
#include "game/state/UserData.h"
#include "game/ui/Countdown.h"
#include "game/ui/RewardWindow.h"
#include "game/ui/information/AssetDetailInfoPopup.h"
#include "tests/game/ui/ItemWindowsTest.h"

namespace kestrune {

namespace {

class StorePopupTest : public ItemWindowsTest {
 protected:
  StorePopupTest() { content.StorePopup = Template::Find("Popup/StorePopup")->Make<StorePopup>(content.object); }
  StorePopup& Open(Action back = {}) {
    content.object->Show();
    content.ActivateStore(std::move(back));
    return *content.StorePopup;
  }

  UserData& user = *root->UserData;
};

TEST_F(StorePopupTest, ALockedCategoryHidesItsDotAndTellsWhenItOpens) {
  user.JewelKey1 = 1;
  user.Tutorial = Tutorial::SkillSlot4;
  StorePopup& store = Open();
  Wait(0.5f);
  Tap(store.CategoryBtn[StorePopup::Jewels]);
  EXPECT_EQ(Toast(), Localized(100082, 98));
  EXPECT_FALSE(store.JewelDot->IsShown() || store.Category[StorePopup::Jewels]->IsShown());
  EXPECT_TRUE(store.RuneDot->IsShown() && store.CostumePackFreeDot->IsShown());

  user.Tutorial = Tutorial::EquipmentSlot;
  Open();
  Wait(0.3f);
  Tap(store.CategoryBtn[StorePopup::Jewels]);
  EXPECT_TRUE(store.JewelDot->IsShown() && store.Category[StorePopup::Jewels]->IsShown());
  EXPECT_FALSE(store.Category[StorePopup::SummonPacks]->IsShown());
}

TEST_F(StorePopupTest, TheDailyShopSellsUpToItsLimitAndAgainAfterTheReset) {
  user.StoreBuyCountDic.clear();
  user.Dia = 900;
  user.DragonTear = 0;
  user.NextDungeonResetTime = std::to_string(root->TimeManager->NowTime + 1);
  StorePopup& store = Open(Note("back"));
  store.CategoryBtn[StorePopup::DailyShop]->Press();
  EXPECT_EQ(store.DailyStoreTimer->Text->Text(), "00 : 00 : 01");
  StoreItem& tears = *store.StoreItems.at(4);
  for (const char* left : {"2/3", "1/3", "0/3"}) {
    tears.BuyBtn->Press();
    EXPECT_EQ(tears.Remained->Text(), left);
  }
  tears.BuyBtn->Press();
  EXPECT_EQ(Toast(), Localized(100005));
  EXPECT_EQ(user.Dia, 0);
  EXPECT_EQ(user.DragonTear, 60);
  EXPECT_TRUE(tears.SoldOut->IsShown());
  EXPECT_FALSE(store.StoreDot->IsShown());
  EXPECT_EQ(store.StoreItems[0]->BuyBtn->Image()->Sprite, Sprite::Find("ui_cha_gray_btn"));

  root->RefreshDailyData();
  tears.BuyBtn->Press();
  EXPECT_EQ(tears.Remained->Text(), "3/3");
  EXPECT_TRUE(hud->AssetDetailInfoPopup->object->IsShown());
  store.OnBackButtonPressed();
  Open().OnBackButtonPressed();
  EXPECT_EQ(Taken(), "back ");
}

TEST_F(StorePopupTest, QuickTapsOnAnOfferBuyItOnce) {
  user.StoreBuyCountDic.clear();
  user.Dia = 900;
  StorePopup& store = Open();
  store.CategoryBtn[StorePopup::DailyShop]->Press();
  Wait(0.5f);
  const Ref<Button> buy = store.StoreItems.at(4)->BuyBtn;
  for (const int left : {600, 300}) {
    for (int tap = 0; tap < 4; ++tap) {
      Tap(buy);
      hud->RewardWindow->CloseBtn->Press();
      Wait(0.2f);
    }
    EXPECT_EQ(user.Dia, left);
    Wait(0.2f);
  }
}

TEST_F(StorePopupTest, TheGiftOfTheDayIsGivenOnce) {
  const auto gift = Template::Find("Shop/DailyFreeItem")->Make<StoreDailyFreeItem>(hud->object);
  user.Dia = 0;
  ItemData rubies;
  rubies.ID = int(Item::Dia);
  rubies.Count = 100;
  gift->Initialize(Note("taken"), rubies);
  gift->GetBtn->Press();
  gift->GetBtn->Press();
  EXPECT_EQ(user.Dia, 100);
  EXPECT_EQ(Taken(), "taken ");
}

}  // namespace

}  // namespace kestrune
