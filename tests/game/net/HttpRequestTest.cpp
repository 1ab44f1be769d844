#include <fmt/format.h>

#include "engine/base/Gzip.h"
#include "engine/net/ScriptedTransport.h"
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
              ElementsAre("X-API-KEY", "Content-Type", "Accept-Encoding", "Authorization", "X-Request-Id"));
  EXPECT_EQ(Header(0, "Authorization"), "Bearer abc");

  http->PingCheck(nullptr);
  EXPECT_EQ(transport->Calls.back().body, std::nullopt);
  EXPECT_THAT(HeaderNames(), ElementsAre("X-API-KEY", "Accept-Encoding", "Authorization", "X-Request-Id"));

  http->SetServerToTest();
  http->GetRemoteData(nullptr, false);
  EXPECT_EQ(transport->Calls.back().method, "GET");
  EXPECT_EQ(transport->Calls.back().address, http->TEST_URL + "/auth/remote_data");
  EXPECT_THAT(HeaderNames(), ElementsAre("X-API-KEY", "Accept-Encoding", "X-Request-Id"));
}

TEST_F(HttpRequestTest, PacksLongUploads) {
  for (const std::size_t length : {5120, 5121}) {
    const std::string body(length, 'x');
    http->Send({.path = "/user/update/savedata", .body = body, .compress = true});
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
      case 1:
        return HttpReply::MakeFailed("no connection");
      case 2:
        return HttpReply::Make(500, R"({"result":0,"data":{"count":1}})");
      case 3:
        return HttpReply::Make(200, "<html>");
      case 4:
        return HttpReply::Make(200, R"({"result":0})");
      default:
        return Accepted(R"({"count":2})");
    }
  };
  http->CheckUnreadMailExist([&](int unread) { count = unread; });
  Steps(6);
  EXPECT_EQ(count, 2);
  EXPECT_EQ(transport->Calls.size(), 5u);
  // By this the server knows them for the same call.
  for (std::size_t i = 1; i < 5; ++i) EXPECT_EQ(Header(i, "X-Request-Id"), Header(0, "X-Request-Id"));
  EXPECT_EQ(Taken(), "");

  transport->OnCall = [](const HttpCall&) { return HttpReply::Make(503, "{}"); };
  http->CheckUnreadMailExist(nullptr);
  Steps(7);
  EXPECT_EQ(transport->Calls.size(), 10u);
  EXPECT_NE(Header(5, "X-Request-Id"), Header(0, "X-Request-Id"));
  EXPECT_EQ(Taken(), "100117 quit ");

  // Nobody waits for these.
  http->UpdateMyRank("stage", 127, nullptr);
  Steps(7);
  EXPECT_EQ(transport->Calls.size(), 15u);
  EXPECT_EQ(Taken(), "");

  // The first start has no texts yet.
  root->GameData = nullptr;
  http->GetRemoteData(nullptr, true);
  Steps(40);
  EXPECT_EQ(transport->Calls.size(), 19u);
  EXPECT_EQ(Taken(), "veil 'Server is on maintenance!' quit bare ");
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
  transport->Answer(2, Accepted());
  Steps(2);
  transport->Answer(0, Accepted());
  Steps(2);
  EXPECT_EQ(Taken(), "");
  transport->Answer(3, Accepted());
  Steps(2);
  EXPECT_EQ(Taken(), "bare ");
}

TEST_F(HttpRequestTest, SendsOnlyWhatTheMomentAllows) {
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
  ASSERT_EQ(transport->Calls.size(), 2u);
  EXPECT_EQ(Types(transport->Calls[0]), "castle_lab player_data ");
  EXPECT_EQ(Types(transport->Calls[1]), "300002 ");

  Step();
  transport->Answer(0, Accepted());
  Step();
  EXPECT_EQ(saved, "a");
  ASSERT_EQ(transport->Calls.size(), 3u);
  EXPECT_EQ(Types(transport->Calls[2]), "castle_lab castle_house ");
  Step();
  transport->Answer(2, Accepted());
  Steps(2);
  EXPECT_EQ(saved, "abc");
  EXPECT_EQ(transport->Calls.size(), 3u);
}

TEST_F(HttpRequestTest, SavesAtOnceInPlaceOfWhatIsUnderWay) {
  std::string saved;
  const auto note = [&saved](const char* name) { return [&saved, name] { saved += name; }; };
  http->UpdateSaveData(note("a"), {DataType::Lab}, false);

  // On the way into a tunnel: quietly, and the next save tells those who wait.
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
  EXPECT_EQ(transport->Calls.size(), 5u);
  EXPECT_EQ(saved, "abc");

  transport->OnCall = [](const HttpCall&) { return Refused(-4); };
  http->UpdateAssetDataSynchronously(note("d"), {Item::Gold});
  EXPECT_EQ(transport->Calls.size(), 6u);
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
