#include <fmt/format.h>

#include "game/net/requests/GuildData.h"
#include "server/GameServer.h"
#include "server/TestControl.h"
#include "tests/game/net/OnlineTest.h"

namespace kestrune {
namespace {

using testing::SizeIs;

class LocalServerTest : public OnlineTest {
 protected:
  LocalServerTest() {
    root->RemoteData->LogOn = true;
    http->URL = http->LIVE_URL = server.Address();
    Login("ann");
  }
  void Login(const std::string& player) {
    bool done = false;
    http->Login(player, "guest", "", [&](bool ok, int) { done = ok; }, 1);
    EXPECT_TRUE(WaitFor([&] { return done; }));
    root->TimeManager->timeInit = true;
    Taken();
  }
  // Runs until the call has answered.
  template <class Call>
  void Await(Call&& call) {
    bool done = false;
    call(done);
    EXPECT_TRUE(WaitFor([&] { return done; })) << trace;
  }

  GameServer server{{}};
};

TEST_F(LocalServerTest, BringsTheAccountWithTheLogin) {
  Login("ready-month");
  EXPECT_EQ(root->UserInfo->Nickname, "Veteran");
  EXPECT_EQ(root->UserData->GetAccountInfo(UserData::AccountInfoType::PlayerID), "ready-month");
  ASSERT_THAT(root->Mail->MailDatas, SizeIs(1));
  EXPECT_EQ(root->Mail->MailDatas.front().Reward.front().at("value"), 300);
  EXPECT_GT(root->TimeManager->AccessTokenExpireTime, root->TimeManager->NowTime + 600);

  const std::string first = http->accessToken;
  Await([&](bool& done) { http->RefreshToken([&](bool ok) { done = ok; }); });
  EXPECT_NE(http->accessToken, first);
  Await([&](bool& done) {
    http->PingCheck([&](bool ok, std::int64_t time) { done = ok && time >= root->TimeManager->NowTime; });
  });
  EXPECT_EQ(root->TimeManager->PingDelay, 30);
}

TEST_F(LocalServerTest, ClaimsARewardOnceThoughTheReplyIsLost) {
  const int mail = root->Mail->MailDatas.front().ID;
  server.Control().Add({.path = "/mails/get_reward", .cut = Fault::Cut::Reply});
  server.Control().Add({.path = "/mails/get_reward", .unreadable = true});
  std::vector<int> claimed;
  const auto claim = [&](bool& done) {
    http->AcquireMailRewards(
        [&](const Json&, const std::vector<int>& ids) {
          claimed = ids;
          done = true;
        },
        {mail});
  };
  Await(claim);
  EXPECT_EQ(claimed, std::vector{mail});
  Await(claim);
  EXPECT_THAT(claimed, SizeIs(0));
}

TEST_F(LocalServerTest, RunsThroughAGuildsLife) {
  const auto& own = root->GuildInfo->MyGuildData;
  Await([&](bool& done) {
    http->CreateGuild("Night RE7Shift", 2, 3, [&](bool ok, int, Held<GuildData> guild) {
      done = ok;
      root->GuildInfo->MyGuildData = guild;
    });
  });
  EXPECT_EQ(own->Name, "Night RE7Shift");
  const int id = own->id;
  Await([&](bool& done) {
    http->LoadMyGuildInfo(id, [&](int result, Held<GuildData> guild) {
      done = result == 0 && guild->Name == "Night Shift" && guild->Flag == 2;
    });
  });
  Await([&](bool& done) { http->UpdateGuildExp(id, 120, [&](bool ok, int exp) { done = ok && exp == 120; }); });
  Await([&](bool& done) { http->UpdateGuildBossDamage(1500, id, [&](bool ok) { done = ok; }); });
  Await([&](bool& done) {
    http->GetGuildBossRankers(id, false, [&](const Json& rankers, bool ok) {
      done = ok && rankers.Items().at(0)["boss_damage_amount"].AsNumber<double>() == 1500;
    });
  });
  Await([&](bool& done) {
    http->JoinGuild(id, [&](bool, int result, int guild) { done = result == -201 && guild == -1; });
  });
  Await([&](bool& done) { http->LeaveGuild(id, [&](int result) { done = result == 0; }); });
  Await([&](bool& done) { http->LoadMyGuildInfo(id, [&](int result, auto) { done = result == -202; }); });
}

}  // namespace
}  // namespace kestrune
