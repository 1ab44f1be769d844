#include <gmock/gmock.h>

#include "engine/base/Log.h"
#include "game/data/GameData.h"
#include "game/data/records/DungeonLevelData.h"
#include "game/data/records/EventQuestData.h"
#include "game/data/records/IAPData.h"
#include "game/data/records/LabData.h"
#include "game/data/records/StageData.h"
#include "game/growth/hero/HeroClasses.h"
#include "game/growth/hero/PromotionInfo.h"
#include "game/net/RemoteData.h"
#include "game/rules/Dungeon.h"
#include "game/rules/TownTasks.h"
#include "game/state/SaveManager.h"
#include "game/state/documents/JsonForms.h"
#include "game/state/documents/Topics.h"
#include "server/seed/Hero.h"
#include "server/seed/SeedPlayer.h"
#include "tests/game/GameTest.h"

namespace kestrune {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::SizeIs;
using Topic = UserData::DataType;

class DocumentsTest : public GameTest {
 protected:
  // Texts that hold JSON are looked into. "LabDic/3/Level" is a path; "#" at its end counts.
  static std::string ValueAt(const Json& json, std::string_view path) {
    if (path.empty()) return json.IsText() ? json.AsText() : json.Write();
    const Unquoted content(json);
    if (path == "#") return std::to_string(content->Items().size() + content->Members().size());
    const std::string_view step = path.substr(0, path.find('/'));
    const Json& next = content->IsList() ? content->Items().at(ParseNumber<int>(step).value()) : (*content)[step];
    return ValueAt(next, path.substr(std::min(path.size(), step.size() + 1)));
  }
  // Documents are written with ' for ", and P for what every Property document must have.
  static Json Document(std::string text) {
    if (text.starts_with("{P"))
      text.replace(1, 1, "'PlayerLevel':1,'Exp':0,'CurrentStage':0,'EquippedList':[-1,-1,-1,-1,-1,-1,-1,-1,-1]");
    std::ranges::replace(text, '\'', '"');
    return text;
  }

  const Log::Capture quiet{[](Log::Level, std::string_view) {}};
  UserData& user = *root->UserData;
};

TEST_F(DocumentsTest, ANewPlayerHasARecordForEveryRow) {
  root->RemoteData->DefaultAccTicket = 7;
  root->RemoteData->CurrentConsumeEvent = ConsumeEventInfoData{.Type = 2, .StartTime = "", .EndTime = ""};
  root->SaveManger->ClearChangedDataTypes();
  const UserData fresh;
  const GameData& tables = *root->GameData;
  EXPECT_THAT(root->SaveManger->ChangedDataTypes.List(), ElementsAre(Topic::Dragon));
  EXPECT_EQ(fresh.AccelerateTicket, 7);
  EXPECT_EQ(fresh.DragonList.at(7).ID, 7);
  EXPECT_THAT(fresh.TripDragonList, SizeIs(8));
  EXPECT_THAT(fresh.HasEventDragon, ElementsAre(0, 0, 0));
  EXPECT_THAT(fresh.HasEventSword, ElementsAre(0));
  EXPECT_THAT(fresh.LabDic, SizeIs(tables.TableDataDic<LabData>().size()));
  EXPECT_THAT(fresh.DailyQuestDic, SizeIs(tables.TableDataDic<DailyQuestData>().size()));
  EXPECT_THAT(fresh.WeeklyPackBuyCount, SizeIs(std::ranges::count(tables.TableDataDic<IAPData>(), 2, &IAPData::Type)));
  ASSERT_FALSE(fresh.EventQuest.empty());
  for (const EventQuest& quest : fresh.EventQuest)
    EXPECT_EQ(tables.GetTableDataByID<EventQuestData>(quest.ID)->Type, 2);
  EXPECT_FALSE(fresh.FarmDatas.at(3).Locked);
  EXPECT_TRUE(fresh.FarmDatas.at(4).Locked);
}

// Other players' games and the server read this one.
TEST(Documents, ThePropertiesKeepTheirForm) {
  UserData user{StateTables{.DragonCount = 1, .EventDragonCount = 1}};
  user.SetAccountInfo(UserData::AccountInfoType::NickName, "Ann");
  user.ProfileIcon = 12;
  user.Exp = 2.5;
  user.EquippedList[1] = 5;
  for (const int id : {4, 5})
    user.InvenEquipmentDic.push_back(Held<Equipment>::Make(Equipment{.ID = id, .ATKStat = 9}));
  user.CoworkerDic[3].ID = 3;
  user.CoworkerDic[3].LV = 4;
  user.DragonRelicDic[0].LV = 3;
  user.CustomizeDic[CustomizeType::Head] = 501000;
  user.EquipmentSlotDatas.resize(1);
  user.FusionRunes.resize(1);
  EXPECT_EQ(
      user.GetSaveData(Topic::Property),
      R"({"PlayerLevel":1,"Exp":2.5,"Stat":"[40.0,6500.0,12.0,5.0,0.0,0.0,0.0,10.0,100.0,0.0,0.0,0.0,0.0,0.0,0.0,0.0,0.0]",)"
      R"("CurrentStage":0,"CurrentSection":0,"CurrDragonIdx":0,"EquippedList":"[-1,5,-1,-1,-1,-1,-1,-1,-1]",)"
      R"("CoworkerList":"[-1,-1,-1]","HeroSkillList":"[-1,-1,-1,-1,-1]","DragonRelicList":"[-1,-1,-1,-1,-1,-1]",)"
      R"("DragonSwordRuneList":"[-1,-1,-1,-1,-1,-1]","PVPSkillList":"[-1,-1,-1,-1,-1]","PVPCoworkerList":"[-1,-1,-1]",)"
      R"("PVPDragonIdx":0,"GuildSkillList":"[-1,-1,-1,-1,-1]","GuildCoworkerList":"[-1,-1,-1]","GuildDragonIdx":0,)"
      R"("GuildBossSkillList":"[-1,-1,-1,-1,-1]","GuildBossCoworkerList":"[-1,-1,-1]","GuildBossDragonIdx":0,)"
      R"("DragonLevel":1,"DragonExp":0,"DragonSwordLevel":1,"DragonSword":-1,"HeroClass":0,"TrainingLevel":1,)"
      R"("TrainingStat":[0,0,0],"Promotion":0,"HasEventDragon":"[0]",)"
      R"("EquipmentSlotDatas":"[{\"ID\":0,\"Level\":1,\"Fail\":0,\"Jewels\":[-1,-1,-1,-1]}]",)"
      R"("FusionRunes":"[{\"ID\":10000,\"Level\":0}]",)"
      R"("Equipments":"[{\"ID\":5,\"EID\":0,\"Lv\":1,\"ATK\":9.0,\"HP\":0.0,\"DEF\":0.0}]",)"
      R"("EquippedCoworker":"{\"3\":{\"ID\":3,\"Level\":4,\"ExpVal\":0,\"ContNew\":[0,0,0]}}","EquippedHeroSkill":"{}",)"
      R"("EquippedDragonRelics":"{\"0\":{\"ID\":0,\"Level\":3,\"ExpVal\":0,\"LV\":{\"Value\":3},\"Exp\":{\"Value\":0}}}",)"
      R"("Dragons":"[{\"ID\":0,\"TrainingLevel\":1,\"TrainingStat\":[0,0,0],\"IsNewDragon\":true,\"DtrainingTime\":\"0\"}]",)"
      R"("CostumeDic":"{\"Head\":501000}","WorldBossSkillList":"[-1,-1,-1,-1,-1]","WorldBossDragonList":"[-1,-1,-1,-1]",)"
      R"("TowerSkillList":"[-1,-1,-1,-1,-1]","ProfileIcon":"12","Nickname":"Ann","MembershipStar":0})");

  user.PVPRecords = {{7, 30, "Bob", 900, 1, 2, 5, 1700000000}};
  EXPECT_EQ(user.GetSaveData(Topic::PVPRecords),
            R"([{"Data":[7,30,"Bob",900,1,2,5,1700000000],"AccID":7,"Lv":30,"Name":"Bob","Power":900,"Win":1,)"
            R"("ProfileIcon":2,"Rank":5,"Time":1700000000}])");
  const std::pair<Topic, int> sizes[] = {{Topic::UserInfo, 73}, {Topic::Item, 58},        {Topic::Time, 26},
                                         {Topic::Store, 13},    {Topic::AD, 15},          {Topic::DailyFree, 15},
                                         {Topic::Farm, 13},     {Topic::RouletteQuest, 6}};
  for (const auto& [topic, keys] : sizes) EXPECT_THAT(Json::Parse(user.GetSaveData(topic))->Members(), SizeIs(keys));
}

TEST_F(DocumentsTest, AVeteranComesBackAsHeWas) {
  GrowHero(*root, 300, 1);
  user.Gold = 1e20 + 16384;
  user.Dia = user.KillCount = 5'000'000'000;
  user.TotalSpendPrice = *Decimal::Parse("19.90");
  user.TotalSpendPoint = 0.1f;
  user.DroppedItemList[Item::Box] = 3;
  user.LimitTimeCustom[501200] = 4'000'000'000;
  user.ContNewDic["World \"Boss\""] = user.CustomNewDic[501200] = true;
  user.AnimalDatas = {{"1700000000", true, 2}};
  user.TripDragonList[2].DragonExp = user.NewMapQuest[1].ProgressValue = user.DailyQuestDic[0].Progress = 17;
  user.BlockedUserList = {{5, "나쁜", 3, 2}};
  user.PVPRecords = {{7, 30, "Bob", 900, 1, 2, 5, 1700000000}};
  user.Tutorial = Tutorial::Tower;

  UserData loaded(user.Tables);
  for (const Topic topic : AllTopics) loaded.SetSaveData(topic, user.GetSaveData(topic));
  for (const Topic topic : AllTopics) EXPECT_EQ(loaded.GetSaveData(topic), user.GetSaveData(topic));
  EXPECT_EQ(loaded.Gold, user.Gold);
  EXPECT_EQ(loaded.TotalSpendPrice.ToText(), "19.90");
  EXPECT_EQ(loaded.TripDragonList[2].DragonExp + loaded.NewMapQuest[1].ProgressValue + loaded.DailyQuestDic[0].Progress,
            51);
  const int power = root->GetAllCombatPower();
  user = loaded;
  EXPECT_EQ(root->GetAllCombatPower(), power);
}

void LoadReadyPlayer(UserData& user, const char* player) {
  const SeedPlayer& seed = *std::ranges::find(SeedPlayer::All(), player, &SeedPlayer::player);
  for (const Topic topic : AllTopics)
    if (const auto saved = seed.documents.find(std::string(UserData::GetSaveTable(topic)));
        saved != seed.documents.end()) {
      const Json document = *Json::Parse(saved->second);
      user.SetSaveData(topic, topic == Topic::Property ? document[ProfileKey] : document);
    }
}

TEST_F(DocumentsTest, TheStateOfTheReadyMonthPlayerIsConsistent) {
  LoadReadyPlayer(user, "ready-month");
  EXPECT_GE(user.PlayerLevel, PromotionInfo::GetClassStepLevel(CurrentClassRow()));
  EXPECT_EQ(user.FishingTicket, root->GetFishingMaxTicket());
  EXPECT_TRUE(TownTasks::InRestaurant(*root));
  for (const auto& [id, quest] : user.WeeklyQuestDic) EXPECT_TRUE(quest.GetReward) << id;
}

TEST_F(DocumentsTest, ReadyPlayersAreAsStrongAsWhatTheyAreAskedToFight) {
  // The attack after an hour and after a month, as the balance in content/README.md has it.
  for (const auto& [player, attack] : {std::pair("ready-hour", 21e3), std::pair("ready-month", 2.9e6)}) {
    SCOPED_TRACE(player);
    LoadReadyPlayer(user, player);
    EXPECT_NEAR(root->GetHeroAtk() / attack, 1, 0.25);
    const StageData& stage = *root->GameData->TableDataDic<StageData>().Find(user.CurrentStage);
    const int fought = stage.SectionLevel[user.CurrentSection];
    for (int index = 0; index < Dungeon::Count; ++index) {
      const int level = Dungeon(index).OpenLevel();
      EXPECT_LE(root->GameData->TableDataDic<DungeonLevelData>().Find(level)->EnemyLevel.at(index), fought) << index;
      // The first level that the main quest asks for.
      EXPECT_EQ(user.DungeonClearStep.at(index), 1) << index;
    }
  }
}

TEST_F(DocumentsTest, ReadsLenientlyAndRepairs) {
  using enum UserData::DataType;
  const std::tuple<Topic, const char*, const char*, const char*> cases[] = {
      // Conversions.
      {AD, "{'LabAd':'7'}", "LabAd", "7"},
      {AD, "{'LabAd':2.5,'FarmAd':3.5}", "LabAd", "2"},
      {AD, "{'LabAd':3.5}", "LabAd", "4"},
      {AD, "{'LabAd':true}", "LabAd", "1"},
      {AD, "{'LabAd':null}", "LabAd", "0"},
      {AD, "{'LabAd':5,'9':6,'Later':[]}", "LabAd", "6"},
      {AD, "null", "LabAd", "2"},
      {Item, "{'300044':8}", "Box", "8"},
      {UserInfo, "{'Cheat':'TRUE'}", "Cheat", "true"},
      {UserInfo, "{'Cheat':2}", "Cheat", "true"},
      {UserInfo, "{'TotalSpendPrice':12}", "TotalSpendPrice", "12.0"},
      {UserInfo, "{'DroppedItemList':{'Gold':4,'Dia':0,'Later':1}}", "DroppedItemList", R"({"Gold":4})"},
      {Time, "{'OfflineTime':1700000000}", "OfflineTime", "1700000000"},
      {Jewel, "[]", "", "{}"},
      {PVPRecords, "[{'Data':[1,2,'A',3,4,5,6,7],'Lv':9}]", "0/Data", R"([1,9,"A",3,4,5,6,7])"},
      {Account, "{'NickName':'Ann'}", "", R"({"NickName":"Ann","LoginType":"guest"})"},
      // What an absent key means is not always what a new player has.
      {Item, "{}", "DragonTear", "5"},
      {Item, "{}", "AccelerateTicket", "25"},
      {UserInfo, "{}", "SkillGachaExp", "1"},
      {Temple, "{}", "TempleCardGrade", "[-1,-1,-1,-1,-1,-1]"},
      {Fishing, "{}", "", R"({"FishingSpotLevel":1,"SpotUpgradeTime":"0","FishingTicket":3,"FishingPlayCnt":0})"},
      {Customize, "{}", "CustomizeItems/6", "502500"},
      // Lists of a fixed length.
      {Property, "{P,'HeroSkillList':[1,2,3,4,5,6,7]}", "HeroSkillList", "[1,2,3,4,5]"},
      {Property, "{P,'PVPCoworkerList':'[4]'}", "PVPCoworkerList", "[4,-1,-1]"},
      {Property, "{P,'EquipmentSlotDatas':[{'ID':4,'Level':0,'Fail':2}]}", "EquipmentSlotDatas/4",
       R"({"ID":4,"Level":1,"Fail":2,"Jewels":[-1,-1,-1,-1]})"},
      {UserInfo, "{'RuneCreateCount':[3,4]}", "RuneCreateCount", "[3,4,0,0]"},
      {Farm, "{'FarmData':[{'Seed':2}]}", "FarmData/7/Locked", "true"},
      {Dragon, "[{'ID':2,'TrainingStat':[1,2,3,4,5]},{'ID':0}]", "2/TrainingStat", "[1,2,3]"},
      {Dragon, "[{'ID':2},{'ID':2},{'ID':9}]", "#", "9"},
      // Limits.
      {Property, "{'PlayerLevel':1,'Exp':0,'CurrentStage':-3,'EquippedList':[]}", "CurrentStage", "0"},
      {Property, "{P,'TrainingLevel':5000}", "TrainingLevel", "100"},
      {UserInfo, "{'BoxLevel':90,'BoxLevelExp':5}", "BoxLevelExp", "0"},
      {UserInfo, "{'ChallengingStage':2}", "ChallengingStage", "4"},
      {UserInfo, "{'ChallengingStage':2,'IsRotatingStage':true}", "ChallengingStage", "9"},
      {UserInfo, "{'ChallengingStage':5}", "ChallengingStage", "9"},
      {Dragon, "[{'ID':99,'TrainingLevel':77}]", "8/TrainingLevel", "30"},
      {DragonSword, "{'HasSword':[true,true]}", "HasSword", "[true,false,false,false,false]"},
      // A bad time costs only itself.
      {Time, "{'LastPlayTime':'noon','Time_Membership2':'1800000000'}", "Time_Membership2", "1800000000"},
      {Time, "{'BoxLevelUpTime':'99999999999999999999'}", "BoxLevelUpTime", "0"},
      {Time, "{'TotalSpendEndDate':''}", "TotalSpendEndDate", "202505050000"},
      {Farm, "{'HouseUpgradeTime':'x','DogUpgradeTime':'5'}", "DogUpgradeTime", "5"},
      {DragonTrip, "[{'ID':0,'RestTime':'soon'}]", "0/RestTime", "0"},
      // Rows that came and went.
      {Quest, "{'QuestType':13,'QuestProgress':40}", "QuestProgress", "0"},
      {Quest, "{'NewMapQuest':[{'ID':900},{'ID':1,'Progress':6}]}", "NewMapQuest/0",
       R"({"ID":1,"Progress":6,"Reward":0})"},
      {Quest, "{'TutorialQuestDic':{'900':{'ID':900}}}", "TutorialQuestDic/900", "null"},
      {DailyQuest, "{'DailyQuestDic':{'900':{'ID':900}}}", "DailyQuestDic/900", "null"},
      {DailyQuest, "{'DailyQuestDic':{'11':{'ID':11,'type':15,'ProgressValue':1}}}", "DailyQuestDic/11",
       R"({"type":13,"ID":11,"ProgressValue":1,"GetReward":false})"},
      {WeeklyQuest, "{'WeeklyQuestDic':{'900':{'ID':900,'type':5}}}", "WeeklyQuestDic/900/type", "21"},
      {WeeklyQuest, "{'WeeklyQuestDic':{'32':{'ID':32,'type':15,'ProgressValue':2}}}", "WeeklyQuestDic/32",
       R"({"type":10,"ID":32,"ProgressValue":2,"GetReward":false})"},
      {RouletteQuest, "{'RouletteQuestDic':{'0':{'type':5}}}", "RouletteQuestDic/0/type", "0"},
      {Store, "{'StoreBuyCountDic':{'900':2}}", "StoreBuyCountDic/1", "0"},
      {Lab, "{'LabDic':{}}", "LabDic/3", R"({"ID":3,"Level":0})"},
      {Customize, "{'CustomizeSet':[2,3]}", "CustomizeSet", "[2,3,1]"},
      {ContentInit, "{'ContNewDic':{'PVP':true},'Later':1}", "ContNewDic", R"({"PVP":true})"},
      {ContentInit, "{'CustomNewDic':{'1':true},'ContNewDic':5}", "CustomNewDic", "{}"},
  };
  for (const auto& [topic, document, path, expected] : cases) {
    UserData loaded(user.Tables);
    loaded.SetSaveData(topic, Document(document));
    EXPECT_EQ(ValueAt(loaded.GetSaveData(topic), path), expected) << document;
  }
}

TEST_F(DocumentsTest, RefusesWhatWouldLoadAsALoss) {
  using enum UserData::DataType;
  const std::pair<Topic, const char*> cases[] = {
      {Property, "{'PlayerLevel':3,'Exp':0,'CurrentStage':1}"},
      {Property, "{P,'CoworkerList':null}"},
      {Property, "{P,'DragonLevel':2147483648}"},
      {UserInfo, "[]"},
      {UserInfo, "{'MaxStage':'far'}"},
      {UserInfo, "{'AppVersion':null}"},
      {Item, "{'Gold':1e999}"},
      {Equipment, "{'InvenEquipmentDic':'{}'}"},
      {Equipment, "{'InvenEquipmentDic':[1,2]}"},
      {Jewel, "[3]"},
      {DragonSwordRune, "{'one':1}"},
      {Coworker, "{'1':{'Level':[]}}"},
      {Dragon, "[{'ID':0}"},
  };
  for (const auto& [topic, document] : cases)
    EXPECT_THROW(user.SetSaveData(topic, Document(document)), DocumentError) << document;
}

TEST_F(DocumentsTest, KeepsWhatOlderTablesDoNotKnow) {
  user.LoadSaveData(Document(
      "{'player_data':{'Pimbrook':{'PlayerLevel':1,'Exp':0,'CurrentStage':0,'EquippedList':[8],'CoworkerList':[1,500],"
      "'EquipmentSlotDatas':[{'ID':0,'Jewels':[3,9000,9001]}]}},'gear':{},'hunting':[{'ID':20,'Level':6}],"
      "'Quibol_collect':{'1':{'ID':1},'500':{'ID':500,'Level':9}}}"));
  ASSERT_EQ(user.LoadError, "");
  EXPECT_FALSE(user.CoworkerDic.contains(500));
  EXPECT_THAT(user.CoworkerList, ElementsAre(1, -1, -1));
  EXPECT_EQ(user.EquippedList[0], -1);
  EXPECT_THAT(user.TripDragonList, SizeIs(8));
  EXPECT_THAT(user.EquipmentSlotDatas[0].Jewels, ElementsAre(3, -1, -1, -1));

  user.EquipmentSlotDatas[0].Jewels[2] = 4;
  EXPECT_EQ(ValueAt(user.GetSaveData(Topic::Property), "EquipmentSlotDatas/0/Jewels"), "[3,9000,4,-1]");
  EXPECT_EQ(ValueAt(user.GetSaveData(Topic::Coworker), "500/Level"), "9");
  EXPECT_EQ(ValueAt(user.GetSaveData(Topic::DragonTrip), "8/Level"), "6");
}

TEST_F(DocumentsTest, CostumesOfEarlierClassesOutlastTheLoadAndAreSaved) {
  root->SaveManger->ClearChangedDataTypes();
  user.LoadSaveData(
      Document("{'player_data':{'Pimbrook':{'PlayerLevel':1,'Exp':0,'CurrentStage':0,'EquippedList':[],"
               "'HeroClass':2}},'costume':{'CustomizeItems':[500000]}}"));
  EXPECT_THAT(user.CustomizeItems, testing::Contains(500001));
  EXPECT_THAT(user.CustomizeItems, testing::Contains(500000).Times(1));
  EXPECT_THAT(root->SaveManger->ChangedDataTypes.List(), ElementsAre(Topic::Customize));
}

TEST_F(DocumentsTest, TakesTheAssetsOfTheLogin) {
  user.LoadUserItemDataFromServer(
      Document("[{'index':0,'value':1},{'value':1},{'index':300001,'value':2},"
               "{'index':300001,'value':6000000000},{'index':300002,'value':'5000000000'},"
               "{'index':300044,'value':5000000000}]"));
  EXPECT_EQ(user.Gold, 6e9);
  EXPECT_EQ(user.Dia, 5'000'000'000);
  EXPECT_EQ(user.ItemBox, 2147483647);
  EXPECT_EQ(user.Wood, 500);
  EXPECT_TRUE(root->SaveManger->ChangedAssetTypes.IsEmpty());
  user.SetSaveData(Topic::Time, Document("{'AreAssetsListed':false,'Assets':{'Gold':7}}"));
  EXPECT_EQ(user.Gold, 7);
  EXPECT_EQ(user.Dia, 5'000'000'000) << "an older game saves without the currencies that it does not know";

  user.LoadUserItemDataFromServer(Document("[{'index':300002}]"));
  user.LoadSaveData(Json());
  EXPECT_FALSE(user.DataInit);
  EXPECT_THAT(user.LoadError, HasSubstr("Item"));
}

}  // namespace
}  // namespace kestrune
