#include <filesystem>

#include "engine/base/Files.h"
#include "engine/base/ZipArchive.h"
#include "game/app/device/AppInfo.h"
#include "game/net/CDNManager.h"
#include "server/GameServer.h"
#include "server/TestControl.h"
#include "tests/game/net/OnlineTest.h"

namespace kestrune {
namespace {

class RemoteDataTest : public OnlineTest {
 protected:
  RemoteDataTest() {
    root->CDNManager = root->object->Add<CDNManager>();
    root->CDNManager->baseUrl = server.ContentAddress();
    http->URL = http->LIVE_URL = server.Address();
    std::filesystem::create_directories(CDNManager::SavePath());
  }
  ~RemoteDataTest() override {
    std::filesystem::remove_all(archives);
    std::filesystem::remove_all(CDNManager::SavePath());
  }

  void PutArchive(const std::string& path, const std::vector<std::pair<std::string, std::string>>& files) {
    Files::Write(archives / "AOS" / path, ZipArchive::Make(files));
  }
  // What a start of the game does before it loads its tables; returns the data version then.
  std::string Start() {
    root->RemoteData = Held<RemoteData>::Make();
    root->RemoteData->Load();
    EXPECT_TRUE(WaitFor([&] { return root->RemoteData->LoadDone; })) << trace;
    root->CDNManager->StartDownload();
    EXPECT_TRUE(WaitFor([&] { return root->CDNManager->isDone; }));
    return root->VersionInfoDic[VersionInfoType::ResVersion];
  }
  static std::string Table(const char* name) { return Files::Read(CDNManager::SavePath() / name).value_or("none"); }

  const Files::Path archives = Files::DataFolder() / "archives";
  GameServer server{{.archiveFolder = archives}};
};

TEST_F(RemoteDataTest, TakesOverWhatTheServerSaysAndKeepsTheRest) {
  server.Control().ChangeRemoteConfiguration(*Json::Parse(
      R"({"AUTOSAVETIME":"45","DAILY_FREE_DIA":null,"FREE_GUILDDUNGEON":null,"GUILD_DONATE_DIA":{"no":"number"}})"));
  Start();
  const RemoteData& remote = *root->RemoteData;
  EXPECT_EQ(remote.AutoSaveTime, 45);
  EXPECT_EQ(remote.DailyFreeDia, 100);
  EXPECT_FALSE(remote.FreeGuildDungeon);
  EXPECT_EQ(remote.GuildDonateDia, 100);
  ASSERT_EQ(remote.ChannelDatas.size(), 3u);
  EXPECT_EQ(remote.ChannelDatas.back().ID, 2);
  EXPECT_EQ(remote.UpdateNotice_Info.at("version"), "0");
  EXPECT_THAT(remote.ChatServerURL, testing::StartsWith("ws://127.0.0.1:"));
}

TEST_F(RemoteDataTest, AsksTheTestServerWhenThisIsATestVersion) {
  GameServer test{{}};
  test.Control().ChangeRemoteConfiguration(*Json::Parse(R"({"AUTOSAVETIME":7})"));
  http->TEST_URL = test.Address();
  server.Control().ChangeRemoteConfiguration(Json::MakeObject({{"AOS_TEST_VERSION", AppInfo::Version}}));
  Start();
  EXPECT_TRUE(http->IsTestURL());
  EXPECT_EQ(root->RemoteData->AutoSaveTime, 7);
}

TEST_F(RemoteDataTest, EndsTheStartWhenThereIsNoConfiguration) {
  server.Control().Add({.path = "/auth/remote_data", .result = -4});
  root->RemoteData->Load();
  EXPECT_TRUE(WaitFor([&] { return trace.find("quit") != trace.npos; }));
  EXPECT_EQ(Taken(), "veil 'Error Load Remote Data' quit bare ");
}

TEST_F(RemoteDataTest, AMissingArchiveKeepsNoLaterOneAway) {
  Files::Write(CDNManager::SavePath() / "Hero.csv", "an older form");
  PutArchive("12/old.zip", {{"Hero.dat", "twelve"}});
  PutArchive("13/tables.zip", {{"Hero.dat", "thirteen"}, {"Fund/Ruby.dat", "ruby"}, {"../outside.dat", "no"}});
  Files::Write(archives / "AOS/14/tables.zip", "half an archive");
  PutArchive("15/tables.zip", {{"Hero.dat", "fifteen"}});
  root->VersionInfoDic[VersionInfoType::ResVersion] = "12";
  float progress = 0;
  root->CDNManager->onProgressChanged = [&](float part, std::int64_t, std::int64_t) { progress = part; };
  EXPECT_EQ(Start(), "13");
  EXPECT_EQ(Table("Hero.dat") + Table("Fund/Ruby.dat") + Table("Hero.csv"), "fifteenrubynone");
  EXPECT_FALSE(Files::Exists(Files::DataFolder() / "outside.dat"));
  EXPECT_GT(progress, 0.3f);

  PutArchive("14/tables.zip", {{"Hero.dat", "fourteen"}});
  EXPECT_EQ(Start(), "15");
  EXPECT_EQ(Table("Hero.dat"), "fifteen");
  EXPECT_FLOAT_EQ(progress, 1);
  Start();
  EXPECT_THAT(root->CDNManager->downloadItems, testing::IsEmpty());
}

TEST_F(RemoteDataTest, TakesOnlyPlainNamesOfArchives) {
  root->CDNManager->ParseCDNJson(R"({"AOS":[{"VER":2,"FILES":["b.zip","../c.zip","b.zip",""]},)"
                                 R"({"VER":1,"FILES":["a.zip","b.zip"]}],"IOS":[{"VER":9,"FILES":["d.zip"]}]})");
  std::string listed;
  for (const DownloadItem& item : root->CDNManager->downloadItems) listed += item.GetFileNameWithPath() + " ";
  EXPECT_EQ(listed, "1/a.zip 1/b.zip 2/b.zip ");
}

TEST_F(RemoteDataTest, ChoosesTheEventOfTheMoment) {
  RemoteData& remote = *root->RemoteData;
  remote.ConsumeEventList = {{.Type = 1, .StartTime = "202501010000", .EndTime = "202502010000"},
                             {.Type = 2, .StartTime = "202502010000", .EndTime = "202503010000"},
                             {.Type = 3, .StartTime = "202502010000", .EndTime = "202504010000"}};
  remote.TotalSpendEventList = {{.Type = 5, .StartTime = "202502010000", .EndTime = "202503010000"}};
  const auto choose = [&](const char* now) {
    root->TimeManager->NowTime = TimeManager::ConvertKoreanDateToUnix(now);
    remote.SetCurrentConsumeEvent();
    remote.SetCurrentTotalSpendEvent();
    return remote.ConsumeEvent();
  };
  EXPECT_EQ(choose("202501150000"), 0);
  root->TimeManager->timeInit = true;
  EXPECT_EQ(choose("202501312359"), 1);
  EXPECT_EQ(choose("202502010000"), 2);
  EXPECT_EQ(choose("202503010000"), 3);
  // When no event is running, the last one stays. In the other list, the first one is taken.
  EXPECT_EQ(choose("202601010000"), 3);
  EXPECT_EQ(remote.CurrentTotalSpendEvent->Type, 5);
}

}  // namespace
}  // namespace kestrune
