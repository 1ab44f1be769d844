#include <gtest/gtest.h>

#include "engine/device/ScriptedSignIn.h"
#include "engine/net/CurlTransport.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "game/app/Root.h"
#include "game/arena/PVPRankItem.h"
#include "game/battle/stage/Outcomes.h"
#include "game/gacha/SummonPopup.h"
#include "game/guild/GuildMap.h"
#include "game/guild/GuildOfficePopup.h"
#include "game/guild/Membership.h"
#include "game/guild/office/GuildCreate.h"
#include "game/guild/office/GuildList.h"
#include "game/hud/HUD.h"
#include "game/net/HttpRequest.h"
#include "game/net/requests/MailInfo.h"
#include "game/net/requests/Ranking.h"
#include "game/social/account/PlatformSelectWindow.h"
#include "game/social/mail/MailPopup.h"
#include "game/state/SaveManager.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"
#include "harness/ArenaPlay.h"
#include "harness/GuildPlay.h"
#include "harness/Onlooker.h"
#include "harness/RunningGame.h"
#include "harness/monkey/Phone.h"

// The game dies at each request of a deed, before it is sent or after its answer is lost. The next start must find the
// deed done or not begun.

namespace kestrune {
namespace {

// Serves so many requests. The answer of the last one may be lost.
class MortalTransport : public HttpTransport {
 public:
  MortalTransport(int requests, bool losesAnswer) : left(requests), losesAnswer(losesAnswer) {}

  std::shared_ptr<const HttpReply> Send(HttpCall call) override {
    const auto reply = std::make_shared<HttpReply>();
    calls.push_back({std::move(call), reply});
    return reply;
  }
  HttpReply SendAndWait(HttpCall) override { return HttpReply::MakeFailed("the game is dead"); }
  void Pump() override {
    for (auto& [call, waiting] : std::exchange(calls, {})) {
      const std::shared_ptr<HttpReply> reply = waiting.lock();
      if (!reply) continue;
      const bool isDeed = !call.address.ends_with("/user/ping") && !call.address.ends_with("/user/update/gamelog");
      isOver |= isDeed && left == 0;
      if (isOver) return;
      const HttpReply answer = network.SendAndWait(std::move(call));
      isOver = isDeed && --left == 0 && losesAnswer;
      if (isOver) return;
      *reply = answer;
    }
  }
  bool isOver = false;

 private:
  CurlTransport network;
  std::vector<std::pair<HttpCall, std::weak_ptr<HttpReply>>> calls;
  int left;
  const bool losesAnswer;
};

struct Deed {
  std::string name;
  // `prepare` leads to where the result can be counted, at the next start too.
  std::function<void()> prepare, act;
  std::function<std::string()> count;
  // What precedes the deed.
  std::function<void()> begin = [] {};
};

void PrintTo(const Deed& deed, std::ostream* out) {
  *out << deed.name;
}

class KillTest : public testing::TestWithParam<Deed> {
 protected:
  struct Outcome {
    std::string before, after, reloaded;
    bool hasDied = false;
  };

  static void Start(Phone& phone) {
    phone.Start(0, 1);
    for (int frame = 0; frame < 3000 && phone.IsRunning() && !BootedGame::IsIn("Stage"); ++frame) phone.Step();
    if (!phone.IsRunning() || !BootedGame::IsIn("Stage")) throw std::runtime_error("the game does not start");
    Root::Instance()->HUD->ContentUI->CloseAllContent();
  }
  static void Settle(Phone& phone) {
    do phone.Wait(0.2f);
    while (phone.IsRunning() && Root::Instance()->HttpRequest->IsBusy());
  }

  static Outcome Try(int requests, bool losesAnswer) {
    const Deed& deed = GetParam();
    Phone phone(RunningGame::StartTime);
    BootedGame::AcceptTerms();
    BootedGame::SaveAccount("ready-month");
    Start(phone);
    deed.prepare();
    Settle(phone);
    Outcome outcome;
    outcome.before = deed.count();
    deed.begin();
    Settle(phone);
    HttpRequest& http = *Root::Instance()->HttpRequest;
    Root::Instance()->SaveManger->Save(true);

    auto transport = std::make_unique<MortalTransport>(requests, losesAnswer);
    const MortalTransport& life = *transport;
    const auto former = std::exchange(http.Transport, std::move(transport));
    deed.act();
    for (int frame = 0; frame < 90 && !life.isOver; ++frame) phone.Step();
    outcome.hasDied = life.isOver;
    outcome.after = deed.count();
    phone.Kill();

    Start(phone);
    deed.prepare();
    Settle(phone);
    outcome.reloaded = deed.count();
    return outcome;
  }
};

TEST_P(KillTest, LeavesADeedDoneOrNotBegun) {
  constexpr int All = 1000;
  const Outcome whole = Try(All, false);
  ASSERT_NE(whole.before, whole.after);
  ASSERT_EQ(whole.after, whole.reloaded);
  for (int requests = 0;; ++requests)
    for (const bool losesAnswer : {false, true}) {
      if (requests == 0 && losesAnswer) continue;
      const Outcome outcome = Try(requests, losesAnswer);
      EXPECT_TRUE(outcome.reloaded == whole.before || outcome.reloaded == whole.after)
          << outcome.reloaded << " after " << requests << " requests" << (losesAnswer ? ", the last unanswered" : "");
      if (!outcome.hasDied) return;
    }
}

UserData& User() {
  return *Root::Instance()->UserData;
}

const Deed deeds[] = {
    {"MailClaim", [] { Root::Instance()->HUD->ActivateMailPopup(); },
     [] { Root::Instance()->HUD->MailPopup->GetAllMailReward(); },
     [] { return fmt::format("{} rubies, {} mails", User().Dia, Root::Instance()->Mail->MailDatas.size()); }},
    {"Summon", [] { Root::Instance()->HUD->ContentUI->object->Show(), ContentUI::Instance().ActivateSummonPopup(); },
     [] { ContentUI::Instance().SummonPopup->SummonButtons.at(0)->Press(); },
     [] {
       const UserData& user = User();
       int cards = 0;
       for (const auto& [id, card] : user.HeroSkillDic) cards += card.Exp;
       for (const auto& [id, card] : user.CoworkerDic) cards += card.Exp;
       return fmt::format("{} and {} tickets, {} cards", user.SkillTicket, user.CoworkerTicket, cards);
     }},
    {"Link", [] { SignIn::Use<ScriptedSignIn>(); },
     [] {
       Root::Instance()->HUD->ActivatePlatformSelect();
       Root::Instance()->HUD->PlatformSelectWindow->AppleLoginBtn->Press();
     },
     [] {
       return fmt::format("{} rubies, {}", User().Dia, User().GetAccountInfo(UserData::AccountInfoType::LoginType));
     }},
    {"Founding",
     [] {
       Root::Instance()->LoadVillage(true);
       BootedGame::RunUntil([] { return BootedGame::IsIn("Village"); });
       GuildPlay::Map().GuildOfficeBtn->Press();
     },
     [] {
       const GuildOfficePopup& office = GuildOfficePopup::Instance();
       office.GuildList->CreateButton->Press();
       office.GuildCreate->GuildName->SetTyped("Geese");
       office.GuildCreate->CreateBtn->Press();
       Onlooker::Press("OKBtn");
     },
     [] { return fmt::format("{} rubies, {}", User().Dia, Membership::HasGuild() ? "a member" : "alone"); }},
    {"ArenaFight", ArenaPlay::OpenLobby, Outcomes::ArenaTimeOut,
     [] {
       const UserData& user = User();
       return fmt::format("{} points, {} coins, {} records", ArenaRanks().myData->Score, user.PVPCoin,
                          user.PVPRecords.size());
     },
     ArenaPlay::StartFight},
};
INSTANTIATE_TEST_SUITE_P(Deeds, KillTest, testing::ValuesIn(deeds), [](const auto& info) { return info.param.name; });

}  // namespace
}  // namespace kestrune
