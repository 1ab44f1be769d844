#include <fcntl.h>
#include <fmt/format.h>
#include <gtest/gtest.h>
#include <unistd.h>

#include <cstdlib>

#include "engine/base/Files.h"
#include "engine/device/Device.h"
#include "engine/device/ScriptedAds.h"
#include "engine/device/ScriptedSignIn.h"
#include "engine/device/ScriptedStore.h"
#include "engine/draw/Window.h"

namespace kestrune {

namespace {
using Outcome = Script::Outcome;
using Texts = std::vector<std::string>;
}  // namespace

TEST(Services, AnswerAsScriptedAndNeverInsideTheCall) {
  ScriptedSignIn& service = SignIn::Use<ScriptedSignIn>();
  service.PlayerId = "7";
  const auto good = SignIn::Get().Start(SignIn::Provider::Google);
  EXPECT_FALSE(good.IsDone());
  Tasks::Pump();
  EXPECT_EQ(good.Result().id, "google7");

  service.NextOutcome = Outcome::Cancel;
  service.IsLate = true;
  const auto late = SignIn::Get().Start(SignIn::Provider::Apple);
  Tasks::Pump();
  EXPECT_FALSE(late.IsDone());
  service.SendLateAnswers();
  Tasks::Pump();
  EXPECT_TRUE(late.HasFailed());
  EXPECT_EQ(late.ErrorText(), "cancelled");
}

TEST(Services, StoreKeepsAPurchasePendingUntilItIsConfirmed) {
  ScriptedStore& service = Store::Use<ScriptedStore>();
  Texts notes;
  service.OnPaid = [&](const StorePurchase& purchase) { notes.push_back("paid " + purchase.record); };
  service.OnPurchase = [&](const StorePurchase& purchase) { notes.push_back("bought " + purchase.product); };
  service.OnFailure = [&](const std::string& product, const std::string& reason) {
    notes.push_back(product + ' ' + reason);
  };
  const auto products = service.Start({{.id = "gems", .price = *Decimal::Parse("1.99")}});
  service.Buy("gems", "token");
  service.NextOutcome = Outcome::Cancel;
  service.Buy("gold", "token");
  Tasks::Pump();
  EXPECT_EQ(products.Result().at(0).priceText, "$1.99");
  EXPECT_EQ(notes, (Texts{"paid token", "bought gems", "gold cancelled"}));

  notes.clear();
  service.Restore();
  Tasks::Pump();
  service.Confirm(StorePurchase(service.Pending.at(0)));
  service.Restore();
  Tasks::Pump();
  EXPECT_EQ(notes, Texts{"bought gems"});

  service.Buy("gems", "");
  Store::Use<ScriptedStore>();
  Tasks::Pump();
}

TEST(Services, AdvertisementsAreShownOnceAndMayEndWithoutAReward) {
  ScriptedAds& service = RewardedAds::Use<ScriptedAds>();
  const std::pair<Outcome, Texts> cases[] = {
      {Outcome::Success, {"reward", "closed"}}, {Outcome::Cancel, {"closed"}}, {Outcome::Failure, {"failed"}}};
  for (const auto& [outcome, expected] : cases) {
    Texts notes;
    service.NextOutcome = Outcome::Success;
    const auto load = service.Load("unit");
    Tasks::Pump();
    const std::shared_ptr<RewardedAd> ad = load.Result();
    ad->OnClosed = [&] { notes.push_back("closed"); };
    ad->OnFailedToShow = [&](const std::string& error) { notes.push_back(error); };
    EXPECT_TRUE(ad->CanShow());
    service.NextOutcome = outcome;
    ad->Show([&] { notes.push_back("reward"); });
    EXPECT_FALSE(ad->CanShow());
    EXPECT_TRUE(notes.empty());
    Tasks::Pump();
    EXPECT_EQ(notes, expected);
  }
}

TEST(Device, TellsSensibleFacts) {
  EXPECT_EQ(Device::Id().size(), 32u);
  EXPECT_GE(Device::Language().size(), 2u);
  for (const std::string& text : {Device::Name(), Device::Model(), Device::System()}) EXPECT_FALSE(text.empty());
  EXPECT_GE(Device::Battery(), 0);
  EXPECT_LE(Device::Battery(), 1);
}

TEST(Device, OpensAddressesInABrowserThatHoldsNoneOfItsFiles) {
  const auto window = Window::Open("Test");
  const Files::Path folder = Files::DataFolder(), browser = folder / "xdg-open", said = folder / "said";
  const int lock = fcntl(STDIN_FILENO, F_DUPFD, 100);
  Files::Write(browser, fmt::format("#!/bin/sh\ncd '{}'\necho $1 $(ls /proc/$$/fd | grep {}) >new\nmv new said\n",
                                    folder.string(), lock));
  std::filesystem::permissions(browser, std::filesystem::perms::owner_all);
  const std::string path = getenv("PATH");
  setenv("PATH", (folder.string() + ':' + path).c_str(), true);
  for (const std::string address : {"https://page.example/?a=1&b", "http://page.example", "market://details"}) {
    EXPECT_TRUE(Device::OpenAddress(address));
    for (int waited = 0; waited < 10000 && !Files::Exists(said); ++waited) usleep(1000);
    EXPECT_EQ(Files::Read(said), address + '\n');
    Files::Delete(said);
  }
  EXPECT_FALSE(Device::OpenAddress("file:///etc/passwd"));
  setenv("PATH", path.c_str(), true);
  close(lock);
}

}  // namespace kestrune
