#include <gmock/gmock.h>
#include <unistd.h>

#include <filesystem>

#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/scene/ContentFiles.h"
#include "engine/scene/World.h"
#include "game/app/Root.h"
#include "game/data/DataFiles.h"
#include "game/data/GameData.h"
#include "game/data/records/DragonTrainingData.h"
#include "game/data/records/FundData.h"
#include "game/data/records/HeroExpData.h"
#include "game/data/records/ItemTableData.h"

namespace kestrune {
namespace {

using testing::Contains;
using testing::HasSubstr;

class GameDataTest : public testing::Test {
 protected:
  GameDataTest() : folder(std::filesystem::temp_directory_path() / ("kestrune-" + std::to_string(getpid()))) {
    Files::SetDataFolder(folder);
  }
  ~GameDataTest() override {
    ContentFiles::RemovePut();
    std::filesystem::remove_all(folder);
  }

  void BuildIn(const std::string& name, const std::string& rows) {
    ContentFiles::Put("Data/ProtoType/" + name + ".txt", "header\n" + rows);
  }
  void Download(const std::string& name, std::string_view bytes) {
    Files::Write(folder / "asset" / (name + ".dat"), bytes);
  }
  void Load() {
    const Task<> load = data.LoadAllData(2);
    while (!load.IsDone()) Tasks::Pump();
  }

  const Log::Capture quiet{[](Log::Level, std::string_view) {}};
  const std::filesystem::path folder;
  int language = 10;
  GameData data{language};
};

TEST_F(GameDataTest, PrefersTheDownloadedFile) {
  BuildIn("HeroExpData", "1;10");
  BuildIn("FundReward/RubyFund", "0;{};{};{};{};10");
  Download("HeroExpData", DataFiles::Encrypt("\xEF\xBB\xBFheader\n1;20\n2;x\n3;30"));
  Download("FundReward/RubyFund", DataFiles::Encrypt("header\n0;{};{};{};{};20"));
  Load();
  EXPECT_EQ(data.GetTableDataByID<HeroExpData>(1)->Exp, 20);
  EXPECT_EQ(data.GetTableDataByID<HeroExpData>(3), nullptr);
  EXPECT_THAT(data.Faults(), Contains(HasSubstr("HeroExpData, line 3")));
  EXPECT_EQ(data.GetTableDataByID<FundData>(TableType::RubyFund, 0)->ExpVal, 20);
  EXPECT_EQ(data.GetTableDataByID<FundData>(TableType::HeroExp, 1), nullptr);
}

TEST_F(GameDataTest, SetsADamagedFileAside) {
  BuildIn("HeroExpData", "1;10");
  Download("HeroExpData", "no cipher text");
  World world;
  const Ref<Root> root = Object::Make("Root")->Add<Root>();
  root->VersionInfoDic[VersionInfoType::ResVersion] = "13";
  Load();
  EXPECT_TRUE(data.TableDataDic<HeroExpData>().empty()) << "the built-in copy may not fit the other tables";
  EXPECT_THAT(data.Faults(), Contains("HeroExpData is missing"));
  root->VersionInfoDic.clear();
  root->StartRoutine(root->LoadVersionInfo());
  EXPECT_EQ(root->VersionInfoDic[VersionInfoType::ResVersion], "0");
  EXPECT_EQ(DataFiles::Read("HeroExpData"), "header\n1;10") << "the next start has the built-in one again";
}

TEST_F(GameDataTest, KnowsATableThatLostWholeLines) {
  struct Case {
    const char *table, *manifest, *fault;
  };
  // The downloaded table and manifest. The built-in table has two of the three rows that its manifest counts.
  const Case cases[] = {{nullptr, nullptr, "HeroExpData has 2 of its 3 rows"},
                        {"header\n1;10", nullptr, nullptr},
                        {"header", nullptr, "HeroExpData has 0 of its 1 rows"},
                        {"header\n1;10", R"({"HeroExpData":2})", "HeroExpData has 1 of its 2 rows"},
                        {"header\n1;10", R"({"HeroExpData":1})", nullptr}};
  BuildIn("HeroExpData", "1;10\n2;20");
  ContentFiles::Put("Data/ProtoType/TableManifest.txt", R"({"HeroExpData":3})");
  for (const auto& [table, manifest, fault] : cases) {
    if (table) Download("HeroExpData", DataFiles::Encrypt(table));
    if (manifest) Download("TableManifest", DataFiles::Encrypt(manifest));
    Load();
    EXPECT_EQ(data.Faults(), fault ? std::vector<std::string>{fault} : std::vector<std::string>{});
  }
}

TEST_F(GameDataTest, GivesTextsWithoutAByteOrderMark) {
  Download("Lists/Words", DataFiles::Encrypt("\xEF\xBB\xBFword"));
  EXPECT_EQ(GameData::LoadTextFileSync("Lists", "Words"), "word");
  EXPECT_EQ(GameData::LoadTextFileSync("", "Words"), std::nullopt);
}

TEST_F(GameDataTest, SpeaksThePlayersLanguage) {
  BuildIn("LocalizeData", "7;kr;en;vi;th;jp;tw;cn;fr;it;es;pt;de;nl;id;my;tr;hi");
  Load();
  for (const auto& [number, text] : {std::pair{10, "en"}, {23, "kr"}, {44, "hi"}, {41, "tw"}, {6, "en"}, {42, "en"}}) {
    language = number;
    EXPECT_EQ(data.LocalizedText(7), text);
    EXPECT_EQ(data.GetEnText(7), "en");
  }
  EXPECT_EQ(data.LocalizedText(8), "");
}

TEST_F(GameDataTest, FindsItemsByType) {
  BuildIn("ItemData", "9;Dia;first;0;AddDia;;0\n300002;Dia;second;0;AddDia;;0\n1;999;odd;0;;;0");
  Load();
  EXPECT_EQ(data.GetItemTableData(Item::Dia)->Icon, "first");
  EXPECT_EQ(data.GetItemTableData(Item::Gold), nullptr);
}

TEST_F(GameDataTest, ReadsTheTrainingOfEachDragon) {
  BuildIn("DragonTrainingData1", "0;5;{ATK,HP,DEF};{1,2,3};10;5;0;1\n1;5;{Luck};{1};10;5;0;1");
  BuildIn("DragonTrainingData2", "0;7;{ATK,HP,DEF};{1,2,3};10;5;0;1");
  Load();
  EXPECT_EQ(data.DragonTrainingDataDic(0).size(), 1);
  EXPECT_EQ(data.DragonTrainingDataDic(1).Find(0)->MaxLevel, 7);
  EXPECT_TRUE(data.DragonTrainingDataDic(2).empty());
}

}  // namespace
}  // namespace kestrune
