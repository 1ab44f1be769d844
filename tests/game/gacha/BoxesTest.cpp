#include <numeric>

#include "game/data/GameData.h"
#include "game/gacha/boxes/BoxGacha.h"
#include "game/gacha/boxes/BoxGachaItem.h"
#include "game/gacha/boxes/BoxStore.h"
#include "game/gacha/boxes/BoxStoreItem.h"
#include "game/gacha/boxes/JewelStore.h"
#include "game/growth/dragons/DragonPopup.h"
#include "game/growth/equipment/EquipmentFrame.h"
#include "game/growth/equipment/jewels/JewelInventory.h"
#include "game/growth/equipment/slots/SlotInfoPopup.h"
#include "game/growth/hero/HeroPopup.h"
#include "game/growth/runes/DragonSwordRuneFrame.h"
#include "game/quests/Quest.h"
#include "game/shop/StorePopup.h"
#include "game/shop/store/StoreDailyFreeItem.h"
#include "tests/game/gacha/CardWindowsTest.h"

namespace kestrune {

namespace {

class BoxesTest : public CardWindowsTest {
 protected:
  BoxesTest() {
    user.JewelKey1 = user.JewelKey2 = user.JewelKey3 = user.DragonTear = 0;
    user.JewelDict.clear();
    user.DragonSwordRuneDict.clear();
  }
  BoxStore& Open(int category) {
    content.object->Show();
    content.ActivateStore({});
    content.StorePopup->CategoryBtn.at(category)->Press();
    return *content.StorePopup->Category.at(category)->Get<BoxStore>();
  }
  static int Sum(const std::map<int, int>& owned) {
    return std::accumulate(owned.begin(), owned.end(), 0, [](int sum, const auto& each) { return sum + each.second; });
  }
};

TEST_F(BoxesTest, EachOfferTakesItsExactPriceAndOneLessChangesNothing) {
  struct Case {
    int category, box;
    bool second;
    Item currency;
    int price, count;
    const char* label;
  };
  constexpr int Jewels = StorePopup::Jewels, Runes = StorePopup::Runes;
  const Case cases[] = {
      {Jewels, 0, false, Item::JewelKey1, 1, 1, "key_normal"},
      {Jewels, 1, true, Item::JewelKey2, 10, 10, "key_elite"},
      {Jewels, 2, false, Item::JewelKey3, 10, 10, "key_legend"},
      {Jewels, 2, true, Item::Dia, 3000, 10, "Ruby"},
      {Runes, 0, true, Item::DragonTear, 1000, 10, "dragon_tear"},
      {Runes, 1, false, Item::DragonTear, 200, 1, "dragon_tear"},
      {Runes, 2, false, Item::DragonTear, 3000, 10, "dragon_tear"},
      {Runes, 2, true, Item::Dia, 3000, 10, "ruby"},
  };
  for (const Case& each : cases) {
    SCOPED_TRACE(&each - cases);
    const std::map<int, int>& owned = each.category == Jewels ? user.JewelDict : user.DragonSwordRuneDict;
    const std::vector<int>& otherCounters = each.category == Jewels ? user.RuneCreateCount : user.JewelBoxOpenCount;
    const auto before = std::tuple(Sum(owned), user.JewelBoxOpenCount, user.RuneCreateCount);
    const std::vector<int> otherBefore = otherCounters;
    BoxStore& tab = Open(each.category);
    BoxStoreItem& cell = *tab.GachaItems.at(each.box);
    Button& button = each.second ? *cell.TenBtn : *cell.OneBtn;
    const Object& dot = each.second ? *cell.TenButtonDot : *cell.OneButtonDot;

    if (each.price > 1) root->AddRewardByID(each.currency, each.price - 1);
    EXPECT_FALSE(dot.IsShown());
    button.Press();
    EXPECT_TRUE(TakeItemInfo());
    EXPECT_EQ(std::tuple(Sum(owned), user.JewelBoxOpenCount, user.RuneCreateCount), before);

    root->AddRewardByID(each.currency, 1);
    EXPECT_EQ(dot.IsShown(), each.currency != Item::Dia);
    button.Press();
    EXPECT_EQ(user.GetAsset(each.currency), 0);
    EXPECT_EQ(Sum(owned) - std::get<0>(before), each.count);
    EXPECT_EQ(otherCounters, otherBefore);
    EXPECT_EQ(tab.ResultWindow->EventProperties()["used_resource"].AsText(), each.label);
    EXPECT_EQ(tab.ResultWindow->ItemList().at(0)->NameText->object->IsShown(), each.count == 1);
    tab.ResultWindow->ExitBtn->Press();
  }
}

TEST_F(BoxesTest, NoRunOfBadLuckIsLongerThanPromised) {
  struct Promise {
    int box, grade, within;
  };
  for (const BoxKind* kind : {&BoxKind::Jewels(), &BoxKind::Runes()})
    for (const auto [box, grade, within] : {Promise{0, 2, 10}, {1, 4, 10}, {2, 4, 10}}) {
      int run = 0, longest = 0;
      for (const BoxRow& row : kind->Open(box, 3000))
        longest = std::max(longest, run = row.Grade >= grade ? 0 : run + 1);
      EXPECT_EQ(longest, within - 1) << box;
    }

  user.JewelBoxOpenCount = {0, 0, 0, 59};
  EXPECT_GE(BoxKind::Jewels().Open(2, 1).at(0).Grade, 5);
  user.JewelBoxOpenCount = {0, 0, 9, 59};
  EXPECT_GE(BoxKind::Jewels().Open(2, 1).at(0).Grade, 4);
  EXPECT_EQ(user.JewelBoxOpenCount, (std::vector{0, 0, 0, 0}));
}

TEST_F(BoxesTest, TheWindowHoldsDuringTheRevealAndRepeatsWhileKeysLast) {
  user.JewelKey3 = 39;
  BoxStore& tab = Open(StorePopup::Jewels);
  BoxGacha& window = *tab.ResultWindow;
  tab.GachaItems[2]->OneBtn->Press();
  window.BuyCompletelyToggle->Press();
  PressBack();
  Tap(window.CloseText->Get<Label>());
  EXPECT_TRUE(window.object->IsShownInTree());
  EXPECT_FALSE(window.TenButton1->object->IsShown());
  Wait(8);
  EXPECT_EQ(Sum(user.JewelDict), 30);
  EXPECT_EQ(window.TenButtonPrice->Text(), "<color=#FF0000>9</color> / 10");
  EXPECT_EQ(tab.GachaItems[2]->OneBtnPrice->Text(), "<color=#FF0000>9</color> / 10");
  EXPECT_TRUE(window.ExitBtn->Interactable && window.CloseText->IsShown());

  window.TenButton1->Press();
  EXPECT_FALSE(window.object->IsShown());
  EXPECT_TRUE(TakeItemInfo());
}

TEST_F(BoxesTest, WhoTapsTheResultAwayPaysTheRubiesOnce) {
  BoxStore& tab = Open(StorePopup::Jewels);
  for (const float look : {0.5f, 2.0f}) {
    SCOPED_TRACE(look);
    user.Dia = 9000;
    for (int taps = 0; taps < 8; ++taps) {
      Tap(tab.GachaItems[2]->TenBtn);
      Wait(taps == 0 ? look : 0.5f);
    }
    EXPECT_EQ(user.Dia, 6000);
    Wait(0.5f);
  }
}

TEST_F(BoxesTest, StopEndsTheRepeatAndARunePackCountsOnceForQuests) {
  user.DragonTear = 2500;
  const auto quests = root->GameData->TableDataDic<QuestData>();
  hud->Quest->InitQuest(std::ranges::find(quests, QuestType::GachaRune, &QuestData::QuestType)->ID);
  BoxStore& tab = Open(StorePopup::Runes);
  BoxGacha& window = *tab.ResultWindow;
  tab.GachaItems[0]->TenBtn->Press();
  window.BuyCompletelyToggle->Press();
  ASSERT_TRUE(WaitFor([&] { return window.DisableBuyCompleteBtn->object->IsShown(); }));
  window.DisableBuyCompleteBtn->Press();
  Wait(2);
  EXPECT_EQ(user.DragonTear, 1500);
  EXPECT_EQ(user.QuestProgress, 1);
  EXPECT_TRUE(window.ExitBtn->Interactable);

  user.DragonTear = 999;
  window.OneButton2->Press();
  EXPECT_TRUE(TakeItemInfo() && window.object->IsShown());
}

TEST_F(BoxesTest, TwoAdvertisementsADayOpenABox) {
  user.ADFree = 1;
  BoxStore& tab = Open(StorePopup::Jewels);
  BoxStoreItem& cell = *tab.GachaItems[1];
  for (const char* left : {"1/2", "0/2", "0/2"}) {
    cell.AdBtn->Press();
    Wait(1.5f);
    EXPECT_EQ(cell.AdBtnText->Text(), left);
    tab.ResultWindow->ExitBtn->Press();
  }
  EXPECT_EQ(Toast(), Localized(90909));
  EXPECT_EQ(Sum(user.JewelDict), 2);
  EXPECT_EQ(std::tuple(user.JewelAd1, user.JewelAd2, user.RuneAd2), std::tuple(2, 0, 2));
}

TEST_F(BoxesTest, TheDailyGiftIsGivenOnceInEachTab) {
  Open(StorePopup::Jewels).FreeItem->GetBtn->Press();
  EXPECT_FALSE(Open(StorePopup::Jewels).FreeItem->object->IsShown());
  EXPECT_TRUE(Open(StorePopup::Runes).FreeItem->object->IsShown());
  Open(StorePopup::Runes).FreeItem->GetBtn->Press();
  EXPECT_EQ(std::tuple(user.JewelKey1, user.DragonTear, user.JewelFree, user.RuneFree), std::tuple(1, 20, 1, 1));
}

TEST_F(BoxesTest, TheJewelTutorialGivesTheFirstJewelAndLeadsToSocketingIt) {
  user.JewelKey1 = 1;
  user.EquipmentSlotDatas.at(0).LV = 30;
  content.ActivateHero();
  content.HeroPopup->CategoryBtns.back()->Press();
  EquipmentFrame& equipment = *content.HeroPopup->EquipmentFrame;
  equipment.ActivateSlotInfo(equipment.EquipmentSlots.at(0), 0);
  SlotInfoPopup& slot = *equipment.SlotInfoPopup;
  JewelStore& tab = *content.StorePopup->Category.at(StorePopup::Jewels)->Get<JewelStore>();
  root->IsOnTutorial = tab.IsOnJewelTutorial = true;
  slot.GetSocketBtn->Press();
  Wait(0.2f);
  FollowGuide({tab.GachaItems[0]->OneBtn});
  EXPECT_EQ(user.JewelDict, (std::map<int, int>{{0, 1}}));
  Wait(1.5f);
  Tap(tab.ResultWindow->CloseText->Get<Label>());
  FollowGuide({content.StorePopup->CloseBtn, slot.SocketInventoryBtn, slot.SocketInventory->EquipAllBtn});
  EXPECT_EQ(Sum(user.JewelDict), 0);
  EXPECT_FALSE(root->IsOnTutorial || TouchLock::IsOn());
}

TEST_F(BoxesTest, TheRuneTutorialGivesTheFirstRuneAndLeadsToEquippingIt) {
  user.DragonTear = 100;
  content.ActivateDragon(DragonPopup::RuneTab);
  root->IsOnTutorial = true;
  BoxStore& tab = Open(StorePopup::Runes);
  content.StorePopup->BackButtonAction = [this] { content.object->Show(); };
  Wait(0.2f);
  FollowGuide({tab.GachaItems[0]->OneBtn});
  EXPECT_EQ(user.DragonSwordRuneDict, (std::map<int, int>{{0, 1}}));
  EXPECT_EQ(user.RuneCreateCount, (std::vector{0, 0, 0, 0}));
  Wait(1.5f);
  Tap(tab.ResultWindow->CloseText->Get<Label>());
  FollowGuide({content.StorePopup->CloseBtn, content.DragonPopup->DragonSwordRuneFrame->EquipAllBtn});
  EXPECT_FALSE(root->IsOnTutorial);
}

}  // namespace

}  // namespace kestrune
