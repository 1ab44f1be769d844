#include "engine/base/Settings.h"
#include "engine/base/Tasks.h"
#include "game/net/requests/OpenSave.h"
#include "game/state/documents/Topics.h"
#include "game/state/storage/SavedTopics.h"
#include "server/Database.h"
#include "server/TestControl.h"
#include "server/seed/Hero.h"
#include "tests/game/state/AppRun.h"
#include "tests/game/state/NewDevice.h"

namespace kestrune {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::Field;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;
using testing::SizeIs;
using Topic = UserData::DataType;

const std::string topicPath = "/user/update/savedata", assetPath = "/user/update_assets";

class SavingTest : public NewDevice, public testing::Test {
 protected:
  SavingTest() {
    Restart();
    app->saves.Save(true);
    Uploads();
  }
  ~SavingTest() override { Uploads(); }
  UserData& Restart(int longestWait = 0, unsigned seed = 1) {
    // The stepped clock may be ahead of what is written in the background.
    Tasks::WaitForWorkers();
    return app.emplace(*server, longestWait, seed).user;
  }
  void Change(int value) {
    SaveManager::SetValue(app->user.FarmExp, value, Topic::Farm);
    SaveManager::SetAssetEncrypted(app->user.Dia, value, Item::Dia);
  }
  void ExpectAfterRestart(int value) {
    const UserData& user = Restart();
    EXPECT_EQ(user.FarmExp, value);
    EXPECT_EQ(user.Dia, value);
  }
  std::string KeptFile(std::string_view ending = ".dat") const {
    return fmt::format("OpenSave{}{}", app->user.GetAccountInfo(UserData::AccountInfoType::AccountID), ending);
  }
  // Makes a new player's first save, or the first after a quit or a pause. It sends the assets only after the
  // documents.
  void SaveFirst() {
    Change(9);
    app->saves.Save();
    app->Step(5);
    Uploads();
  }
  // The paths of those since the last call.
  std::vector<std::string> Uploads() {
    std::vector<std::string> paths;
    for (const ServerRequest& request : server->Control().TakeRequests()) {
      // A server may refuse an empty list, and a refused save ends the play.
      EXPECT_THAT(request.body, Not(HasSubstr(R"("assets":[])")));
      for (const std::string& path : {topicPath, assetPath})
        if (request.path.ends_with(path)) paths.push_back(path);
    }
    return paths;
  }

  const GameServer::Options options{.dataFile = (Files::MakeFolder(Files::DataFolder()), File("server.db"))};
  std::optional<GameServer> server{options};
  std::optional<AppRun> app;
};

TEST_F(SavingTest, APlayerGoesOnWhereHeWasAfterAppAndServerHaveEnded) {
  GrowHero(app->root, 120, 3);
  app->root.AddInitialCustom();
  app->root.AddGold(7e9);
  for (const Topic topic : AllTopics) SaveManager::AddChangedDataType(topic);
  for (const auto& [name, code] : NamesOf(Item{}).All()) SaveManager::AddChangedAssetType(Item(code));
  app->saves.Save();
  ASSERT_TRUE(app->RunUntil([&] { return app->IsSaved(); }));
  std::map<Topic, std::string> saved;
  for (const Topic topic : AllTopics) saved[topic] = app->user.GetSaveData(topic);

  app.reset();
  server.emplace(options);
  UserData& user = Restart();
  ASSERT_TRUE(user.DataInit);
  for (const Topic topic : AllTopics) EXPECT_EQ(user.GetSaveData(topic), saved[topic]);
}

TEST_F(SavingTest, NothingChangedSendsNothing) {
  bool answered = false;
  app->saves.SaveDatas(false, [&] { answered = true; });
  EXPECT_TRUE(answered);
  app->saves.Save();
  app->Step(3);
  EXPECT_THAT(Uploads(), IsEmpty());
}

TEST_F(SavingTest, AChangeDuringAnUploadIsSentByTheNextOne) {
  SaveFirst();
  SaveManager::SetValue(app->user.CookExp, 1, Topic::Cook);
  Change(1);
  app->saves.Save();
  Change(2);
  app->Step(5);
  EXPECT_THAT(app->saves.ChangedDataTypes.List(), ElementsAre(Topic::Farm, Topic::Time));
  EXPECT_THAT(app->saves.ChangedAssetTypes.List(), ElementsAre(Item::Dia));
  app->root.OnApplicationQuit();
  ExpectAfterRestart(2);
}

TEST_F(SavingTest, AnOlderBodyNeverOverwritesANewerOne) {
  for (int round = 1; round <= 6; ++round) {
    Restart(8, round);
    // The first sends fail, so that their repeats would come last.
    for (const std::string& path : {topicPath, assetPath}) server->Control().Add({.path = path, .httpStatus = 500});
    for (int value = 1; value <= 3; ++value) {
      Change(10 * round + value);
      value == 3 && round % 2 ? app->root.OnApplicationPause(true) : app->saves.Save();
      app->Step();
    }
    app->Step(60);
    EXPECT_TRUE(app->IsSaved());
    ExpectAfterRestart(10 * round + 3);
  }
}

// A busy server may carry out an upload long after its connection has gone.
TEST_F(SavingTest, ACutUploadChangesNothingWhenItArrivesLate) {
  const std::string address = app->http.URL;
  enum class Cut { Pause, PauseOffline, LongOutage };
  for (const Cut cut : {Cut::Pause, Cut::PauseOffline, Cut::LongOutage}) {
    SaveFirst();
    for (const std::string& path : {topicPath, assetPath}) server->Control().Add({.path = path, .httpStatus = 500});
    Change(1);
    app->saves.Save();
    app->Step(3);
    const std::vector<ServerRequest> late = server->Control().TakeRequests();
    ASSERT_THAT(late, SizeIs(2));
    if (cut != Cut::Pause) app->http.URL = "http://127.0.0.1:1/api/v1";
    if (cut == Cut::LongOutage)
      ASSERT_TRUE(app->RunUntil([&] { return app->Seen.find("lost") != std::string::npos; }));
    else
      app->root.OnApplicationPause(true);
    app->http.URL = address;
    app->root.OnApplicationPause(false);
    Change(2);
    app->saves.Save();
    ASSERT_TRUE(app->RunUntil([&] { return app->IsSaved(); }));
    for (const ServerRequest& request : late) {
      HttpCall call{"POST", address + (request.path.ends_with(topicPath) ? topicPath : assetPath), {}, request.body};
      for (const char* name : {"X-API-KEY", "Authorization", "Idempotency-Key"})
        call.headers.push_back({name, std::string(request.Header(name))});
      EXPECT_TRUE(app->http.Transport->SendAndWait(call).IsSuccess());
    }
    app->root.OnApplicationQuit();
    ExpectAfterRestart(2);
  }
}

TEST_F(SavingTest, AFailedOrHalfReadLoadUploadsNothing) {
  Change(5);
  app->saves.Save(true);
  const auto storeLab = [&](const char* document) {
    app->http.Send({.path = topicPath,
                    .atStart = true,
                    .body = std::string(R"({"savedata":[{"type":"castle_lab","data":)") + document + "}]}"});
    app->Step(3);
  };
  const auto expectNoUpload = [&] {
    EXPECT_FALSE(Restart().DataInit);
    Uploads();
    app->root.StartAutoSave();
    Change(0);
    app->saves.Save();
    app->root.OnApplicationPause(true);
    app->root.OnApplicationPause(false);
    app->Step(700);
    app->root.OnApplicationQuit();
    EXPECT_THAT(Uploads(), IsEmpty());
  };
  storeLab(R"({"LabDic":"{\"1\":"})");
  expectNoUpload();
  EXPECT_THAT(app->user.LoadError, HasSubstr("Lab: LabDic"));
  storeLab("{}");
  for (const Fault& fault :
       {Fault{.path = "/user/get/savedata", .data = "[]"}, Fault{.path = "/user/get/savedata", .result = -9999}}) {
    server->Control().Add(fault);
    expectNoUpload();
  }
  ExpectAfterRestart(5);
}

TEST_F(SavingTest, ASaveThatOutlivesItsLoginBringsNoNewPlayersState) {
  for (const std::string& path : {topicPath, assetPath}) server->Control().Add({.path = path, .httpStatus = 500});
  Change(6);
  app->saves.Save();
  Change(7);
  app->saves.Save();
  // The game begins anew, as after a log-out.
  app->user.DataInit = false;
  app->root.UserData = Held<UserData>::Make();
  app->Step(20);
  ExpectAfterRestart(7);
}

TEST_F(SavingTest, PausingWithoutANetworkKeepsStateAndApp) {
  Change(3);
  app->Seen.clear();
  const std::string address = std::exchange(app->http.URL, "http://127.0.0.1:1/api/v1");
  app->root.OnApplicationPause(true);
  EXPECT_EQ(app->Seen, "");
  EXPECT_TRUE(app->user.DataInit && app->root.AppPause);
  EXPECT_FALSE(app->IsSaved());

  app->http.URL = address;
  app->root.OnApplicationPause(false);
  EXPECT_TRUE(
      app->RunUntil([&] { return app->user.FarmExp == 3 && !app->saves.ChangedDataTypes.Contains(Topic::Farm); }));
  app->Step(3);
  ExpectAfterRestart(3);
}

TEST_F(SavingTest, WhatWasPlayedWithoutANetworkOutlastsTheEndOfTheGame) {
  struct Row {
    const char* name;
    std::function<void(AppRun&)> end;
  };
  const Row rows[] = {
      {"closed", [](AppRun& app) { app.root.OnApplicationQuit(); }},
      {"killed in the background", [](AppRun& app) { app.root.OnApplicationPause(true); }},
      {"killed before it has heard that the account has left the default channel",
       [](AppRun& app) {
         app.user.SetAccountInfo(UserData::AccountInfoType::Channel, "-1");
         app.root.OnApplicationPause(true);
       }},
      {"killed", [](AppRun& app) { app.saves.Save(), app.Step(40); }},
      {"killed after a night",
       [](AppRun& app) {
         app.root.AppPauseTime -= 8 * 3600;
         app.root.OnApplicationPause(false);
         app.saves.Save(), app.Step(40);
       }},
      {"sent away by the server",
       [this](AppRun& app) {
         app.http.URL = app.http.LIVE_URL;
         server->Control().Add({.path = "/mails/check_unread", .result = -15});
         app.http.CheckUnreadMailExist({});
         EXPECT_TRUE(app.RunUntil([&app] { return app.HasEnded(); }));
       }},
  };
  SaveFirst();
  int value = 10;
  for (const auto& [name, end] : rows) {
    SCOPED_TRACE(name);
    app->http.URL = "http://127.0.0.1:1/api/v1";
    Change(++value);
    end(*app);
    ExpectAfterRestart(value);
    EXPECT_FALSE(Files::Exists(File(KeptFile())));
    ExpectAfterRestart(value);
  }
}

TEST_F(SavingTest, ALaterSaveOfAnotherDeviceOrAnHourOfRefusalsEndsWhatWasKept) {
  const auto playOffline = [this](int value) {
    app->http.URL = "http://127.0.0.1:1/api/v1";
    Change(value);
    app->root.OnApplicationQuit();
  };
  SaveFirst();
  for (const int value : {1, 2, 3}) playOffline(value);
  const auto kept = Files::Read(File(KeptFile()));
  ASSERT_TRUE(kept);
  OpenSave::Forget(app->user);
  const std::string device = Settings::GetText("DeviceNumber");
  Settings::SetText("DeviceNumber", "10000000000");
  Restart();
  Change(4);
  app->root.OnApplicationQuit();
  Settings::SetText("DeviceNumber", device);
  Files::Write(File(KeptFile()), *kept);
  ExpectAfterRestart(4);
  EXPECT_FALSE(Files::Exists(File(KeptFile())));
  // Nor does it come back later where it could not be deleted.
  Time::SetDeviceSeconds(Time::DeviceSeconds() + 60);
  Change(8);
  app->root.OnApplicationQuit();
  Files::Write(File(KeptFile()), *kept);
  ExpectAfterRestart(8);

  // A server in trouble may refuse anything for a while, but what it never takes must not end every start.
  const auto expectRefusals = [this](const std::vector<int>& minutes) {
    server->Control().Add({.path = topicPath, .result = -9999});
    EXPECT_FALSE(Restart().DataInit);
    const std::int64_t start = app->root.TimeManager->NowTime;
    for (const int minute : minutes) {
      app->root.TimeManager->NowTime = start + 60 * minute;
      server->Control().Add({.path = topicPath, .result = -9999});
      app->user.LoadUserDataFromServer();
      app->Step(10);
      EXPECT_FALSE(app->user.DataInit) << minute;
    }
  };
  playOffline(5);
  expectRefusals({1, 59});
  ExpectAfterRestart(5);
  playOffline(6);
  // The clock is put back.
  expectRefusals({-600, -541});
  app->root.TimeManager->NowTime += 120;
  server->Control().Add({.path = topicPath, .result = -9999});
  app->user.LoadUserDataFromServer();
  ASSERT_TRUE(app->RunUntil([this] { return app->user.DataInit; }));
  ExpectAfterRestart(5);
}

TEST_F(SavingTest, WhatWasKeptOutlastsTheAnswerToAnOlderUpload) {
  SaveFirst();
  // The connection goes while the first answer is on its way, and the game dies when it comes back.
  server->Control().Add({.path = topicPath, .times = 2, .cut = Fault::Cut::Reply});
  Change(1);
  app->saves.Save();
  app->Step(2);
  while (server->Control().TakeFault(topicPath)) continue;
  const std::string address = std::exchange(app->http.URL, "http://127.0.0.1:1/api/v1");
  Change(2);
  app->Step(20);
  app->http.URL = address;
  ASSERT_TRUE(app->RunUntil([&] { return !app->http.IsBusy(); }));
  ExpectAfterRestart(2);
}

TEST_F(SavingTest, WhatWasKeptOutlastsThePlayOfAnotherAccount) {
  using enum UserData::AccountInfoType;
  const auto playOffline = [this](int value, const std::string& nextPlayer) {
    SaveFirst();
    app->http.URL = "http://127.0.0.1:1/api/v1";
    Change(value);
    app->root.OnApplicationQuit();
    app->user.SetAccountInfo(PlayerID, nextPlayer);
    app->user.SaveAccountData();
  };
  const std::string player = app->user.GetAccountInfo(PlayerID);
  playOffline(3, "another");
  ExpectAfterRestart(0);
  playOffline(4, player);
  ExpectAfterRestart(3);
  playOffline(5, "another");
  ExpectAfterRestart(4);
}

TEST_F(SavingTest, AKeptStateThatCouldNotBeReadForAWhileDoesNotComeBack) {
  SaveFirst();
  app->http.URL = "http://127.0.0.1:1/api/v1";
  Change(3);
  app->root.OnApplicationQuit();
  for (const char* ending : {".dat", ".bak"}) Damage(KeptFile(ending));
  ExpectAfterRestart(9);
  Change(4);
  app->root.OnApplicationQuit();
  for (const char* ending : {".dat.damaged", ".bak.damaged"})
    if (Files::Exists(File(KeptFile(ending)))) Damage(KeptFile(ending));
  ExpectAfterRestart(4);
}

TEST_F(SavingTest, WhatWasKeptIsWholeWhicheverSaveTheServerHas) {
  Database data(options.dataFile);
  SaveManager::SetValue(app->user.CookExp, 1, Topic::Cook);
  SaveFirst();
  app->root.OnApplicationQuit();
  for (const char* table : {"documents", "assets"})
    data.Run(fmt::format("CREATE TABLE old_{0} AS SELECT * FROM {0}", table));
  Restart();
  SaveManager::SetValue(app->user.CookExp, 5, Topic::Cook);
  app->saves.Save();
  ASSERT_TRUE(app->RunUntil([&] { return app->IsSaved(); }));
  app->http.URL = "http://127.0.0.1:1/api/v1";
  Change(6);
  app->root.OnApplicationQuit();
  // The operator goes back to a backup.
  for (const char* table : {"documents", "assets"}) {
    data.Run(fmt::format("DELETE FROM {}", table));
    data.Run(fmt::format("INSERT INTO {0} SELECT * FROM old_{0}", table));
  }
  ExpectAfterRestart(6);
  EXPECT_EQ(app->user.CookExp, 5);

  // There is no backup, and the player goes on without it.
  app->http.URL = "http://127.0.0.1:1/api/v1";
  Change(7);
  app->root.OnApplicationQuit();
  data.Run("DELETE FROM documents");
  EXPECT_TRUE(Restart().IsLoadIncomplete);
  app->user.AcceptsIncompleteLoad = true;
  app->user.LoadUserDataFromServer();
  ASSERT_TRUE(app->RunUntil([this] { return app->user.DataInit; }));
  EXPECT_EQ(app->user.FarmExp, 7);
  EXPECT_EQ(app->user.CookExp, 5);

  // Whoever deletes his account does not find it again.
  app->http.URL = "http://127.0.0.1:1/api/v1";
  Change(8);
  app->root.OnApplicationPause(true);
  ASSERT_TRUE(Files::Exists(File(KeptFile())));
  app->http.URL = app->http.LIVE_URL;
  for (const std::string& path : {topicPath, std::string("/user/ping")})
    server->Control().Add({.path = path, .times = 99, .httpStatus = 503});
  app->saves.SaveDatas(false);
  app->http.PingCheck({});
  app->http.DeleteAccount([this](bool, int) { app->user.DataInit = false; });
  app->Step(30);
  Tasks::WaitForWorkers();
  EXPECT_FALSE(app->http.IsBusy());
  EXPECT_FALSE(Files::Exists(File(KeptFile())));
}

TEST_F(SavingTest, AfterANightTheTokenIsRenewedFirst) {
  constexpr int night = 8 * 3600;
  // In the third night the computer is shut with the game in view.
  for (const int nights : {1, 2, 3}) {
    const std::int64_t evening = app->root.TimeManager->NowTime;
    if (nights < 3) app->root.OnApplicationPause(true);
    app->root.AppPauseTime -= night;
    server->Control().SetClockOffset(nights * (night + 60));
    nights < 3 ? app->root.OnApplicationPause(false) : app->Step();
    // What has run out meanwhile must not look as if it still ran, however long the server needs.
    EXPECT_GE(app->root.TimeManager->NowTime, evening + night);
    // Play goes on at once, saves, and asks for other things.
    Change(nights);
    app->saves.Save();
    bool answered = false;
    app->http.CheckUnreadMailExist([&answered](int) { answered = true; });
    app->Step(10);
    ASSERT_FALSE(app->HasEnded()) << app->Seen;
    EXPECT_TRUE(answered);
    EXPECT_GE(app->root.TimeManager->NowTime, evening + night);
    EXPECT_GT(app->root.TimeManager->AccessTokenExpireTime, evening + night + 600);
    ExpectAfterRestart(nights);
  }
}

TEST_F(SavingTest, WhoeverLeavesRightAfterANightLosesNothing) {
  constexpr int night = 8 * 3600;
  enum Leaves { AtOnce, WhileTheTokenIsRenewed, AndIsKilledInTheBackground };
  for (const Leaves leaves : {AtOnce, WhileTheTokenIsRenewed, AndIsKilledInTheBackground}) {
    SCOPED_TRACE(leaves);
    Change(10 + leaves);
    app->root.AppPauseTime -= night;
    server->Control().SetClockOffset((leaves + 1) * (night + 60));
    if (leaves == WhileTheTokenIsRenewed) app->Step();
    EXPECT_EQ(app->root.TimeManager->refreshingToken, leaves == WhileTheTokenIsRenewed);
    leaves == AndIsKilledInTheBackground ? app->root.OnApplicationPause(true) : app->root.OnApplicationQuit();
    ExpectAfterRestart(10 + leaves);
  }
}

// Connections die unnoticed when the device changes its network.
TEST_F(SavingTest, TheLastSaveFindsAWayPastADeadConnection) {
  server->Control().Add({.path = topicPath, .delayMilliseconds = 9000, .cut = Fault::Cut::Request});
  Change(5);
  app->root.OnApplicationQuit();
  ExpectAfterRestart(5);
}

TEST_F(SavingTest, AnAnswerFromBeforeAPauseDoesNotSetTheClockBack) {
  const TimeManager& clock = *app->root.TimeManager;
  const std::int64_t before = clock.NowTime;
  app->root.TimeManager->CheckHttpServerTime();
  // The save on pausing takes the answer in.
  Change(1);
  app->root.OnApplicationPause(true);
  app->root.AppPauseTime -= 600;
  server->Control().SetClockOffset(600);
  server->Control().Add({.path = "/user/ping", .httpStatus = 500});
  server->Control().TakeRequests();
  app->root.OnApplicationPause(false);
  app->Step(3);
  EXPECT_GE(clock.NowTime, before + 600);
  EXPECT_TRUE(app->RunUntil([&] { return !clock.checkingServerTime; }));
  EXPECT_GE(clock.NowTime, before + 600);
  // Only the return from the pause has asked for the time, and once more after the fault.
  app->Step(10);
  EXPECT_THAT(server->Control().TakeRequests(),
              Contains(Field(&ServerRequest::path, testing::EndsWith("/user/ping"))).Times(2));
}

TEST_F(SavingTest, LeavingAgainBeforeTheTokenIsRenewedKeepsStateAndApp) {
  constexpr int night = 8 * 3600;
  app->root.OnApplicationPause(true);
  app->root.AppPauseTime -= night;
  server->Control().SetClockOffset(night);
  server->Control().Add({.path = "/auth/refresh_token", .httpStatus = 500});
  app->root.OnApplicationPause(false);
  Change(4);
  app->root.OnApplicationPause(true);
  app->root.OnApplicationPause(false);
  app->Step(10);
  ASSERT_FALSE(app->HasEnded()) << app->Seen;
  ExpectAfterRestart(4);
}

TEST_F(SavingTest, ATokenThatRanOutUnnoticedIsRenewedAndTheCallRepeated) {
  server->Control().SetClockOffset(8 * 3600);
  Change(5);
  app->root.OnApplicationPause(true);
  app->root.OnApplicationPause(false);
  ASSERT_TRUE(app->RunUntil([&] { return app->IsSaved(); })) << app->Seen;
  EXPECT_FALSE(app->HasEnded()) << app->Seen;
  ExpectAfterRestart(5);
}

TEST_F(SavingTest, AStoredRecordTakesThePlaceOfTheServers) {
  app->root.LoadFromUserJson = true;
  app->root.DataJson =
      R"({"user":{"assets":[{"index":300002,"quantity":8}],"savedata":{"castle_farm":{"FarmExp":9}}}})";
  UserData& user = *(app->root.UserData = Held<UserData>::Make());
  user.LoadUserDataFromServer();
  ASSERT_TRUE(app->RunUntil([&] { return user.DataInit; }));
  EXPECT_EQ(user.Dia, 8);
  EXPECT_EQ(user.FarmExp, 9);
}

TEST_F(SavingTest, TheAutosaveCountsRealSecondsFromTheLastSave) {
  SaveFirst();
  app->root.RemoteData->AutoSaveTime = 6;
  app->root.StartAutoSave();
  app->root.SetTimeScale(0);
  app->Step(35);
  app->saves.Save();
  Change(1);
  app->Step(45);
  EXPECT_THAT(Uploads(), IsEmpty());
  app->Step(25);
  EXPECT_THAT(Uploads(), ElementsAre(assetPath, topicPath));

  // The autosave ends for good when it finds no loaded state.
  app->user.DataInit = false;
  app->Step(80);
  app->user.DataInit = true;
  Change(2);
  app->Step(80);
  EXPECT_THAT(Uploads(), IsEmpty());
}

TEST_F(SavingTest, TheReadyAccountsLoadWithoutRepairs) {
  for (const auto& [player, stage] : {std::pair("ready-hour", 5), std::pair("ready-month", 39)}) {
    app->user.SetAccountInfo(UserData::AccountInfoType::PlayerID, player);
    app->user.SaveAccountData();
    const UserData& user = Restart();
    ASSERT_EQ(user.LoadError, "");
    EXPECT_EQ(user.CurrentStage, stage);
    EXPECT_THAT(user.EquippedList, Contains(-1).Times(testing::Le(1)));
    EXPECT_EQ(user.Stat.at(16), app->root.GetAllCombatPower());
    EXPECT_NEAR(std::stod(user.LastPlayTime), double(app->root.TimeManager->NowTime), 3600);
    EXPECT_FALSE(app->saves.ChangedDataTypes.Contains(Topic::UserInfo));
  }
}

TEST_F(SavingTest, AssetsAndTopicsArriveTogetherOrNotAtAll) {
  Change(3);
  app->saves.Save(true);
  for (const bool topicsArrive : {true, false}) {
    SCOPED_TRACE(topicsArrive);
    Change(4);
    server->Control().Add({.path = topicsArrive ? assetPath : topicPath, .times = 3, .cut = Fault::Cut::Request});
    app->root.OnApplicationQuit();
    // What another device finds.
    OpenSave::Forget(app->user);
    ExpectAfterRestart(topicsArrive ? 4 : 3);
    Change(3);
    app->saves.Save(true);
  }
}

// When two saves ask for the same list, the answer to the first clears all marks while the second is still to be sent.
TEST_F(SavingTest, AnOlderListOfAssetsEndsWithThePause) {
  SaveFirst();
  Change(3);
  app->saves.Save();
  app->saves.Save();
  ASSERT_TRUE(app->RunUntil([&] { return app->saves.ChangedAssetTypes.IsEmpty(); }));
  server->Control().Add({.path = assetPath, .times = 2, .cut = Fault::Cut::Request});
  app->Step();
  app->root.OnApplicationPause(true);
  app->root.OnApplicationPause(false);
  server->Control().Add({.path = topicPath, .times = 100, .cut = Fault::Cut::Request});
  Change(4);
  app->Step(60);
  OpenSave::Forget(app->user);
  ExpectAfterRestart(3);
}

TEST_F(SavingTest, AnAmountCorrectedOnTheServerStandsUnlessTheGameHasDied) {
  Database data(options.dataFile);
  for (const bool dies : {false, true}) {
    Change(3);
    app->saves.Save();
    app->Step(5);
    if (!dies) app->root.OnApplicationQuit();
    data.Run("UPDATE assets SET amount = 8 WHERE code = ?", int(Item::Dia));
    EXPECT_EQ(Restart().Dia, dies ? 3 : 8);
  }
  app->root.OnApplicationQuit();
  // An empty list is damage and no correction, so the saved amounts stay.
  data.Run("DELETE FROM assets");
  EXPECT_EQ(Restart().Dia, 3);
}

TEST_F(SavingTest, WithoutReadableAssetsNothingIsLoaded) {
  for (const char* list : {R"([{"index":300001,"value":5},{"index":300002,"value":null}])", R"([{"index":300002}])"}) {
    app->user.DataInit = false;
    app->user.LoadUserItemDataFromServer(*Json::Parse(list));
    app->user.LoadUserDataFromServer();
    ASSERT_TRUE(app->RunUntil([&] { return !app->user.LoadError.empty(); }));
    EXPECT_FALSE(app->user.DataInit);
  }
}

TEST_F(SavingTest, AProfileThatIsMissingBesideProgressIsAFailedLoadOnAnyDevice) {
  const auto loads = [&](const char* tables) { return SavedTopics(app->user).AreAllIn(*Json::Parse(tables)); };
  Change(3);
  SaveManager::AddChangedDataType(Topic::Property);
  app->saves.Save(true);
  for (const char* tables : {"null", "{}", R"({"player_data":{},"castle_farm":{"FarmExp":3}})"})
    EXPECT_FALSE(loads(tables));
  app->http.DeleteAccount({});
  app->Step(3);
  EXPECT_TRUE(loads("null"));
  EXPECT_TRUE(loads(R"({"unit":{"MaxStage":0}})"));
  EXPECT_FALSE(loads(R"({"unit":{"MaxStage":12},"player_data":{}})"));
  EXPECT_TRUE(loads(R"({"unit":"{\"MaxStage\":12}","player_data":{"Pimbrook":{"PlayerLevel":9}}})"));
}

TEST_F(SavingTest, OnlyANewAccountOnAnotherServerMayLackWhatThisOneHas) {
  const auto loadsNothing = [&] { return SavedTopics(app->user).AreAllIn(Json()); };
  Change(3);
  SaveManager::AddChangedDataType(Topic::Property);
  app->saves.Save(true);
  app->user.KnownAssets.clear();
  const std::string here = std::exchange(app->http.URL, "https://game.example/api/v1");
  EXPECT_FALSE(loadsNothing()) << "the server may have moved";
  SavedTopics(app->user).RememberNew();
  EXPECT_TRUE(loadsNothing());
  app->http.URL = here;
  EXPECT_FALSE(loadsNothing());
  SavedTopics(app->user).RememberNew();
  EXPECT_FALSE(loadsNothing()) << "the list of accounts may have been incomplete, too";
}

TEST_F(SavingTest, AnAccountFileThatCannotBeWrittenIsToldOnce) {
  EXPECT_EQ(std::filesystem::status(File("Account.dat")).permissions(), std::filesystem::perms(0600));
  EXPECT_EQ(std::filesystem::status(File("server.db")).permissions(), std::filesystem::perms(0600));
  std::filesystem::create_directory(File("Account.dat.new"));
  app->user.SetAccountInfo(UserData::AccountInfoType::NickName, "Other");
  app->Seen.clear();
  app->saves.Save();
  app->saves.Save();
  EXPECT_EQ(app->Seen, "100903 ");
}

TEST_F(SavingTest, FusionRunesOfANewerGameAreKept) {
  app->user.FusionRunes.emplace_back().ID = 10006;
  for (int restarts = 0; restarts < 2; ++restarts) {
    SaveManager::AddChangedDataType(Topic::Property);
    app->saves.Save(true);
    EXPECT_EQ(Restart().FusionRunes.size(), 6u);
  }
  EXPECT_THAT(app->user.GetSaveData(Topic::Property), HasSubstr("10006"));
}

}  // namespace
}  // namespace kestrune
