#include <fmt/format.h>

#include "engine/base/Gzip.h"
#include "engine/net/ScriptedTransport.h"
#include "game/net/ServerAddress.h"
#include "tests/game/net/OnlineTest.h"

namespace kestrune {
namespace {

using testing::ElementsAre;
using DataType = UserData::DataType;

HttpReply Accepted(const std::string& data = "{}") {
  return HttpReply::Make(200, R"({"result":0,"data":)" + data + "}");
}
HttpReply Refused(int code) {
  return HttpReply::Make(200, fmt::format(R"({{"result":{},"message":"No"}})", code));
}

class HttpRequestTest : public OnlineTest {
 protected:
  HttpRequestTest() {
    auto scripted = std::make_unique<ScriptedTransport>();
    transport = scripted.get();
    http->Transport = std::move(scripted);
  }
  // The names of the last call's headers, in order.
  std::vector<std::string> HeaderNames() {
    std::vector<std::string> names;
    for (const HttpHeader& header : transport->Calls.back().headers) names.push_back(header.name);
    return names;
  }
  std::string Header(std::size_t call, std::string_view name) {
    for (const HttpHeader& header : transport->Calls.at(call).headers)
      if (header.name == name) return header.value;
    return {};
  }
  void Steps(int count) {
    for (int i = 0; i < count; ++i) Step();
  }

  ScriptedTransport* transport;
};

TEST_F(HttpRequestTest, SendsWhatTheServerExpects) {
  http->accessToken = "abc";
  http->SearchGuild("Night \"Shift\"", nullptr);
  const HttpCall& search = transport->Calls.back();
  EXPECT_EQ(search.method, "POST");
  EXPECT_EQ(search.address, http->LIVE_URL + "/guild/search");
  EXPECT_EQ(search.body, R"({"name":"Night \"Shift\""})");
  EXPECT_THAT(HeaderNames(),
              ElementsAre("X-API-KEY", "Content-Type", "Accept-Encoding", "Authorization", "Idempotency-Key"));
  EXPECT_EQ(Header(0, "Authorization"), "Bearer abc");

  http->PingCheck(nullptr);
  EXPECT_EQ(transport->Calls.back().body, std::nullopt);
  // A ping has no request id, or the server would answer a repeat with the time of the first one.
  EXPECT_THAT(HeaderNames(), ElementsAre("X-API-KEY", "Accept-Encoding", "Authorization"));

  http->SetServerToTest();
  http->GetRemoteData(nullptr, false);
  EXPECT_EQ(transport->Calls.back().method, "GET");
  EXPECT_EQ(transport->Calls.back().address, http->TEST_URL + "/auth/remote_data");
  EXPECT_THAT(HeaderNames(), ElementsAre("X-API-KEY", "Accept-Encoding", "Idempotency-Key"));
}

// As saves do.
Routine SendAtEndOfFrame(HttpRequest* http, ServerCall call) {
  co_await EndOfFrame{};
  http->Send(std::move(call));
}

TEST_F(HttpRequestTest, PacksLongUploads) {
  for (const std::size_t length : {5120, 5121}) {
    const std::string body(length, 'x');
    http->StartRoutine(SendAtEndOfFrame(http.Get(), {.path = "/user/update/savedata", .body = body, .compress = true}));
    world.Show();
    // Packing in the background has time until the next picture, however many steps come before it.
    const std::size_t sentBefore = transport->Calls.size();
    for (int step = 0; step < 3; ++step) world.Move(0.02f);
    EXPECT_EQ(transport->Calls.size() > sentBefore, length <= 5120);
    world.Show();
    Step();
    const bool packed = Header(transport->Calls.size() - 1, "Content-Encoding") == "gzip";
    EXPECT_EQ(packed, length > 5120);
    const std::string& sent = transport->Calls.back().body.value();
    EXPECT_EQ(packed ? Gzip::Decompress(sent) : sent, body);
  }
}

TEST_F(HttpRequestTest, RepeatsWhatFailsOnItsWay) {
  int count = -1;
  int sends = 0;
  transport->OnCall = [&](const HttpCall&) {
    switch (++sends) {
      case 1: return HttpReply::MakeFailed("no connection");
      case 2: return HttpReply::Make(500, R"({"result":0,"data":{"count":1}})");
      case 3: return HttpReply::Make(200, "<html>");
      case 4: return HttpReply::Make(200, R"({"data":{"count":1}})");
      default: return Accepted(R"({"count":2})");
    }
  };
  http->CheckUnreadMailExist([&](int unread) { count = unread; });
  // The repeats are spread over ten seconds.
  Steps(95);
  EXPECT_EQ(transport->Calls.size(), 4u);
  Steps(20);
  EXPECT_EQ(count, 2);
  EXPECT_EQ(transport->Calls.size(), 5u);
  // The server recognises a repeat by this key.
  for (std::size_t i = 1; i < 5; ++i) EXPECT_EQ(Header(i, "Idempotency-Key"), Header(0, "Idempotency-Key"));
  EXPECT_EQ(Taken(), "");

  // Nobody waits for the answer to a reported rank, so it is given up in silence, however long that takes.
  transport->OnCall = [](const HttpCall&) { return HttpReply(); };
  http->UpdateMyRank("stage", 127, nullptr);
  for (std::size_t send = 5; send < 10; ++send) {
    Steps(200);
    transport->Answer(send, HttpReply::MakeFailed("no answer in time"));
    Steps(60);
  }
  EXPECT_EQ(transport->Calls.size(), 10u);
  EXPECT_NE(Header(5, "Idempotency-Key"), Header(0, "Idempotency-Key"));
  EXPECT_FALSE(http->IsBusy());
  EXPECT_EQ(Taken(), "");
}

TEST_F(HttpRequestTest, TellsOfALostConnectionUntilTheServerAnswersAgain) {
  // What the player waits for tells him after ten seconds, all else after a minute.
  const std::pair<std::function<void()>, int> calls[] = {
      {[&] { http->SearchGuild("Night", nullptr); }, 10},
      {[&] { http->GetRemoteData(nullptr, false); }, 10},
      {[&] { http->PingCheck(nullptr); }, 60},
      {[&] { http->RefreshToken(nullptr); }, 60},
      {[&] { http->UpdateSaveData(nullptr, {DataType::Lab}, false); }, 60},
      {[&] { http->UpdateAssetData(nullptr, {Item::Dia}, false); }, 60},
      {[&] { http->GetTopRankers("infinity_tower", [](auto&&...) {}, false); }, 60},
      {[&] { http->GetGuildBossRankers(1, false, nullptr); }, 60}};
  const auto fail = [](const HttpCall&) { return HttpReply::MakeFailed("no connection"); };
  const auto answer = [](const HttpCall&) {
    return Accepted(
        R"({"time":5,"remote":{},"top_rankers":[],"accessToken":{"accessToken":"new","accessTokenExpiredAt":9}})");
  };
  for (std::size_t i = 0; i < std::size(calls); ++i) {
    SCOPED_TRACE(i);
    const auto& [call, seconds] = calls[i];
    transport->OnCall = fail;
    call();
    Steps(seconds * 10 - 10);
    EXPECT_EQ(Taken(), "");
    Steps(80);
    EXPECT_EQ(Taken(), "lost ");
    // A server that is down for long is seldom asked.
    const std::size_t sent = transport->Calls.size();
    Steps(6000);
    EXPECT_LT(transport->Calls.size(), sent + 60);
    EXPECT_EQ(Taken(), "");
    transport->OnCall = answer;
    Steps(310);
    EXPECT_EQ(Taken(), "back ");
    EXPECT_FALSE(http->IsBusy());
  }

  // What the player asks for does not wait for a new token. One message serves all calls, and the first answer to any
  // of them has the others repeated at once.
  transport->OnCall = fail;
  http->RefreshToken(nullptr);
  Steps(200);
  http->SearchGuild("Night", nullptr);
  Steps(115);
  EXPECT_EQ(Taken(), "lost ");
  Steps(6000);
  // Whoever quits then does not wait long for the last save.
  http->UpdateSaveDatasSynchronously(nullptr, {DataType::Lab});
  EXPECT_LE(transport->Calls.back().timeLimit, 1);
  transport->OnCall = answer;
  http->CheckUnreadMailExist(nullptr);
  Steps(5);
  EXPECT_EQ(Taken(), "back ");

  // What nobody waits for is repeated in silence while the server answers other calls, also if it has been told of.
  const auto failOne = [&](const HttpCall& call) {
    return call.address.ends_with("/check_unread") ? fail(call) : answer(call);
  };
  transport->OnCall = fail;
  http->CheckUnreadMailExist(nullptr);
  Steps(700);
  EXPECT_EQ(Taken(), "lost ");
  transport->OnCall = failOne;
  for (const char* expected : {"back ", "", "", ""}) {
    http->PingCheck(nullptr);
    Steps(500);
    EXPECT_EQ(Taken(), expected);
  }
  EXPECT_TRUE(http->IsBusy());
  transport->OnCall = answer;
  Steps(200);
  EXPECT_FALSE(http->IsBusy());

  // The boot waits for its ping.
  dialogs->isStartingUp = true;
  transport->OnCall = fail;
  http->PingCheck(nullptr);
  Steps(115);
  EXPECT_EQ(Taken(), "lost ");
  // Another login ends the play, and this message with it.
  transport->OnCall = [](const HttpCall&) { return Refused(-11); };
  http->SearchGuild("Night", nullptr);
  Steps(2);
  EXPECT_THAT(Taken(), testing::AllOf(testing::HasSubstr("back "), testing::EndsWith("quit ")));
  EXPECT_FALSE(http->IsBusy());
}

TEST_F(HttpRequestTest, ACallOutlastsATokenWhoseRenewalIsHeldUp) {
  int renewals = 0;
  transport->OnCall = [&](const HttpCall& call) {
    if (!call.address.ends_with("/refresh_token"))
      return http->accessToken == "new" ? Accepted(R"({"guilds":[]})") : Refused(-12);
    if (++renewals == 2) return HttpReply();
    return renewals < 4 ? HttpReply::MakeFailed("no connection")
                        : Accepted(R"({"accessToken":{"accessToken":"new","accessTokenExpiredAt":9}})");
  };
  bool isAnswered = false;
  http->SearchGuild("Night", [&](bool ok, const Json&) { isAnswered = ok; });
  Steps(200);
  transport->Answer(transport->Calls.size() - 1, HttpReply::MakeFailed("no answer in time"));
  Steps(110);
  EXPECT_TRUE(isAnswered);
  EXPECT_EQ(renewals, 4);
  EXPECT_EQ(Taken(), "");
}

TEST_F(HttpRequestTest, TellsWhenOnlyTheRenewalOfAnOldTokenFails) {
  transport->OnCall = [](const HttpCall& call) {
    return call.address.ends_with("/refresh_token") ? HttpReply::MakeFailed("no connection") : Refused(-12);
  };
  for (int minute = 0; minute < 4; ++minute) {
    http->SearchGuild("Night", nullptr);
    Steps(300);
  }
  EXPECT_EQ(Taken(), "lost ");
}

TEST_F(HttpRequestTest, TakesNothingFromHalfAReply) {
  const std::string token = R"("accessToken":{"accessToken":"new","accessTokenExpiredAt":9})";
  const auto login = [&] { http->Login("ann", "guest", "", [](bool, int) { FAIL(); }, 1); };
  const std::pair<std::function<void()>, std::string> cases[] = {
      {[&] { http->PingCheck([](bool, std::int64_t) { FAIL(); }); }, R"({"next_ping_ms":500})"},
      {[&] { http->RefreshToken([](bool) { FAIL(); }); }, R"({"accessToken":{}})"},
      {[&] { http->GetSaveData([](const Json&) { FAIL(); }); }, "[]"},
      {login, R"({"time":5,"user":{"account_id":1,"player_id":"ann"},)" + token + "}"},
      {login, R"({"time":5,"user":{"account_id":1,"assets":[]},)" + token + "}"},
  };
  http->accessToken = "old";
  for (const auto& [call, data] : cases) {
    transport->OnCall = [reply = Accepted(data)](const HttpCall&) { return reply; };
    const std::size_t sent = transport->Calls.size();
    call();
    Steps(115);
    EXPECT_EQ(transport->Calls.size(), sent + 1) << "what was accepted is not sent again";
    EXPECT_THAT(Taken(), testing::HasSubstr("100164 quit")) << data;
    EXPECT_EQ(http->accessToken, "old");
  }
}

TEST_F(HttpRequestTest, TellsWhatTheServerHasAgainstALogin) {
  struct Case {
    int general, own;
    const char* expected;
  };
  const Case cases[] = {{99, 3, "veil in bare "},
                        {11, 12, "veil 130000 130001 in bare "},
                        {5, 0, "veil 100147 quit bare "},
                        {0, 10, "veil 100147 quit bare "}};
  for (const Case& notice : cases) {
    transport->OnCall = [&](const HttpCall&) {
      return Accepted(fmt::format(R"({{"type":{},"user":{{"type":{},"assets":[],"account_id":"4","player_id":"ann"}},)"
                                  R"("time":5,"accessToken":{{"accessToken":"new","accessTokenExpiredAt":9}}}})",
                                  notice.general, notice.own));
    };
    http->accessToken.clear();
    http->Login("ann", "guest", "", [&](bool, int) { trace += "in "; }, 1);
    Steps(2);
    EXPECT_EQ(http->accessToken.empty(), trace.find("quit") != trace.npos);
    EXPECT_EQ(Taken(), notice.expected);
  }
}

TEST_F(HttpRequestTest, CompletesTheMembersOfAGuildFromTheirProfiles) {
  root->UserData->SetAccountInfo(UserData::AccountInfoType::AccountID, "2");
  root->UserInfo->Nickname = "Twin";
  const auto guild = GuildData::Make(*Json::Parse(R"({"id":"7","members":[
      {"account_id":2,"type":2,"nickname":"Me"}, {"account_id":1,"type":1,"nickname":"Twin"},
      {"account_id":3,"type":2}, {"account_id":4,"type":2}]})"));
  EXPECT_EQ(root->GuildInfo->MyGuildMemberType, 2);
  EXPECT_EQ(guild->MemberCount, 0);
  EXPECT_EQ(transport->Calls.back().body, R"({"account_id_arr":[2,1,3,4]})");

  Step();
  transport->Answer(0, Accepted(R"([
      {"account_id":1,"player_data":{"Pimbrook":{"HeroClass":10,"PlayerLevel":30,"GuildSkillList":"[4,-1]",
        "EquippedList":[8],"Equipments":"[{\"ID\":\"x\"}]","CostumeDic":{"Weapon":500000,"Head":499999},
        "EquippedHeroSkill":{"4":{"ID":4,"Level":6}},"EquippedDragonRelics":{"9":{"ID":9,"LV":{"Value":3}}}}}},
      {"account_id":2,"player_data":{"Pimbrook":"{\"HeroClass\":9,\"CostumeDic\":{\"Weapon\":500000}}"}},
      {"account_id":3,"player_data":{}}, {"account_id":4,"player_data":null}, {"account_id":99,"player_data":{}}])"));
  Steps(2);
  EXPECT_EQ(guild->MemberCount, 3);
  EXPECT_EQ(guild->GetMember(3), nullptr);
  EXPECT_THAT(guild->GetMember(4)->HeroSkillList, testing::SizeIs(5));
  EXPECT_EQ(guild->GetMember(2)->HeroClass, HeroClass::Crusader);
  EXPECT_THAT(guild->GetMember(2)->CostumeDic, testing::SizeIs(1));
  const GuildMemberData& master = *guild->GetMember(1);
  EXPECT_EQ(master.HeroClass, HeroClass::Adventurer);
  EXPECT_THAT(master.HeroSkillList, ElementsAre(4, -1));
  EXPECT_THAT(master.EquippedList, ElementsAre(8));
  EXPECT_EQ(master.HeroSkillDic.at(4).LV, 6);
  EXPECT_EQ(master.EquippedDragonRelics.at(9).LV, 3);
  EXPECT_TRUE(master.Equipments.empty() && master.CostumeDic.empty());
}

TEST(ServerAddress, IsUnencryptedOnlyOnThisMachine) {
  const std::pair<const char*, const char*> cases[] = {{"http://127.0.0.1:8300/api", "http://127.0.0.1:8300/api"},
                                                       {"ws://[::1]:8300", "ws://[::1]:8300"},
                                                       {"http://[2001:db8::1]/", "https://[2001:db8::1]/"},
                                                       {"ws://chat.example:3000", "wss://chat.example:3000"},
                                                       {"http://localhost:1@example/", "https://localhost:1@example/"},
                                                       {"https://example", "https://example"}};
  for (const auto& [given, used] : cases) EXPECT_EQ(SecureAddress(given), used);
}

TEST_F(HttpRequestTest, EndsTheGameOrBeginsAnewWhenTheServerRefuses) {
  struct Case {
    int code;
    bool starting, test;
    const char* expected;
  };
  const std::string written = "'Server is under maintenance.\\n\\nMaintenance time: 12:00' quit ";
  const Case cases[] = {
      {-9999, true, false, "bare 100164 quit "},
      {-9999, false, false, "stop bare 100164(closes) splash "},
      {-15, true, false, written.c_str()},
      {-15, false, true, "stop bare 100163(closes) splash "},
      {-108, true, false, "bare 100147 quit "},
      {-108, false, false, "stop bare 100147 splash "},
      {-109, true, false, "bare 100164(closes) quit "},
      {-109, false, false, "stop bare 100164(closes) splash "},
      {-4, true, true, "stop bare 'Server Error :: CODE -4 :: No' splash "},
      {-4, false, true, "stop bare 'Server Error :: CODE -4 :: No' splash "},
  };
  root->RemoteData->MaintenaceTime = "12:00";
  for (const Case& refusal : cases) {
    SCOPED_TRACE(testing::Message() << refusal.code << ' ' << refusal.starting << ' ' << refusal.test);
    root->UserData->DataInit = true;
    dialogs->isStartingUp = refusal.starting;
    root->TestServerSet = refusal.test;
    transport->OnCall = [&](const HttpCall&) { return Refused(refusal.code); };
    http->PingCheck([](bool, std::int64_t) { FAIL(); });
    Steps(2);
    EXPECT_THAT(Taken(), testing::EndsWith(refusal.expected));
  }
  EXPECT_EQ(Time::Scale(), 0);
  EXPECT_FALSE(http->OverLappedLogin);
}

TEST_F(HttpRequestTest, LeavesTheGameToTheOtherDeviceThatLoggedIn) {
  transport->OnCall = [](const HttpCall&) { return Refused(-11); };
  http->PingCheck(nullptr);
  Steps(2);
  EXPECT_THAT(Taken(), testing::EndsWith("quit "));
  EXPECT_TRUE(http->OverLappedLogin);
}

TEST_F(HttpRequestTest, KeepsTheVeilUntilTheLastCallHasEnded) {
  http->RefreshMail(nullptr, true);
  http->UpdateGuildExp(1, 10, nullptr);
  http->RefreshMail(nullptr, false);
  EXPECT_EQ(Taken(), "veil ");
  Step();
  transport->Answer(1, HttpReply::MakeFailed("lost"));
  transport->Answer(2, Accepted(R"({"mails":[]})"));
  Steps(2);
  transport->Answer(0, Accepted(R"({"mails":[]})"));
  Steps(5);
  EXPECT_EQ(Taken(), "");
  transport->Answer(3, Accepted(R"({"guild_exp":10})"));
  Steps(2);
  EXPECT_EQ(Taken(), "bare ");

  // The caller of ChangeChannel has put up the veil, and leaves it to the call to take it away.
  transport->OnCall = [](const HttpCall&) {
    return Accepted(R"({"accessToken":{"accessToken":"new","accessTokenExpiredAt":1700000000}})");
  };
  http->ChangeChannel(nullptr, 2);
  Steps(2);
  EXPECT_EQ(Taken(), "bare ");
  EXPECT_EQ(root->TimeManager->AccessTokenExpireTime, 1700000000);
}

TEST_F(HttpRequestTest, SendsOnlyCallsThatChannelStateAndServerAllow) {
  const auto count = [&](const std::function<void()>& call) {
    const std::size_t before = transport->Calls.size();
    call();
    return transport->Calls.size() - before;
  };
  const auto ranks = [&] { http->GetTopRankers("stage", nullptr, false); };
  const auto opponents = [&] { http->GetEnemies("herowar", nullptr); };
  const auto login = [&] { http->Login("ann", "guest", "", nullptr, 1); };

  root->UserData->SetAccountInfo(UserData::AccountInfoType::Channel, "-1");
  EXPECT_EQ(count(ranks), 0u);
  EXPECT_EQ(count(opponents), 1u);
  root->UserData->SetAccountInfo(UserData::AccountInfoType::Channel, "0");
  EXPECT_EQ(count(ranks), 1u);
  root->UserData->DataInit = false;
  EXPECT_EQ(count(opponents), 0u);
  EXPECT_EQ(count(login), 1u);
  root->serverData = false;
  EXPECT_EQ(count(login), 0u);
}

std::string Types(const HttpCall& call) {
  std::string types;
  const Json body = Json::Parse(call.body.value()).value();
  for (const Json& entry : body["savedata"].Items()) types += entry["type"].AsText() + " ";
  for (const Json& entry : body["assets"].Items()) types += entry["index"].NumberText() + " ";
  return types;
}

TEST_F(HttpRequestTest, UploadsOneStateAfterTheOther) {
  std::string saved;
  const auto note = [&saved](const char* name) { return [&saved, name] { saved += name; }; };
  http->UpdateSaveData(note("a"), {DataType::Lab, DataType::Item, DataType::Property}, false);
  http->UpdateSaveData(note("b"), {DataType::Lab}, false);
  http->UpdateSaveData(note("c"), {DataType::Cook, DataType::Lab}, false);
  http->UpdateAssetData(note("d"), {Item::Dia}, false);
  // Documents leave in the frame after their writing.
  Step();
  ASSERT_EQ(transport->Calls.size(), 2u);
  EXPECT_EQ(Types(transport->Calls[0]), "300002 ");
  EXPECT_EQ(Types(transport->Calls[1]), "castle_lab player_data ");

  Step();
  transport->Answer(1, Accepted());
  Steps(2);
  EXPECT_EQ(saved, "a");
  ASSERT_EQ(transport->Calls.size(), 3u);
  EXPECT_EQ(Types(transport->Calls[2]), "castle_lab castle_house ");
  Step();
  transport->Answer(2, Accepted());
  Steps(2);
  EXPECT_EQ(saved, "abc");
  EXPECT_EQ(transport->Calls.size(), 3u);
}

TEST_F(HttpRequestTest, RepeatsAnUploadWithTheStateOfTheMoment) {
  http->UpdateAssetData(nullptr, {Item::Dia}, false);
  Step();
  root->UserData->Dia = 5'000'000'000;
  transport->Answer(0, HttpReply::MakeFailed("lost"));
  Steps(6);
  EXPECT_EQ(transport->Calls.at(1).body, R"({"assets":[{"index":300002,"value":5000000000}]})");
}

TEST_F(HttpRequestTest, SavesAtOnceInPlaceOfWhatIsUnderWay) {
  std::string saved;
  const auto note = [&saved](const char* name) { return [&saved, name] { saved += name; }; };
  http->UpdateSaveData(note("a"), {DataType::Lab}, false);
  Step();

  // Without a connection a save fails silently. The next one that succeeds also answers the callers who still wait.
  transport->OnCall = [](const HttpCall&) { return HttpReply::MakeFailed("no connection"); };
  http->UpdateSaveDatasSynchronously(note("b"), {DataType::Lab});
  Steps(3);
  EXPECT_EQ(transport->Calls.size(), 2u);
  EXPECT_EQ(Taken() + saved, "");
  EXPECT_TRUE(root->UserData->DataInit);

  transport->OnCall = [&](const HttpCall&) {
    return transport->Calls.size() < 5 ? HttpReply::Make(500, "{}") : Accepted();
  };
  http->UpdateSaveDatasSynchronously(note("c"), {DataType::Lab});
  // The first save may have arrived after all. So the new state follows once the repeat has been answered.
  ASSERT_EQ(transport->Calls.size(), 6u);
  for (std::size_t i = 1; i < 5; ++i) EXPECT_EQ(Header(i, "Idempotency-Key"), Header(0, "Idempotency-Key"));
  EXPECT_NE(Header(5, "Idempotency-Key"), Header(0, "Idempotency-Key"));
  EXPECT_EQ(saved, "abc");
  EXPECT_EQ(Header(4, "Accept-Encoding"), "gzip, compress, br");

  transport->OnCall = [](const HttpCall&) { return Refused(-4); };
  http->UpdateAssetDataSynchronously(note("d"), {Item::Gold});
  EXPECT_EQ(transport->Calls.size(), 7u);
  EXPECT_EQ(saved, "abc");
  EXPECT_EQ(Taken(), "stop 'Server Error :: CODE -4'(closes) quit ");
}

TEST_F(HttpRequestTest, ForgetsTheLastLoginsCallsWithANewOne) {
  http->GetOtherPlayerData({1, 2}, [](const Json&) { FAIL(); });
  http->RefreshMail([] { FAIL(); }, true);
  Taken();
  http->Login("ann", "guest", "", nullptr, 1);
  transport->Answer(0, Refused(-11));
  transport->Answer(1, Accepted());
  Steps(2);
  EXPECT_EQ(Taken(), "bare veil ");
}

}  // namespace
}  // namespace kestrune
