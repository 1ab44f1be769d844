#include "game/data/GameData.h"

#include <fmt/format.h>

#include "engine/base/Log.h"
#include "game/data/DataFiles.h"
#include "game/data/RecordInfo.h"
#include "game/data/records/BoxGradeOpenData.h"
#include "game/data/records/BoxLevelData.h"
#include "game/data/records/BoxOpenData.h"
#include "game/data/records/CharacterData.h"
#include "game/data/records/CharacterResourceData.h"
#include "game/data/records/ClassCostumeData.h"
#include "game/data/records/ConsumeLegendShopData.h"
#include "game/data/records/CookFarmingData.h"
#include "game/data/records/CookLevelData.h"
#include "game/data/records/CoworkerData.h"
#include "game/data/records/CustomizeData.h"
#include "game/data/records/CustomizeSetData.h"
#include "game/data/records/DailyQuestData.h"
#include "game/data/records/DailyQuestPointRewardData.h"
#include "game/data/records/DishData.h"
#include "game/data/records/DragonInfoData.h"
#include "game/data/records/DragonLevelData.h"
#include "game/data/records/DragonRelicData.h"
#include "game/data/records/DragonRelicGachaData.h"
#include "game/data/records/DragonSwordInfoData.h"
#include "game/data/records/DragonSwordRuneData.h"
#include "game/data/records/DragonSwordRuneGachaData.h"
#include "game/data/records/DragonSwordStatData.h"
#include "game/data/records/DragonTrainingData.h"
#include "game/data/records/DragonTripData.h"
#include "game/data/records/DragonTripExpData.h"
#include "game/data/records/DropFarmingData.h"
#include "game/data/records/DungeonLevelData.h"
#include "game/data/records/DungeonStageData.h"
#include "game/data/records/EquipmentData.h"
#include "game/data/records/EquipmentSlotExpData.h"
#include "game/data/records/EquipmentSlotInfoData.h"
#include "game/data/records/EquipmentStepUpData.h"
#include "game/data/records/EventQuestData.h"
#include "game/data/records/FarmLevelData.h"
#include "game/data/records/FarmTableData.h"
#include "game/data/records/FishingData.h"
#include "game/data/records/FishingLevelData.h"
#include "game/data/records/FundData.h"
#include "game/data/records/FusionRuneData.h"
#include "game/data/records/GachaExpData.h"
#include "game/data/records/GachaLevelData.h"
#include "game/data/records/GuildDungeonData.h"
#include "game/data/records/GuildLevelData.h"
#include "game/data/records/GuildStoreData.h"
#include "game/data/records/HeroClassData.h"
#include "game/data/records/HeroClassSkillData.h"
#include "game/data/records/HeroExpData.h"
#include "game/data/records/HeroSkillData.h"
#include "game/data/records/IAPData.h"
#include "game/data/records/ItemTableData.h"
#include "game/data/records/JewelData.h"
#include "game/data/records/JewelGachaData.h"
#include "game/data/records/LabData.h"
#include "game/data/records/LinkEventData.h"
#include "game/data/records/LocalizeData.h"
#include "game/data/records/LumberyData.h"
#include "game/data/records/MembershipData.h"
#include "game/data/records/NewMapQuestData.h"
#include "game/data/records/OfflineRewardData.h"
#include "game/data/records/PVPLeagueData.h"
#include "game/data/records/PVPPointData.h"
#include "game/data/records/PVPRewardData.h"
#include "game/data/records/PVPStoreData.h"
#include "game/data/records/PassData.h"
#include "game/data/records/ProfileData.h"
#include "game/data/records/PromotionData.h"
#include "game/data/records/QuestData.h"
#include "game/data/records/RankRewardData.h"
#include "game/data/records/RelicGachaExpData.h"
#include "game/data/records/RouletteData.h"
#include "game/data/records/RouletteGaugeData.h"
#include "game/data/records/RouletteQuestData.h"
#include "game/data/records/RuneUpgradeData.h"
#include "game/data/records/StageData.h"
#include "game/data/records/StoreData.h"
#include "game/data/records/SwordTrainingData.h"
#include "game/data/records/TempleBuffData.h"
#include "game/data/records/TempleLevelData.h"
#include "game/data/records/TotalSpendRewardData.h"
#include "game/data/records/TowerPointRewardData.h"
#include "game/data/records/TowerStageData.h"
#include "game/data/records/TowerStoreData.h"
#include "game/data/records/TrainingData.h"
#include "game/data/records/TutorialQuestData.h"
#include "game/data/records/WeeklyQuestData.h"

namespace kestrune {

namespace {

// The platform's number of each language that has a column; all others read English.
std::string_view TextIn(int language, const LocalizeData& row) {
  switch (language) {
    case 9:
      return row.NL;
    case 14:
      return row.FR;
    case 15:
      return row.DE;
    case 20:
      return row.IDN;
    case 21:
      return row.IT;
    case 22:
      return row.JP;
    case 23:
      return row.KR;
    case 28:
      return row.PT;
    case 34:
      return row.ES;
    case 36:
      return row.TH;
    case 37:
      return row.TR;
    case 39:
      return row.VI;
    case 40:
      return row.ZH_CN;
    case 41:
      return row.ZH_TW;
    case 43:
      return row.MY;
    case 44:
      return row.HI;
    default:
      return row.EN;
  }
}

template <class T>
std::unique_ptr<const Table> ReadTable(std::string_view file) {
  std::optional<std::string> text = DataFiles::Read(file);
  if (!text || text->empty()) return nullptr;
  return std::make_unique<Table>(InfoOf<T>(), std::move(*text));
}

std::size_t PlaceOf(Item item) {
  return std::size_t(int(item) - int(Item::Gold));
}

std::string DragonTrainingFile(int dragon) {
  return fmt::format("DragonTrainingData{}", dragon + 1);
}

}  // namespace

GameData::GameData(const int& deviceLanguage) : deviceLanguage(deviceLanguage) {}

#define TABLE(Loader, Record, File) \
  Task<bool> GameData::Loader() {   \
    return Load<Record>(File);      \
  }
DESIGN_TABLES(TABLE)
#undef TABLE

template <class T>
Task<bool> GameData::Load(std::string_view file) {
  return Tasks::Run([file, tables = tables] {
    TablePointer& table = tables->byType[int(T::Table)];
    table = ReadTable<T>(file);
    return table != nullptr;
  });
}

Task<bool> GameData::LoadDragonTrainingDatas(int dragonCount) {
  tables->dragonTraining.resize(dragonCount);
  return Tasks::Run([tables = tables] {
    for (int dragon = 0; TablePointer & table : tables->dragonTraining) {
      table = ReadTable<DragonTrainingData>(DragonTrainingFile(dragon++));
      if (!table) return false;
    }
    return true;
  });
}

Task<> GameData::LoadAllData(int dragonCount) {
  const std::vector<Task<bool>> loads = {
#define TABLE(Loader, Record, File) Loader(),
      DESIGN_TABLES(TABLE)
#undef TABLE
          LoadDragonTrainingDatas(dragonCount)};
  const Task<> all = Tasks::WhenAll(loads);
  all.Then([tables = tables] {
    for (const ItemTableData& row : TableView<ItemTableData>(Present(tables->byType[int(TableType::ItemTable)]))) {
      const std::size_t place = PlaceOf(row.ItemType);
      if (place < tables->items.size() && !tables->items[place]) tables->items[place] = &row;
    }
  });
  return all;
}

std::vector<std::string> GameData::Faults() const {
  std::vector<std::string> faults;
  const auto check = [&](std::string_view file, const TablePointer& table) {
    if (!table)
      faults.push_back(fmt::format("{} is missing", file));
    else if (!table->Fault().empty())
      faults.push_back(fmt::format("{}, {}", file, table->Fault()));
  };
#define TABLE(Loader, Record, File) check(File, tables->byType[int(Record::Table)]);
  DESIGN_TABLES(TABLE)
#undef TABLE
  for (int dragon = 0; const TablePointer& table : tables->dragonTraining) check(DragonTrainingFile(dragon++), table);
  return faults;
}

const Table& GameData::Absent() {
  static const Table table(InfoOf<LocalizeData>(), "");
  return table;
}

TableView<DragonTrainingData> GameData::DragonTrainingDataDic(int dragon) const {
  const bool exists = dragon >= 0 && dragon < int(tables->dragonTraining.size());
  return TableView<DragonTrainingData>(exists ? Present(tables->dragonTraining[dragon]) : Absent());
}

const ItemTableData* GameData::GetItemTableData(Item itemType) const {
  const std::size_t place = PlaceOf(itemType);
  return place < tables->items.size() ? tables->items[place] : nullptr;
}

const LocalizeData* GameData::TextRow(int index) const {
  const auto* row = GetTableDataByID<LocalizeData>(index);
  if (!row) Log::Warning("There is no text {}", index);
  return row;
}

std::string_view GameData::LocalizedText(int index) const {
  const LocalizeData* row = TextRow(index);
  return row ? TextIn(deviceLanguage, *row) : std::string_view();
}

std::string_view GameData::GetEnText(int index) const {
  const LocalizeData* row = TextRow(index);
  return row ? row->EN : std::string_view();
}

}  // namespace kestrune
