#include "engine/device/ScriptedStore.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/data/records/IAPData.h"
#include "game/rules/OnScreen.h"
#include "game/shop/ADPopup.h"
#include "game/shop/InAppPurchase.h"
#include "game/ui/ContentUI.h"
#include "game/ui/MessageWindow.h"
#include "game/ui/Messages.h"
#include "game/ui/TwoButtonPopup.h"
#include "game/ui/UIPopupWindow.h"
#include "tests/game/net/LocalServerTest.h"

namespace kestrune {

namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::Pair;

class InAppPurchaseTest : public LocalServerTest {
 protected:
  InAppPurchaseTest() { root->HUD->InitialPopupLoad = true; }
  ~InAppPurchaseTest() override { Store::Use<ScriptedStore>(); }

  void StartStore() {
    shop.InitializePurchasing();
    Run();
  }
  // Until server and store have nothing more to say.
  void Run() {
    for (int i = 0; i < 3; ++i) {
      Step();
      Settle();
    }
  }
  void Buy(int id) {
    shop.BuyProductID(*root->GameData->GetTableDataByID<IAPData>(id), [this, id] { done.push_back(id); });
    Run();
  }
  void RunTotalSpendEvent() { root->RemoteData->CurrentTotalSpendEvent = {0, "202501010000", "203001010000"}; }
  bool IsVeiled() { return root->HUD->Loading->object->IsShown(); }

  ScriptedStore& store = Store::Use<ScriptedStore>();
  InAppPurchase& shop = *root->InApp;
  UserData& user = *root->UserData;
  std::vector<int> done;
};

TEST_F(InAppPurchaseTest, APurchaseIsCountedBeforeItsActionAndGrantsNothing) {
  StartStore();
  RunTotalSpendEvent();
  std::string record;
  store.OnPaid = [&](const StorePurchase& purchase) { record = purchase.record; };
  const std::int64_t rubies = user.Dia;
  int seen = 0;
  shop.BuyProductID(*root->GameData->GetTableDataByID<IAPData>(15), [&] { seen = user.DailyPackBuyCount.at(6); });
  EXPECT_TRUE(IsVeiled());
  Run();
  EXPECT_EQ(seen, 1);
  EXPECT_EQ(user.Dia, rubies);
  EXPECT_NE(record, "");
  EXPECT_EQ(root->HUD->UIPopupWindow->TwoButtonPop->Message->Text(), Localized(100152) + "\n" + Localized(100951));
  EXPECT_FALSE(IsVeiled());
  Buy(15);
  EXPECT_THAT(user.IAPBuyCountDic, ElementsAre(Pair(15, 2)));
  EXPECT_EQ(user.TotalSpendPrice.ToText(), "3.98");
  EXPECT_THAT(store.Pending, IsEmpty());
}

TEST_F(InAppPurchaseTest, FirstBuyOffersEndByTheRowThatWasBought) {
  const struct {
    int id;
    std::string character, slot;
  } cases[] = {{53, "0", "9"}, {54, "9", "9"}, {56, "9", "9"}, {57, "9", "0"}, {0, "9", "0"}};
  for (const auto& [id, character, slot] : cases) {
    user.Time_FirstBuyChar = user.Time_FirstBuySlot = "9";
    InAppPurchase::UpdateBoughtData(root->GameData->GetTableDataByID<IAPData>(id));
    EXPECT_EQ(user.Time_FirstBuyChar, character) << id;
    EXPECT_EQ(user.Time_FirstBuySlot, slot) << id;
  }
}

TEST_F(InAppPurchaseTest, NoFailureCountsOrLeavesTheVeilUp) {
  Buy(0);
  EXPECT_EQ(root->HUD->UIPopupWindow->OneButtonPop->Message->Text(), Localized(100150));
  EXPECT_EQ(shop.GetLocalPrice("pack_0"), InAppPurchase::UnlistedPrice);
  EXPECT_EQ(OnScreen::PriceOf("pack_0"), Decimal());
  StartStore();
  EXPECT_EQ(shop.GetLocalizePrice("pack_0"), "$0.99");
  const std::function<void()> failures[] = {
      [&] { store.NextOutcome = Script::Outcome::Cancel; },
      [&] { server.Control().Add({.path = "/shop/check_purchase", .times = 1, .result = -4}); },
      [&] { root->serverData = false; },
  };
  for (const auto& fail : failures) {
    store.NextOutcome = Script::Outcome::Success;
    fail();
    Buy(0);
    EXPECT_FALSE(IsVeiled());
  }
  EXPECT_THAT(done, IsEmpty());
  EXPECT_THAT(user.IAPBuyCountDic, IsEmpty());

  ShowLoading(true);
  store.OnFailure("retired", "pending");
  EXPECT_TRUE(IsVeiled()) << "another request's veil";
}

TEST_F(InAppPurchaseTest, APendingPurchaseIsCountedOnceAndConfirmedOnlyWhenSaved) {
  root->HUD->InitialPopupLoad = false;
  store.Pending = {{"a", "pack_45", ""}, {"b", "retired", ""}};
  shop.InitializePurchasing();
  Tasks::Pump();
  EXPECT_EQ(store.Pending.size(), 2u);
  EXPECT_TRUE(shop.IsAwaited(root->GameData->GetTableDataByID<IAPData>(45)->ItemList[0]));
  // The start has come so far that the event is known.
  RunTotalSpendEvent();
  shop.SettleRestored();
  shop.RestorePurchases();
  Run();
  EXPECT_THAT(store.Pending, IsEmpty());
  EXPECT_THAT(user.IAPBuyCountDic, ElementsAre(Pair(45, 1)));
  EXPECT_EQ(user.ConsumePackBuyCount.at(1), 1);
  EXPECT_EQ(user.TotalSpendPrice.ToText(), "9.99");
  EXPECT_TRUE(shop.PurchaseRestored);
  EXPECT_FALSE(root->HUD->UIPopupWindow->object->IsShown());
}

TEST_F(InAppPurchaseTest, AnotherProductNeitherTakesTheRowNorTheActionOfTheRunningPurchase) {
  StartStore();
  store.IsLate = true;
  Buy(1);
  Buy(2);
  store.OnPurchase({"old", "pack_3", ""});
  EXPECT_THAT(done, IsEmpty());
  store.SendLateAnswers();
  Run();
  EXPECT_THAT(done, ElementsAre(1));
  EXPECT_THAT(user.IAPBuyCountDic, ElementsAre(Pair(1, 1), Pair(3, 1)));
}

TEST_F(InAppPurchaseTest, AfterALoginElsewhereThePurchaseStaysPending) {
  StartStore();
  store.OnPaid = [this](const StorePurchase&) { http->OverLappedLogin = true; };
  Buy(0);
  EXPECT_EQ(store.Pending.size(), 1u);
  EXPECT_THAT(user.IAPBuyCountDic, IsEmpty());
}

TEST_F(InAppPurchaseTest, TheAdOfferPaysOnlyThroughItsAdButtonAndSellsThePassOnce) {
  StartStore();
  ContentUI& content = ContentUI::Instance();
  content.object->Show();
  int ads = 0;
  const auto offer = [&] {
    content.ActivateAd([&ads] { ++ads; });
    EXPECT_TRUE(WaitFor([&] { return IsOpen(content.ADPopup); }));
    return content.ADPopup;
  };
  offer()->OnBackButtonPressed();
  offer()->BuyBtn->Press();
  Run();
  EXPECT_FALSE(content.ADPopup);
  EXPECT_EQ(user.EPackBuyCount.at(0), 1);
  offer()->BuyBtn->Press();
  EXPECT_EQ(root->HUD->MessageWindow->Text->Text(), Localized(100559));
  EXPECT_EQ(ads, 0);
  content.ADPopup->AdBtn->Press();
  EXPECT_EQ(ads, 1);
  EXPECT_FALSE(content.ADPopup);
}

}  // namespace

}  // namespace kestrune
