#include "tests/game/net/LocalServerTest.h"

#include <fmt/format.h>

#include "game/data/records/GuildLevelData.h"
#include "game/data/records/IAPData.h"
#include "game/net/requests/GuildData.h"

namespace kestrune {
namespace {

using testing::SizeIs;

TEST_F(LocalServerTest, BringsTheAccountWithTheLogin) {
  Login("ready-month");
  EXPECT_EQ(root->UserInfo->Nickname, "Veteran");
  EXPECT_EQ(root->UserData->GetAccountInfo(UserData::AccountInfoType::PlayerID), "ready-month");
  ASSERT_THAT(root->Mail->MailDatas, SizeIs(1));
  EXPECT_EQ(root->Mail->MailDatas.front().Reward.front().at("value"), 150) << "places 11 to 50 of the top league";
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

TEST_F(LocalServerTest, FoundsAGuildPlaysForItAndLeavesIt) {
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

TEST_F(LocalServerTest, JoinsAGuildAndMeetsItsMembers) {
  Held<GuildData> guild;
  Await([&](bool& done) { http->LoadRecommendedGuildList([&](const Json& list) { done = list.Items().size() > 1; }); });
  Await([&](bool& done) {
    http->SearchGuild("ember", [&](bool ok, const Json& list) {
      guild = GuildData::Make(list.Items().at(0));
      done = ok;
    });
  });
  const int id = guild->id, members = guild->MemberCount;
  root->TimeManager->timeInit = true;
  http->JoinGuild(id, nullptr);
  Settle();
  EXPECT_THAT(server.Control().TakeRequests(),
              testing::Contains(testing::Field(
                  &ServerRequest::body,
                  testing::MatchesRegex(R"(..\"log\":.\"GuildJoin\":2.,\"log_time\":[0-9]+,\"type\":10..)"))));
  http->LoadMyGuildInfo(id, [&](int, Held<GuildData> loaded) { guild = loaded; });
  Settle();
  EXPECT_EQ(guild->MemberCount, members + 1);
  EXPECT_EQ(root->GuildInfo->MyGuildMemberType, 2);
  const GuildMemberData& master = guild->MemberDatas.front();
  EXPECT_GT(master.HeroSkillDic.at(master.HeroSkillList.at(0)).LV, 0);
  EXPECT_THAT(master.CostumeDic, SizeIs(7));

  // What only the master may do. The veil keeps him from asking twice.
  Taken();
  http->EditGuild(id, 1, 1, "Mine", [&](bool ok) { trace += ok ? "edited " : "not edited "; });
  Settle();
  http->WithdrawGuildMember(id, master.AccountID, [&](int result) { trace += std::to_string(result); });
  http->DelegateGuildMaster(id, master.AccountID, [] { FAIL(); });
  Settle();
  EXPECT_EQ(Taken(), "veil not edited bare veil -208bare ");

  double health[2] = {};
  http->GetGuildDungeonInfo(id, [&](int, int, int, double hp) { health[0] = hp; });
  Settle();
  server.Control().Add({.path = "/guild/dungeon/update_damage", .cut = Fault::Cut::Reply});
  Await([&](bool& done) { http->UpdateGuildDungeonDamage(40, id, [&](bool ok) { done = ok; }); });
  http->GetGuildDungeonInfo(id, [&](int, int, int, double hp) { health[1] = hp; });
  http->GetGuildDungeonRankers(id, true, [&](const Json& rankers, bool) { trace += rankers.Write(); });
  Settle();
  EXPECT_EQ(health[0] - health[1], 40) << "once, though it was sent twice";
  EXPECT_THAT(Taken(), testing::HasSubstr(R"("dungeon_damage_amount":40)"));
}

TEST_F(LocalServerTest, LeadsAGuild) {
  int id = 0;
  http->CreateGuild("Ours", 1, 1, [&](bool, int, Held<GuildData> guild) { id = guild->id; });
  Settle();
  EXPECT_EQ(root->GuildInfo->MyGuildMemberType, 1);
  std::vector<int> others;
  for (const char* player : {"bob", "cid"}) {
    Login(player);
    others.push_back(std::stoi(root->UserData->GetAccountInfo(UserData::AccountInfoType::AccountID)));
    Await([&](bool& done) { http->JoinGuild(id, [&](bool ok, int, int) { done = ok; }); });
  }
  Login("ann");
  Await([&](bool& done) { http->EditGuild(id, 4, 5, "Hello", [&](bool ok) { done = ok; }); });
  Await([&](bool& done) { http->WithdrawGuildMember(id, others[0], [&](int result) { done = result == 0; }); });
  Await([&](bool& done) { http->DelegateGuildMaster(id, others[1], [&] { done = true; }); });
  Held<GuildData> guild;
  http->LoadMyGuildInfo(id, [&](int, Held<GuildData> loaded) { guild = loaded; });
  Settle();
  EXPECT_EQ(guild->Notice, "Hello");
  EXPECT_EQ(guild->MemberCount, 2);
  EXPECT_EQ(root->GuildInfo->MyGuildMemberType, 2);

  const auto levels = root->GameData->TableDataDic<GuildLevelData>();
  const int second = levels.Find(2)->ObtainedExp;
  for (const auto& [exp, level] : {std::pair{second - 1, 1}, {second, 2}, {2'000'000'000, levels.size()}}) {
    guild->SetExp(exp);
    EXPECT_EQ(guild->GetGuildLevel(), level);
  }
}

TEST_F(LocalServerTest, RenamesMovesLinksAndDeletesAnAccount) {
  const auto rename = [&](const char* name) {
    http->ChangeNickname(name, [&](bool, std::string message) { trace += message; });
    Settle();
    return root->UserInfo->Nickname + Taken();
  };
  const auto channelsOf = [&](const char* player) {
    std::vector<int> channels;
    http->CheckAccount(player, [&](bool, bool, std::vector<AccountData> accounts) {
      for (const AccountData& account : accounts) channels.push_back(account.Channel);
    });
    Settle();
    return channels;
  };
  EXPECT_EQ(rename("Ann"), "Ann");
  EXPECT_EQ(rename("Veteran"), "AnnThis nickname is already taken.");
  Await([&](bool& done) { http->ChangeChannel([&](bool ok, int channel) { done = ok && channel == 2; }, 2); });
  Await([&](bool& done) { http->LinkAccount("signed-in", "google", [&](bool ok, int) { done = ok; }); });
  EXPECT_EQ(root->UserData->GetAccountInfo(UserData::AccountInfoType::PlayerID), "signed-in");
  EXPECT_EQ(channelsOf("signed-in"), std::vector{2});
  server.Control().Add({.path = "/auth/delete_account", .cut = Fault::Cut::Reply});
  Await([&](bool& done) { http->DeleteAccount([&](bool ok, int) { done = ok; }); });
  EXPECT_THAT(channelsOf("signed-in"), SizeIs(0));
}

TEST_F(LocalServerTest, OpensAPurchaseOrSaysThatItCannot) {
  const IAPData& product = *root->GameData->TableDataDic<IAPData>().begin();
  const auto open = [&](std::string_view index) {
    std::string token = "no answer";
    http->CheckBeforePurchase([&](bool, std::string, std::string given) { token = given; }, "google",
                              std::string(index), std::string(product.Google_PID));
    Settle();
    return token;
  };
  server.Control().Add({.path = "/shop/check_purchase", .times = 3, .httpStatus = 500});
  EXPECT_THAT(open(product.ProductIdx), SizeIs(32));
  EXPECT_EQ(open("none"), "");
  EXPECT_EQ(Taken(), "");

  root->Mail->MailDatas.clear();
  Await([&](bool& done) { http->CheckUnreadMailExist([&](int count) { done = count == 1; }); });
  Await([&](bool& done) { http->RefreshMail([&] { done = root->Mail->MailDatas.size() == 1; }, false); });
}

TEST_F(LocalServerTest, GetsBackWhatItSaved) {
  UserData& user = *root->UserData;
  user.Gold = 5e12;
  for (int id = 0; id < 300; ++id) user.CustomizeItems.push_back(510000 + id), user.CustomNewDic[510000 + id] = true;
  using Topic = UserData::DataType;
  const std::vector topics{Topic::Property, Topic::Customize, Topic::ContentInit};
  Await([&](bool& done) { http->UpdateSaveData([&] { done = true; }, topics, false); });
  EXPECT_EQ(server.Control().TakeRequests().back().Header("Content-Encoding"), "gzip");
  http->UpdateAssetDataSynchronously(nullptr, {Item::Gold});
  user.Gold = 0;
  Login("ann");
  EXPECT_EQ(user.Gold, 5e12);
  Await([&](bool& done) {
    http->GetSaveData([&](const Json& data) {
      done = data.Members().size() == 29 && data["costume"].Write() == user.GetSaveData(Topic::Customize);
    });
  });
}

TEST_F(LocalServerTest, TheGameCanEndWhileTheVeilIsUp) {
  http->Dialogs = std::make_unique<ServerDialogs>();
  http->RefreshMail([] { FAIL(); }, true);
}

}  // namespace
}  // namespace kestrune
