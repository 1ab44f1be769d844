#include <tuple>

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "engine/ui/ScrollView.h"
#include "game/app/Localized.h"
#include "game/data/records/CustomizeData.h"
#include "game/shop/PackageItem.h"
#include "game/shop/StoreEventPackageItem.h"
#include "game/shop/StorePopup.h"
#include "game/shop/costumes/CustomStore.h"
#include "game/shop/costumes/CustomStoreItem.h"
#include "game/shop/costumes/CustomTicketPackList.h"
#include "game/shop/store/EventPackageListPopup.h"
#include "game/shop/store/EventPackageStore.h"
#include "game/shop/store/PackageStore.h"
#include "game/shop/store/StoreDailyFreeItem.h"
#include "game/shop/store/SummonPackStore.h"
#include "game/ui/Messages.h"
#include "game/ui/TwoButtonPopup.h"
#include "tests/game/shop/ShopTest.h"

namespace kestrune {

namespace {

class ShopPackagesTest : public ShopTest {
 protected:
  template <class Tab>
  Tab& Open(int category) {
    user.Tutorial = Tutorial::EquipmentSlot;
    content.ActivateStore({});
    shop.CategoryBtn.at(category)->Press();
    Step();
    return *shop.Category.at(category)->Get<Tab>();
  }

  StorePopup& shop = Make(content.StorePopup);
};

TEST_F(ShopPackagesTest, LimitsAndGiftsComeBackWithTheirResetsWhileTheTabIsOpen) {
  root->RefreshDailyData();
  PackageStore& tab = Open<PackageStore>(StorePopup::Packages);
  const auto limits = [&tab] {
    return tab.dailyItems[0]->Limit->Text() + tab.weeklyItems[0]->Limit->Text() + tab.monthlyItems[0]->Limit->Text();
  };
  for (const auto& card : {tab.dailyItems[0], tab.weeklyItems[0], tab.monthlyItems[0], tab.monthlyItems[0]})
    Buy(card->BuyBtn);
  EXPECT_EQ(Toast(), Localized(100559));
  EXPECT_EQ(limits(), "(2/3)(1/2)(0/1)");
  user.Dia = 0;
  tab.FreeItem->GetBtn->Press();
  EXPECT_EQ(user.Dia, 100);
  EXPECT_FALSE(shop.PackFreeDot->IsShown() || tab.FreeItem->object->IsShown());
  EXPECT_TRUE(shop.EventPackFreeDot->IsShown());

  // From the 15th of January to its last day, and to the first of February.
  now += 16 * 86400;
  root->RefreshDailyData();
  EXPECT_EQ(limits(), "(3/3)(1/2)(0/1)");
  EXPECT_TRUE(shop.PackFreeDot->IsShown() && tab.FreeItem->object->IsShown());
  now += 86400;
  root->RefreshDailyData();
  root->RefreshWeeklyData();
  EXPECT_EQ(limits(), "(3/3)(2/2)(1/1)");
}

TEST_F(ShopPackagesTest, TheListOfAChainSellsOnlyItsNextPackage) {
  EventPackageStore& tab = Open<EventPackageStore>(StorePopup::EventPackages);
  const auto& cards = shop.EventPackageListPopup->PackItemList;
  // Sold, on sale, waiting.
  const auto states = [&cards] {
    std::string text;
    for (const auto& card : cards)
      text += card->Soldout->IsShown()                                                          ? 'x'
              : card->BuyBtn->object->Get<Image>()->Sprite == Sprite::Find("ui_cha_yellow_btn") ? 'o'
                                                                                                : '-';
    return text;
  };
  const std::pair<std::map<int, int>, const char*> cases[] = {
      {{{24, 1}, {32, 1}, {33, 1}}, "xxxo--"},
      {{{24, 1}, {32, 1}, {33, 1}, {34, 1}, {35, 1}, {36, 1}}, "xxxxxo"},
      {{{33, 1}}, "o-----"},
      {{{24, 0}}, "o-----"}};
  for (const auto& [bought, expected] : cases) {
    user.IAPBuyCountDic = bought;
    tab.EventPackItems[1]->PackListButton->Press();
    EXPECT_EQ(states(), expected);
  }
  for (const int card : {1, 0, 0}) Buy(cards[card]->BuyBtn);
  EXPECT_EQ(user.IAPBuyCountDic, (std::map<int, int>{{24, 1}}));
  EXPECT_EQ(states(), "xo----");
  EXPECT_EQ(tab.EventPackItems[1]->UpdatedIAP_ID, 32);
}

TEST_F(ShopPackagesTest, EachSummonCategoryScrollsToItsOwnTickets) {
  SummonPackStore& tab = Open<SummonPackStore>(StorePopup::SummonPacks);
  for (const auto& [category, card, icon] :
       {std::tuple{0, 3, "icon_skill_ticket"}, {2, 6, "icon_artifact_ticket"}, {1, 0, "icon_coworker_ticket"}}) {
    tab.ScrollTo(category);
    Step();
    EXPECT_EQ(tab.EventPackItems[card]->AssetImg->Sprite, Sprite::Find(icon));
    EXPECT_TRUE(
        tab.Scroll->object->GetRect()->Contains(tab.EventPackItems[card]->object->GetRect()->WorldArea().Center()));
  }
}

TEST_F(ShopPackagesTest, TheFigureShowsEachCostumeThatIsSold) {
  constexpr int FeatherHat = 501001, Mohawk = 503009;
  user.CustomizeDic = {{CustomizeType::Head, FeatherHat}, {CustomizeType::Hair, Mohawk}};
  CustomStore& tab = Open<CustomStore>(StorePopup::Costumes);
  for (const Ref<Button>& category : tab.CategoryBtn) {
    category->Press();
    for (const Ref<CustomStoreItem>& item : tab.StoreItems) {
      item->Button->Press();
      const auto [slot, sprite] = Dresser::MainPart(item->GetData());
      EXPECT_EQ(tab.Preview.SpriteIn(slot), sprite->name);
    }
  }
}

TEST_F(ShopPackagesTest, ACostumeIsTriedOnWithoutATraceAndBoughtAtItsExactPrice) {
  user.CustomizeDic.clear();
  CustomStore& tab = Open<CustomStore>(StorePopup::Costumes);
  const std::string cap(tab.Preview.SpriteIn("cap"));
  const CustomizeData& row = tab.StoreItems[0]->GetData();
  tab.StoreItems[0]->Button->Press();
  EXPECT_EQ(tab.Preview.SpriteIn("cap"), row.SpriteName);
  tab.ResetBtn->Press();
  EXPECT_EQ(tab.Preview.SpriteIn("cap"), cap);
  EXPECT_TRUE(user.CustomizeDic.empty());

  tab.StoreItems[0]->Button->Press();
  user.CostumeTicket = row.Price - 1;
  tab.BuyBtn->Press();
  EXPECT_FALSE(dialog->object->IsShown());
  user.CostumeTicket = row.Price;
  tab.BuyBtn->Press();
  dialog->TwoButtonPop->OKBtn->Press();
  EXPECT_EQ(user.CostumeTicket, 0);
  EXPECT_TRUE(tab.StoreItems[0]->SoldOut->IsShown());
  EXPECT_EQ(tab.DEF->Text(), "3%");
  tab.CategoryBtn[0]->Press();
  EXPECT_EQ(tab.StoreItems.back()->GetData().ID, row.ID);
}

}  // namespace

}  // namespace kestrune
