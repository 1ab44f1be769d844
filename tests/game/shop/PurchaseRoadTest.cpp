#include <gtest/gtest.h>

#include "engine/device/LocalAds.h"
#include "engine/device/LocalStore.h"
#include "engine/device/ScriptedStore.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "game/app/Root.h"
#include "game/data/Deployment.h"
#include "game/data/GameData.h"
#include "game/data/records/IAPData.h"
#include "game/hud/HUD.h"
#include "game/net/HttpRequest.h"
#include "game/net/requests/MailInfo.h"
#include "game/shop/InAppPurchase.h"
#include "game/social/mail/MailPopup.h"
#include "game/social/mail/OneMailInfo.h"
#include "game/state/SaveManager.h"
#include "game/state/UserData.h"
#include "game/ui/Messages.h"
#include "harness/BootedGame.h"
#include "harness/Onlooker.h"
#include "harness/RunningGame.h"
#include "server/TestControl.h"

namespace kestrune {

namespace {

constexpr int Product = 3, Rubies = 6000;

// The last that happens to a purchase before the game is killed.
enum class Step { RecordAsked, SheetShown, Paid, ServerTold, Counted, Saved, Confirmed };

// Ignores the confirmation, as if the game had been killed before it.
class DeafStore : public LocalStore {
 public:
  using LocalStore::LocalStore;
  void Confirm(const StorePurchase&) override { WasConfirmed = true; }
  bool WasConfirmed = false;
};

class PurchaseRoadTest : public testing::Test {
 protected:
  PurchaseRoadTest() {
    BootedGame::AcceptTerms();
    BootedGame::SaveAccount("ready-hour");
  }
  ~PurchaseRoadTest() override { Store::Use<ScriptedStore>(); }

  static void Until(const std::function<bool()>& condition) {
    if (!BootedGame::RunUntil(condition, 120)) throw std::runtime_error("the game stands still");
  }
  static void Settle() {
    Until([] { return !Root::Instance()->HttpRequest->IsBusy(); });
  }
  // Nothing of the run before is saved or answered.
  void Restart() {
    world.reset();
    Tasks::WaitForWorkers();
    store = &Store::Use<LocalStore>(Deployment::Get("STORE_NOTICE_URL"));
    world.emplace();
    BootedGame::Start();
    Until([this] { return BootedGame::IsIn("Stage") && store->Pending().empty(); });
    Root::Instance()->HUD->ActivateMailPopup();
    Settle();
  }
  static std::vector<MailData> Purchases() {
    std::vector<MailData> mails = Root::Instance()->Mail->MailDatas;
    std::erase_if(mails, [](const MailData& mail) { return mail.PurchaseID == 0; });
    return mails;
  }
  // Puts another store under the running game.
  template <class Other>
  Other& Swap(std::string address) {
    const auto onPurchase = store->OnPurchase;
    Other& other = Store::Use<Other>(std::move(address));
    other.OnPurchase = onPurchase;
    other.Start({{.id = "pack_3"}});
    return other;
  }
  void BuyUpTo(Step last) {
    const Root& root = *Root::Instance();
    const int count = InAppPurchase::BoughtCount(Product);
    if (last == Step::Paid) Swap<LocalStore>("http://127.0.0.1:1/");
    const DeafStore* deaf = last == Step::Saved ? &Swap<DeafStore>(Deployment::Get("STORE_NOTICE_URL")) : nullptr;
    root.InApp->Order(*root.GameData->GetTableDataByID<IAPData>(Product), {});
    if (last == Step::RecordAsked) return;
    Until([] { return Onlooker::Reads("Test purchase, nothing is charged"); });
    if (last == Step::SheetShown) return;
    Onlooker::Press("Pay");
    if (last <= Step::ServerTold) return;
    Until([count] { return InAppPurchase::BoughtCount(Product) > count; });
    if (deaf) Until([deaf] { return deaf->WasConfirmed; });
    if (last == Step::Confirmed) Until([this] { return store->Pending().empty(); });
  }

  BootedGame game;
  std::optional<World> world;
  LocalStore* store = nullptr;
};

TEST_F(PurchaseRoadTest, KilledAtAnyStepThePlayerGetsTheMailOnceOrHasNotPaid) {
  Restart();
  int paid = 0;
  for (int step = 0; step <= int(Step::Confirmed); ++step) {
    BuyUpTo(Step(step));
    paid += Step(step) >= Step::Paid;
    Restart();
    EXPECT_EQ(std::ssize(Purchases()), paid) << "step " << step;
    EXPECT_EQ(InAppPurchase::BoughtCount(Product), paid) << "step " << step;
  }

  const std::int64_t before = Root::Instance()->UserData->Dia;
  MailPopup& mailbox = *Root::Instance()->HUD->MailPopup;
  mailbox.ActivateOneMailInfo(Purchases().at(0));
  mailbox.OneMailInfo->GetMailBtn->Press();
  Settle();
  Restart();
  EXPECT_EQ(Root::Instance()->UserData->Dia, before + Rubies);
  EXPECT_EQ(std::ssize(Purchases()), paid - 1);
}

TEST_F(PurchaseRoadTest, AClaimThatIsNotSavedPaysOnceInALaterRun) {
  Restart();
  const std::pair<const char*, const char*> lostPaths[] = {
      {"/user/update_assets", "/user/update/savedata"}, {"/user/update/savedata", ""}, {"/user/update_assets", ""}};
  for (const auto& [first, second] : lostPaths) {
    BuyUpTo(Step::Confirmed);
    Restart();
    const std::int64_t before = Root::Instance()->UserData->Dia;
    for (const std::string path : {first, second})
      if (!path.empty()) game.Server.Control().Add({.path = path, .times = 5, .httpStatus = 503});
    Root::Instance()->HUD->MailPopup->Claim(Purchases());
    Settle();
    ASSERT_EQ(Root::Instance()->UserData->Dia, before + Rubies);
    for (int run = 0; run < 2; ++run) {
      Restart();
      EXPECT_EQ(Root::Instance()->UserData->Dia, before + Rubies) << first << ", run " << run;
      EXPECT_TRUE(Purchases().empty());
    }
  }
}

TEST_F(PurchaseRoadTest, AClaimWithoutAnAnswerPaysOnceInALaterRun) {
  Restart();
  for (const bool reachesServer : {true, false}) {
    BuyUpTo(Step::Confirmed);
    Restart();
    const std::int64_t before = Root::Instance()->UserData->Dia;
    game.Server.Control().Add(
        {.path = "/mails/get_reward", .times = 5, .httpStatus = reachesServer ? 0 : 503, .unreadable = reachesServer});
    Root::Instance()->HUD->MailPopup->Claim(Purchases());
    // Opening the mailbox again meanwhile sends nothing more.
    Root::Instance()->HUD->MailPopup->Initialize();
    // The sixth send, which the server would answer, follows after 15 seconds.
    RunningGame::Run(12);
    ASSERT_EQ(Root::Instance()->UserData->Dia, before);
    Root::Instance()->SaveManger->Save(true);

    game.Server.Control().SetClockOffset(reachesServer ? 3600 : 7200);
    for (int run = 0; run < 2; ++run) {
      Restart();
      EXPECT_EQ(Root::Instance()->UserData->Dia, before + Rubies) << "run " << run;
      EXPECT_TRUE(Purchases().empty());
    }
  }
}

TEST(ShopStandIns, NobodyPaysAgainForWhatIsOnItsWay) {
  World world;
  RunningGame::Start();
  LocalStore store("http://127.0.0.1:1/");
  store.Start({{.id = "pack"}});
  store.Buy("pack", "first");
  EXPECT_TRUE(Onlooker::Press("Pay"));
  store.Buy("pack", "second");
  EXPECT_FALSE(Onlooker::Press("Pay"));
  EXPECT_EQ(store.Pending().size(), 1u);
}

TEST(ShopStandIns, TheAdCardRewardsOnlyWhoWaits) {
  World world;
  RunningGame::Start();
  LocalAds ads;
  for (const bool waits : {false, true}) {
    std::string trace;
    const auto ad = ads.Load("unit");
    Tasks::Pump();
    ad.Result()->OnClosed = [&trace] { trace += "closed"; };
    ad.Result()->Show([&trace] { trace += "reward "; });
    RunningGame::Run(waits ? 3.2f : 2);
    EXPECT_EQ(Onlooker::Press("CloseAd"), !waits);
    RunningGame::Run(2);
    EXPECT_EQ(trace, waits ? "reward closed" : "closed");
  }
}

}  // namespace

}  // namespace kestrune
