#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <optional>

#include "engine/base/Log.h"
#include "engine/base/Settings.h"
#include "engine/device/Device.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Window.h"
#include "engine/scene/ContentFiles.h"
#include "engine/scene/World.h"
#include "engine/ui/InputField.h"
#include "game/app/Root.h"
#include "game/app/boot/LoadingProgressBar.h"
#include "game/app/services/LoginManager.h"
#include "game/data/DataFiles.h"
#include "game/growth/hero/costumes/FirstCustomizePopup.h"
#include "game/hud/HUD.h"
#include "game/net/CDNManager.h"
#include "game/net/HttpRequest.h"
#include "game/net/RemoteData.h"
#include "game/net/ServerErrorCode.h"
#include "game/net/requests/GuildInfo.h"
#include "game/rules/TimeManager.h"
#include "game/state/SaveManager.h"
#include "game/ui/ContentUI.h"
#include "harness/BootedGame.h"
#include "harness/Onlooker.h"
#include "harness/RunningGame.h"
#include "server/TestControl.h"

namespace kestrune {
namespace {

using testing::IsEmpty;
using testing::SizeIs;
using Info = UserData::AccountInfoType;

// Boots through the real scenes, against the local server, with replies that overtake one another.
class BootTest : public testing::Test {
 protected:
  explicit BootTest(GameServer::Options options = {}) : game(std::move(options)) {}
  ~BootTest() override {
    world.reset();
    Tasks::WaitForWorkers();
    ContentFiles::RemovePut();
  }

  // Ends the last run like a device that loses its power: nothing is saved.
  void Start() {
    world.reset();
    Requests("");
    seen.clear();
    world.emplace();
    constexpr int LongestWait = 12;
    const std::string_view name = testing::UnitTest::GetInstance()->current_test_info()->name();
    BootedGame::Start(LongestWait, unsigned(std::hash<std::string_view>()(name)) + ++starts);
  }
  void StartAs(std::string_view player, int channel = 1) {
    BootedGame::AcceptTerms();
    BootedGame::SaveAccount(player, channel);
    Start();
  }
  static bool Reaches(std::string_view scene) {
    return BootedGame::RunUntil([scene] { return BootedGame::IsIn(scene); });
  }
  template <class Text>
  static bool ComesToRead(Text text) {
    return BootedGame::RunUntil([text] { return Onlooker::Reads(text); });
  }
  static bool AcceptsTerms() {
    return ComesToRead("terms of service") && Onlooker::Press("ToggleOne") && Onlooker::Press("ToggleTwo") &&
           Onlooker::Press("OkBtn");
  }

  // The bodies of what has come to that path since the start.
  std::vector<Json> Requests(std::string_view path) {
    for (ServerRequest& request : game.Server.Control().TakeRequests()) seen.push_back(std::move(request));
    std::vector<Json> bodies;
    for (const ServerRequest& request : seen)
      if (request.path.ends_with(path)) bodies.push_back(Json::Parse(request.body).value_or(Json()));
    return bodies;
  }
  static Root& root() { return *Root::Instance(); }

  std::string errors;
  const Log::Capture log{[this](Log::Level level, std::string_view line) {
    if (level == Log::Level::Error) errors += std::string(line) + '\n';
  }};
  BootedGame game;
  std::optional<World> world;
  std::vector<ServerRequest> seen;
  unsigned starts = 0;
};

TEST_F(BootTest, TheQuestionAboutTheTermsIsAStandingPicture) {
  const auto window = Window::Open("Test", {90, 160});
  ASSERT_TRUE(window);
  Start();
  EXPECT_TRUE(ComesToRead("terms of service"));
  RunningGame::Run(2);
  const int before = window->Pictures();
  RunningGame::Run(3);
  EXPECT_LE(window->Pictures(), before + 3);
  Screen::SetSize(ReferenceSize);
}

TEST_F(BootTest, ANewPlayerAgreesBecomesAGuestAndSeesTheOpening) {
  Start();
  ASSERT_TRUE(ComesToRead("terms of service"));
  RunningGame::Run(2);
  EXPECT_THAT(Requests("/auth/login"), IsEmpty());
  ASSERT_TRUE(AcceptsTerms());
  ASSERT_TRUE(Reaches("Customize"));

  ASSERT_THAT(Requests("/auth/login"), SizeIs(1));
  const Json login = Requests("/auth/login").front();
  EXPECT_THAT(login["player_id"].AsText(), testing::MatchesRegex("[0-9]{1,19}"));
  EXPECT_EQ(login["login_type"].AsText(), "guest");
  EXPECT_EQ(login["channel"].AsNumber<int>(), -1);
  EXPECT_THAT(root().HUD->ContentUI->AllPopups, SizeIs(31));
  EXPECT_EQ(root().UserData->EndDate, root().RemoteData->CurrentConsumeEvent.value().EndTime);
  EXPECT_THAT(root().UserData->CustomizeItems, testing::Not(IsEmpty()));

  // The guest is the same one after a crash in the opening.
  BootedGame::AcceptTerms();
  Start();
  ASSERT_TRUE(Reaches("Customize"));
  EXPECT_EQ(Requests("/auth/login").at(0)["player_id"], login["player_id"]);
  ASSERT_TRUE(BootedGame::RunUntil([] { return Onlooker::Press("Skip"); }));
  ASSERT_TRUE(BootedGame::RunUntil([] { return Onlooker::Press("SaveBtn") && Onlooker::Press("ConfirmBtn"); }));
  ASSERT_TRUE(Reaches("Stage"));

  root().OnApplicationQuit();
  Start();
  EXPECT_TRUE(Reaches("Stage"));
  EXPECT_EQ(errors, "");
}

TEST_F(BootTest, ASavedAccountLogsInUnasked) {
  StartAs("a_ready-month", 5);
  // The account has no hero on its new channel yet.
  ASSERT_TRUE(Reaches("Customize"));
  ASSERT_THAT(Requests("/auth/login"), SizeIs(1));
  const Json login = Requests("/auth/login").front();
  EXPECT_EQ(login["player_id"].AsText(), "ready-month");
  EXPECT_EQ(login["login_type"].AsText(), "guest");
  EXPECT_EQ(login["channel"].AsNumber<int>(), 2) << "the last one that the server has";

  // The game may be closed while the name is typed.
  ASSERT_TRUE(BootedGame::RunUntil([] { return Onlooker::Press("Skip"); }));
  RunningGame::Run(0.1f);
  world->Find<FirstCustomizePopup>()->NickName->Activate();
  EXPECT_TRUE(InputField::Active());
}

TEST_F(BootTest, ADeviceThatMissedItsAccountsMoveFollowsIt) {
  StartAs("ready-hour", -1);
  ASSERT_TRUE(Reaches("Stage"));
  EXPECT_EQ(root().UserData->GetAccountInfo(UserData::AccountInfoType::Channel), "1");
}

TEST_F(BootTest, AReturnToTheSplashKeepsLoginStateAndWindows) {
  StartAs("ready-month");
  ASSERT_TRUE(Reaches("Stage"));
  EXPECT_GT(root().UserData->PlayerLevel, 10);
  EXPECT_TRUE(root().UserData->BaseCustomSet);
  const Held<UserData> state = root().UserData;
  const Held<GameData> tables = root().GameData;
  const std::size_t pings = Requests("/user/ping").size();

  root().LoadSplash();
  ASSERT_TRUE(Reaches("Splash"));
  ASSERT_TRUE(Reaches("Stage"));
  RunningGame::Run(1);
  EXPECT_THAT(Requests("/auth/remote_data"), SizeIs(2));
  EXPECT_THAT(Requests("/auth/login"), SizeIs(1));
  EXPECT_GT(Requests("/user/ping").size(), pings);
  const auto isLogin = [](const Json& body) { return body.Items().at(0)["log"]["Login"]["Platform"] == Json("AOS"); };
  EXPECT_EQ(std::ranges::count_if(Requests("/user/update/gamelog"), isLogin), 2);
  EXPECT_EQ(root().UserData.Get(), state.Get());
  EXPECT_NE(root().GameData.Get(), tables.Get());
  EXPECT_THAT(root().HUD->ContentUI->AllPopups, SizeIs(31));
  EXPECT_EQ(errors, "");
}

TEST_F(BootTest, AServerErrorInPlayLeadsToANewLogin) {
  StartAs("ready-hour");
  ASSERT_TRUE(Reaches("Stage"));
  game.Server.Control().Add({.path = "/user/ping", .result = ServerErrorCode::MAINTENANCE});
  root().TimeManager->CheckHttpServerTime();
  ASSERT_TRUE(ComesToRead(100163));
  EXPECT_FALSE(Onlooker::Reads("{0}"));
  ASSERT_TRUE(Reaches("Splash"));
  ASSERT_TRUE(Reaches("Stage"));
  EXPECT_THAT(Requests("/auth/login"), SizeIs(2));
  EXPECT_TRUE(root().UserData->DataInit);
  EXPECT_EQ(errors, "");
}

TEST_F(BootTest, AnAccountInUseElsewhereIsNotTakenBack) {
  StartAs("ready-hour");
  ASSERT_TRUE(Reaches("Stage"));
  root().HttpRequest->OverLappedLogin = true;
  root().HttpRequest->Dialogs->StopPlay();
  root().LoadSplash();
  ASSERT_TRUE(ComesToRead(100138));
  RunningGame::Run(3);
  EXPECT_THAT(Requests("/auth/login"), SizeIs(1));
}

TEST_F(BootTest, WithoutAServerTheStateSurvivesAReturnToTheSplash) {
  StartAs("ready-hour");
  ASSERT_TRUE(Reaches("Stage"));
  root().serverData = false;
  LoginManager::Instance()->LoginDone = false;
  root().AddDia(777);
  const std::int64_t rubies = root().UserData->Dia;
  const Held<UserData> state = root().UserData;
  root().LoadSplash();
  ASSERT_TRUE(Reaches("Splash"));
  ASSERT_TRUE(Reaches("Stage"));
  EXPECT_NE(root().UserData.Get(), state.Get());
  EXPECT_EQ(root().UserData->Dia, rubies);
  EXPECT_THAT(Requests("/auth/remote_data"), SizeIs(1));
}

TEST_F(BootTest, AnUpdateThatIsOnlyOfferedMayWait) {
  game.Server.Control().ChangeRemoteConfiguration(Json::MakeObject({{"ANDROID_CURR_VERSION", "99"}}));
  StartAs("ready-hour");
  ASSERT_TRUE(ComesToRead(100141));
  RunningGame::Run(1);
  EXPECT_THAT(Requests("/auth/login"), IsEmpty());
  ASSERT_TRUE(Onlooker::Press("CancelBtn"));
  EXPECT_TRUE(Reaches("Stage"));
  EXPECT_FALSE(Device::TakeQuitRequest());
}

TEST_F(BootTest, AnIncompleteLoadIsTriedAgainOrAcceptedOnlyWhenThePlayerSaysSo) {
  StartAs("ready-month");
  ASSERT_TRUE(Reaches("Stage"));
  const int level = root().UserData->PlayerLevel;
  game.Server.Control().Add({.path = "/user/get/savedata", .data = "{}"});
  Start();
  ASSERT_TRUE(ComesToRead("did not arrive"));
  EXPECT_THAT(Requests("/user/update/savedata"), IsEmpty());
  ASSERT_TRUE(Onlooker::Press("OKBtn"));
  ASSERT_TRUE(Reaches("Stage"));
  EXPECT_GE(root().UserData->PlayerLevel, level);

  game.Server.Control().Add({.path = "/user/get/savedata", .times = 2, .data = "null"});
  Start();
  ASSERT_TRUE(ComesToRead("did not arrive") && Onlooker::Press("CancelBtn"));
  ASSERT_TRUE(ComesToRead("lost for good") && Onlooker::Press("OKBtn"));
  ASSERT_TRUE(Reaches("Customize"));
}

TEST_F(BootTest, AChannelThatTheServerDoesNotListIsKeptForTheNextStart) {
  StartAs("ready-month", 70);
  ASSERT_TRUE(Reaches("Customize"));
  const int listed = root().RemoteData->ChannelDatas.back().ID;
  EXPECT_EQ(root().UserData->GetAccountInfo(Info::Channel), std::to_string(listed));
  root().SaveManger->Save(true);
  UserData stored;
  stored.LoadAccountData();
  EXPECT_EQ(stored.GetAccountInfo(Info::Channel), "70");
}

TEST_F(BootTest, ALoginStoresItsChannelAndGuild) {
  StartAs("ready-month");
  ASSERT_TRUE(Reaches("Stage"));
  const int guild = root().GuildInfo->MyGuildData->id;
  root().GuildInfo->MyGuildData->id = -5;
  root().UserData->SetAccountInfo(Info::Channel, "9");
  bool isIn = false;
  root().HttpRequest->Login("ready-month", "guest", "", [&](bool ok, int) { isIn = ok; }, 1);
  ASSERT_TRUE(BootedGame::RunUntil([&] { return isIn; }));
  EXPECT_EQ(root().GuildInfo->MyGuildData->id, guild);
  EXPECT_EQ(root().UserData->GetAccountInfo(Info::Channel), "1");
}

TEST_F(BootTest, AnUnreadableAccountIsNotReplacedUnasked) {
  BootedGame::AcceptTerms();
  Files::Write(Files::DataFolder() / "Account.dat", "what is left of it");
  Start();
  ASSERT_TRUE(ComesToRead(100901));
  RunningGame::Run(1);
  EXPECT_THAT(Requests("/auth/login"), IsEmpty());
  ASSERT_TRUE(Onlooker::Press("OKBtn"));
  EXPECT_TRUE(Reaches("Customize"));
}

TEST_F(BootTest, WhoWasExpelledMeanwhileHasNoGuild) {
  StartAs("ready-hour");
  ASSERT_TRUE(Reaches("Stage"));
  root().GuildInfo->MyGuildData->id = 3;
  game.Server.Control().Add({.path = "/guild/info", .result = -202});
  root().LoadSplash();
  ASSERT_TRUE(BootedGame::RunUntil([] { return root().GuildInfo->MyGuildData->ExpelledFromGuild; }));
  EXPECT_EQ(root().GuildInfo->MyGuildData->id, 0);
}

TEST_F(BootTest, AnUnknownRefusalQuitsByItself) {
  game.Server.Control().Add({.path = "/auth/login", .result = -42});
  StartAs("ready-hour");
  ASSERT_TRUE(ComesToRead("Something went wrong.(-42)"));
  EXPECT_FALSE(Device::TakeQuitRequest());
  EXPECT_TRUE(BootedGame::RunUntil(&Device::TakeQuitRequest, 3));
}

TEST_F(BootTest, WithoutItsRootTheBootGoesNoFurther) {
  ContentFiles::Put("templates/Root.json", "{");
  Start();
  ASSERT_TRUE(ComesToRead("Failed    100%"));
  EXPECT_FALSE(Root::Instance());
  EXPECT_THAT(Requests(""), IsEmpty());
}

// --- Newer tables

class BootDownloadTest : public BootTest {
 protected:
  BootDownloadTest() : BootTest({.archiveFolder = ContentFiles::Folder() / "archives"}) {}
};

TEST_F(BootDownloadTest, TablesAreFetchedOnceAndAgainWhenOneIsCutShort) {
  StartAs("ready-hour");
  ASSERT_TRUE(ComesToRead("KB (100.0%)"));
  EXPECT_TRUE(BootedGame::RunUntil([&] { return Onlooker::Reads(" 50%"); })) << "the bar goes back, and on";
  ASSERT_TRUE(Reaches("Stage"));
  EXPECT_THAT(Requests("tables.zip"), testing::Not(IsEmpty()));

  const std::string table = ContentFiles::Read("Data/ProtoType/FarmLevelData.txt").value();
  Files::Write(CDNManager::SavePath() / "FarmLevelData.dat", DataFiles::Encrypt(table + "no;row\n"));
  // A player who declines an offered update is still told that a table is damaged, and can play after the next start.
  game.Server.Control().ChangeRemoteConfiguration(Json::MakeObject({{"ANDROID_CURR_VERSION", "99"}}));
  const auto declines = [] { return ComesToRead("A new version") && Onlooker::Press("CancelBtn"); };
  Start();
  ASSERT_TRUE(declines() && ComesToRead("FarmLevelData"));
  RunningGame::Run(1);
  EXPECT_THAT(Requests("tables.zip"), IsEmpty());
  EXPECT_THAT(Requests("/auth/login"), IsEmpty());

  Start();
  EXPECT_TRUE(declines() && Reaches("Stage"));
}

// --- Boots that end in a dialog

struct DeadEnd {
  std::string name;
  std::function<void(GameServer&)> cause;
  std::string words;
};
void PrintTo(const DeadEnd& end, std::ostream* stream) {
  *stream << end.name;
}

auto Meets(Fault fault) {
  return [fault](GameServer& server) { server.Control().Add(fault); };
}

void ForceUpdate(GameServer& server) {
  server.Control().ChangeRemoteConfiguration(
      Json::MakeObject({{"ANDROID_CURR_VERSION", "99"}, {"FORCEUPDATE_AOS", true}}));
}

// The content server gives every game the newest tables, whatever it can read.
void ForceUpdateForTables(GameServer& server) {
  ForceUpdate(server);
  ContentFiles::Put("Data/ProtoType/RouletteQuestData.txt", "header\n0;ANewGoal;0;1;300002;1");
}

class BootDeadEndTest : public BootTest, public testing::WithParamInterface<DeadEnd> {};

TEST_P(BootDeadEndTest, TellsWhySavesNothingAndQuits) {
  GetParam().cause(game.Server);
  StartAs("ready-month");
  ASSERT_TRUE(ComesToRead(GetParam().words)) << errors;
  RunningGame::Run(3);
  EXPECT_TRUE(Onlooker::Reads(GetParam().words));
  EXPECT_TRUE(world->Find<LoadingProgressBar>());
  EXPECT_FALSE(Device::TakeQuitRequest());
  ASSERT_TRUE(Onlooker::Press("OKBtn"));
  EXPECT_TRUE(Device::TakeQuitRequest());
  const bool isLoaded = root().UserData && root().UserData->DataInit;
  root().OnApplicationQuit();
  if (!isLoaded) EXPECT_THAT(Requests("/user/update/savedata"), IsEmpty());
}

const DeadEnd deadEnds[] = {
    {"NoServer", Meets({.path = "", .times = 99, .cut = Fault::Cut::Request}), "connection"},
    {"NoConfiguration", Meets({.path = "/auth/remote_data", .result = -1}), "Error Load Remote Data"},
    {"HalfAConfiguration", Meets({.path = "/auth/remote_data", .data = "{}"}), "went wrong"},
    {"ForcedUpdate", ForceUpdate, "A new version"},
    {"TablesOfTheNextVersion", ForceUpdateForTables, "A new version"},
    {"Maintenance", Meets({.path = "/auth/login", .result = ServerErrorCode::MAINTENANCE}), "until 12:00"},
    {"OverlappedLogin", Meets({.path = "/auth/login", .result = ServerErrorCode::OVERLAPPED_LOGIN}), "another device"},
    {"Blocked", Meets({.path = "/auth/login", .result = ServerErrorCode::BLOCKED_USER}), "is blocked"},
    {"StateDoesNotCome", Meets({.path = "/user/get/savedata", .times = 99, .httpStatus = 500}), "connection"},
    {"MissingWindow", [](GameServer&) { ContentFiles::Put("templates/Popup/TowerPopup.json", "{"); }, "TowerPopup"},
};
INSTANTIATE_TEST_SUITE_P(, BootDeadEndTest, testing::ValuesIn(deadEnds), testing::PrintToStringParamName());

TEST_F(BootTest, AStateThatCannotBeReadIsLeftAsItIs) {
  StartAs("ready-hour");
  ASSERT_TRUE(Reaches("Stage"));
  bool isStored = false;
  root().HttpRequest->Send({.path = "/user/update/savedata",
                            .body = R"({"savedata":[{"type":"skill_collect","data":{"no card":"at all"}}]})",
                            .OnDone = [&] { isStored = true; }});
  ASSERT_TRUE(BootedGame::RunUntil([&] { return isStored; }));
  Start();
  ASSERT_TRUE(ComesToRead(100900));
  RunningGame::Run(2);
  root().OnApplicationQuit();
  EXPECT_THAT(Requests("/user/update/savedata"), IsEmpty());
  EXPECT_THAT(Requests("/user/update_assets"), IsEmpty());
}

}  // namespace
}  // namespace kestrune
