#include <fmt/format.h>
#include <fmt/ranges.h>
#include <gmock/gmock.h>

#include <algorithm>
#include <iterator>
#include <map>
#include <regex>
#include <set>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/base/Json.h"
#include "engine/draw/Atlas.h"
#include "engine/scene/ContentFiles.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "game/app/Root.h"
#include "game/app/loaders/AttackFxLoader.h"
#include "game/app/loaders/CharacterPrefabLoader.h"
#include "game/data/DataFiles.h"
#include "game/data/DesignTable.h"
#include "game/data/DragonSwordData.h"
#include "game/data/GameData.h"
#include "game/data/Item.h"
#include "game/data/RecordInfo.h"
#include "game/data/RewardKey.h"
#include "game/data/TransformationData.h"
#include "game/gacha/boxes/BoxKind.h"
#include "game/rules/ItemData.h"
#include "game/state/UserData.h"
#include "harness/RunningGame.h"
#include "tests/game/SavedState.h"

// One list of everything that is wrong with the tables that the build makes. Rules go by the names of columns, so that
// a new table is checked too.

namespace kestrune {
namespace {

using Cells = std::vector<std::string_view>;

std::vector<std::string_view> Cut(std::string_view text, char separator) {
  std::vector<std::string_view> parts;
  for (std::size_t start = 0; start <= text.size();) {
    const std::size_t stop = std::min(text.find(separator, start), text.size());
    parts.push_back(text.substr(start, stop - start));
    start = stop + 1;
  }
  return parts;
}

int Number(std::string_view cell) {
  int number = 0;
  ReadCell(cell, number);
  return number;
}

bool IsRewardColumn(std::string_view name) {
  constexpr std::string_view names[] = {"ItemKey",       "RewardKey", "ItemList", "Rewards",    "FreeReward",
                                        "PremiumReward", "BuyReward", "ItemIdx",  "ItemListVal"};
  return std::ranges::find(names, name) != std::end(names);
}

struct Sheet {
  std::string text;
  Cells columns;
  std::vector<Cells> rows;

  explicit Sheet(std::string_view file) : text(DataFiles::Read(file).value_or("")) {
    for (const std::string_view line : Cut(text, '\n'))
      if (!line.empty()) rows.push_back(Cut(line, ';'));
    if (rows.empty()) return;
    columns = rows.front();
    rows.erase(rows.begin());
  }

  int PlaceOf(std::string_view column) const { return int(std::ranges::find(columns, column) - columns.begin()); }
  std::set<int> Numbers(std::string_view column) const {
    std::set<int> numbers;
    for (const Cells& row : rows) numbers.insert(Number(row.at(PlaceOf(column))));
    return numbers;
  }
};

class ContentTables : public testing::Test {
 protected:
  ContentTables() {
    for (const DesignTable& table : DesignTable::All()) sheets.try_emplace(std::string(table.file), table.file);
    for (const int dragon : Keys("DragonInfoData")) {
      const std::string file = fmt::format("DragonTrainingData{}", dragon + 1);
      sheets.try_emplace(file, file);
    }
  }
  ~ContentTables() override { EXPECT_TRUE(complaints.empty()) << fmt::format("{}", fmt::join(complaints, "\n")); }

  void Complain(std::string complaint) { complaints.insert(std::move(complaint)); }

  const Sheet& Get(std::string_view file) { return sheets.find(file)->second; }
  const std::set<int>& Keys(std::string_view file) {
    auto& found = keys[std::string(file)];
    if (found.empty()) found = Get(file).Numbers(Get(file).columns.at(0));
    return found;
  }

  // Everything that a player can be given.
  bool IsReward(int key) {
    const auto [kind, id] = RewardKey(key);
    switch (kind) {
      case RewardKind::Asset: return Keys("ItemData").contains(id);
      case RewardKind::Costume:
        return DragonSwordOf(id) < 0 ? Keys("CustomizeData").contains(id)
                                     : Keys("SwordInfoData").contains(DragonSwordOf(id));
      case RewardKind::Dragon: return Keys("DragonInfoData").contains(id);
      case RewardKind::Coworker: return Keys("CoworkerData").contains(id);
      case RewardKind::Skill: return Keys("HeroSkillData").contains(id);
      default: return false;
    }
  }

  std::map<std::string, Sheet, std::less<>> sheets;
  std::map<std::string, std::set<int>> keys;
  std::set<std::string> complaints;
};

TEST_F(ContentTables, LoadWithoutAComplaint) {
  const int language = 10;
  GameData data(language);
  const Task<> load = data.LoadAllData(8);
  while (!load.IsDone()) Tasks::Pump();
  for (const std::string& fault : data.Faults()) Complain(fault);
  for (const DesignTable& table : DesignTable::All()) {
    const Sheet& sheet = Get(table.file);
    if (sheet.rows.empty()) Complain(fmt::format("{} has no rows", table.file));
    for (const Column& column : table.record->columns)
      if (std::size_t(column.number) < sheet.columns.size() && sheet.columns[column.number] != column.name)
        Complain(fmt::format("{}: column {} is {}, not {}", table.file, column.number, column.name,
                             sheet.columns[column.number]));
  }
}

TEST_F(ContentTables, ReferToWhatExists) {
  // Where the numbers of a column lead, from the most particular name to the most general.
  const std::pair<std::string_view, std::string_view> targets[] = {
      {"CharacterKey", "CharacterData"},
      {"BossCharacterKey", "CharacterData"},
      {"EnemyKeys", "CharacterData"},
      {"SignatureEnemyKeys", "CharacterData"},
      {"PrevLab", "LabData"},
      {"IAPDataKey", "IAPData"},
      {"DecomposeItem", "CookFarmingData"},
      {"NextRuneId", "RuneData"},
      {"NormalSkillIdx", "HeroClassSkillData"},
      {"PassiveSkills", "HeroClassSkillData"},
      {"NextClassList", "HeroClassData"},
      {"PrevClassList", "HeroClassData"},
      {"CustomizeSetID", "CustomizeSetData"},
      {"SetID", "CustomizeSetData"},
      {"CustomRewardID", "CustomizeData"},
      {"Weapon", "CustomizeData"},
      {"Shield", "CustomizeData"},
      {"Sheild", "CustomizeData"},
      {"Head", "CustomizeData"},
      {"Neck", "CustomizeData"},
      {"Armor", "CustomizeData"},
      {"Face", "CustomizeData"},
      {"Hair", "CustomizeData"},
      {"CustomKey", "CustomizeData"},
      {"LeagueID", "PVPLeagueData"},
      {"AssetIdx", "ItemData"},
      {"RewardKey", "ItemData"},
      {"NameKey", "LocalizeData"},
      {"DescrKey", "LocalizeData"},
      {"DescrKey2", "LocalizeData"},
      {"AbilityKey", "LocalizeData"},
      {"DmgDescrKey", "LocalizeData"},
      {"TitleKey", "LocalizeData"},
      {"StatKey", "LocalizeData"},
      {"BuffKey", "LocalizeData"},
      {"ChapterKey", "LocalizeData"},
      {"ChapterNameKey", "LocalizeData"},
      {"ChapterDescr", "LocalizeData"},
      {"ClassDescription", "LocalizeData"},
      {"GachaNameKey", "LocalizeData"},
      {"EquipInfoKey", "LocalizeData"},
      {"Description", "LocalizeData"},
      {"SkillDescrKey", "LocalizeData"},
      {"SkillTitleKey", "LocalizeData"},
      {"SkileTitleKey", "LocalizeData"},
      {"DescriptionKey", "LocalizeData"},
      {"GetDescrKey", "LocalizeData"},
  };
  const std::set<std::string_view> pictures = {"Icon",   "IconSprite", "SkillIcon", "TipImage",
                                               "BGIcon", "QuestIcon",  "ChapterImg"};
  const Json catalogue = Json::Parse(ContentFiles::Read("sound/catalogue.json").value_or("")).value_or(Json());
  std::set<std::string> sounds;
  for (const Json& effect : catalogue["effects"].Items()) sounds.insert(std::string(effect["clip"].AsText()));

  const Atlas &ui = Atlas::Load("UIAtlas"), &costumes = Atlas::Load("CustomizeAtlas");

  for (const auto& [file, sheet] : sheets)
    for (std::size_t place = 0; place < sheet.columns.size(); ++place) {
      const std::string_view column = sheet.columns[place];
      const auto target = std::ranges::find(targets, column, [](const auto& pair) { return pair.first; });
      for (const Cells& row : sheet.rows) {
        std::string_view cell = row.at(place);
        const auto require = [&](bool isFine) {
          if (!isFine) Complain(fmt::format("{}, row {}: {} leads to no {}", file, row[0], column, row[place]));
        };
        if (pictures.contains(column)) require((file.starts_with("Customize") ? costumes : ui).Has(cell));
        if (column == "HitSound" || column == "DeadSFX") require(sounds.contains(std::string(cell)));
        const bool isReward = target == std::end(targets) && IsRewardColumn(column);
        if (!isReward && target == std::end(targets)) continue;
        for (int left = CountValues(cell); left > 0; --left) {
          const int number = Number(TakeValue(cell));
          if (number != -1) require(isReward ? IsReward(number) : Keys(target->second).contains(number));
        }
      }
    }
}

TEST_F(ContentTables, CountWithoutGaps) {
  const std::pair<int, std::vector<std::string_view>> firstKeys[] = {
      {0,
       {"StageData",
        "PromotionData",
        "ProfileData",
        "BoxOpenData",
        "BoxGradeData",
        "CookFarmingData",
        "DragonTripData",
        "OfflineRewardData",
        "TowerRankRewardData",
        "WorldbossRankRewardData",
        "ConsumptionRankRewardData",
        "PVPDailyRewardData",
        "PVPWeeklyRewardData",
        "QuestData/QuestData",
        "QuestData/TutorialQuestData",
        "QuestData/NewMapQuestData",
        "RouletteItemData",
        "RouletteGaugeData",
        "PVPPointData",
        "HeroSkillData",
        "CoworkerData",
        "RelicData",
        "RuneData",
        "FishingData",
        "DishData",
        "LabData",
        "FarmTableData",
        "GuildStoreData",
        "GuildDungeonData",
        "TempleStatData",
        "StoreData",
        "TowerStoreData",
        "PVPStoreData",
        "TowerPointReward",
        "TotalSpendData",
        "SlotInfoData",
        "DungeonStageData",
        "QuestData/DailyQuestPointRewardData",
        "HeroClassData",
        "ClassCostumeData",
        "EquipmentStepupData",
        "DragonInfoData",
        "SwordInfoData",
        "DragonSwordStatData",
        "RuneUpgradeData"}},
      {1,
       {"DungeonLevelData", "TowerStageData", "FundReward/RubyFund", "FundReward/DragonFund",
        "FundReward/EquipmentFund"}},
      {10000, {"FusionRuneData"}},
  };
  const auto check = [this](std::string_view file, int first) {
    for (int expected = first; const int key : Keys(file))
      if (key != expected++) Complain(fmt::format("{} has no row {}", file, std::exchange(expected, key + 1) - 1));
  };
  for (const auto& [first, files] : firstKeys)
    for (const std::string_view file : files) check(file, first);
  // In a table of levels, the number of rows is the highest level.
  for (const auto& [file, sheet] : sheets)
    if (sheet.columns.at(0) == "Level") check(file, 1);

  const std::pair<std::string_view, std::vector<int>> namedRows[] = {
      {"IAPData", {0, 22, 23, 24, 25, 50, 51, 52, 53, 54, 55, 56, 57}},
      {"CustomizeData", {500000, 500500, 501000, 501200, 501211, 501500, 501501, 502000, 502500, 503000, 600001}},
      {"CharacterData",
       {0, 9, 13, 28, 31, 32, 33, 1020, 1021, 1022, 1032, 2001, 2004, 2012, 10001, 10002, 20002, 20003}},
      {"CharacterData", {30003, 50008, 50019}},
      {"JewelGachaData", {0, 1, 2, 3, 4}},
      {"CustomizeSetData", {0, 1}},
      {"LinkEventData", {0}},
      {"PVPRewardData", {0}},
  };
  for (const auto& [file, rows] : namedRows)
    for (const int row : rows)
      if (!Keys(file).contains(row)) Complain(fmt::format("{} has no row {}", file, row));

  std::map<std::string_view, int> products;
  for (const Sheet& sheet = Get("IAPData"); const Cells& row : sheet.rows)
    if (Number(row[sheet.PlaceOf("IdxByType")]) != products[row[sheet.PlaceOf("Type")]]++)
      Complain(fmt::format("product {} is not next of its type", row[0]));
  for (const Sheet& sheet = Get("IAPData"); const Cells& row : sheet.rows)
    if (Number(row[sheet.PlaceOf("LimitCount")]) == 0)
      Complain(fmt::format("product {} has the limit 0: it would look sold out and still sell", row[0]));

  std::vector<int> halves;
  std::ranges::set_symmetric_difference(Keys("CharacterData"), Keys("CharacterResourcesData"),
                                        std::back_inserter(halves));
  for (const int id : halves) Complain(fmt::format("character {} has no looks, or no stats", id));
}

TEST_F(ContentTables, GiveEachThingItsCount) {
  for (const auto& [file, sheet] : sheets)
    for (std::size_t place = 0; place + 1 < sheet.columns.size(); ++place)
      for (const Cells& row : sheet.rows)
        if (IsRewardColumn(sheet.columns[place]) && row[place].starts_with('{') &&
            CountValues(row[place]) != CountValues(row[place + 1]))
          Complain(fmt::format("{}, row {}: {} and {} differ in length", file, row[0], sheet.columns[place],
                               sheet.columns[place + 1]));
}

TEST_F(ContentTables, HaveSomethingToDrawForEachGrade) {
  const std::pair<std::string_view, std::string_view> draws[] = {
      {"BoxLevelData", "EquipmentData"}, {"GachaLevelData", "HeroSkillData"}, {"GachaLevelData", "CoworkerData"},
      {"JewelGachaData", "JewelData"},   {"JewelGachaData", "RuneData"},      {"RelicGachaData", "RelicData"},
      {"RuneGachaData", "RuneData"},
  };
  for (const auto& [weightFile, prizeFile] : draws) {
    const Sheet &weights = Get(weightFile), &prizes = Get(prizeFile);
    std::set<int> grades;
    for (const Cells& row : prizes.rows) {
      // What only opens later or comes from events does not count.
      const auto has = [&](std::string_view column, int value) {
        const std::size_t place = prizes.PlaceOf(column);
        return place == row.size() || Number(row[place]) == value;
      };
      if (has("ConditionLevel", 1) && has("EventSkill", -1) && has("EventChar", -1))
        grades.insert(Number(row[prizes.PlaceOf("Grade")]));
    }
    for (const Cells& row : weights.rows) {
      int sum = 0;
      for (std::size_t place = 1; place < row.size() && !weights.columns[place].starts_with("LevelUp"); ++place) {
        const int weight = Number(row[place]);
        sum += weight;
        if (weight > 0 && !grades.contains(int(place) - 1))
          Complain(fmt::format("{} has nothing for the {} of {}", prizeFile, weights.columns[place], weightFile));
      }
      if (sum != 10000) Complain(fmt::format("{}, row {}: the weights make {}", weightFile, row[0], sum));
    }
  }
}

TEST_F(ContentTables, PayForEachSummonBeforeAQuestAsksForIt) {
  const std::map<std::string_view, Item> tickets = {{"UseSkillTicket", Item::SkillTicket},
                                                    {"UseCoworkerTicket", Item::CoworkerTicket},
                                                    {"UseRelicTicket", Item::RelicTicket}};
  const Sheet& quests = Get("QuestData/QuestData");
  const auto number = [&](std::size_t row, std::string_view column) {
    return Number(quests.rows.at(row)[quests.PlaceOf(column)]);
  };
  for (std::size_t row = 1; row < quests.rows.size(); ++row) {
    const auto ticket = tickets.find(quests.rows[row][quests.PlaceOf("QuestType")]);
    if (ticket == tickets.end()) continue;
    const bool isPaid = number(row - 1, "RewardKey") == int(ticket->second) &&
                        number(row - 1, "RewardCount") >= number(row, "Destination");
    const bool comesFirst = number(row - 1, "ActivateStage") <= number(row, "ActivateStage") &&
                            number(row - 1, "ActivateLevel") <= number(row, "ActivateLevel");
    if (!isPaid || !comesFirst) Complain(fmt::format("quest {} comes without its tickets", row));
  }
}

TEST_F(ContentTables, AskForNoMoreThanTheirTextsSayAndCanBeReached) {
  const Sheet& texts = Get("LocalizeData");
  std::map<std::string_view, std::string_view> english;
  for (const Cells& row : texts.rows) english[row[0]] = row[texts.PlaceOf("EN")];
  static const std::regex number("[0-9]+");
  for (const auto& [file, sheet] : sheets) {
    const std::size_t goal = sheet.PlaceOf("Destination"), text = sheet.PlaceOf("NameKey");
    if (goal == sheet.columns.size() || text == sheet.columns.size()) continue;
    const std::size_t kind = sheet.PlaceOf("QuestType");
    for (const Cells& row : sheet.rows) {
      const std::string name(english[row[text]]);
      std::smatch said;
      if (row.at(kind) != "AllClear" && std::regex_search(name, said, number) && said.str() != row[goal])
        Complain(fmt::format("{}, row {}: \"{}\" asks for {}", file, row[0], name, row[goal]));
    }
  }

  const auto last = [this](std::string_view file) { return *Keys(file).rbegin(); };
  const int sections = 10 * int(Keys("StageData").size());
  const std::tuple<std::string_view, std::string_view, int> limits[] = {
      {"PassReward/CharacterPassData", "ID", last("HeroExpData")},
      {"PassReward/EquipmentPassData", "ID", last("BoxLevelData")},
      {"PassReward/CoworkerPassData", "ID", last("GachaLevelData")},
      {"PassReward/SkillPassData", "ID", last("GachaLevelData")},
      {"PassReward/StagePassData", "ID", sections},
      {"QuestData/NewMapQuestData", "Destination", sections},
      {"DragonTripData", "UnlockStage", sections},
      {"ProfileData", "UnlockLevel", last("HeroExpData")},
  };
  for (const auto& [file, column, limit] : limits)
    if (const int most = *Get(file).Numbers(column).rbegin(); most > limit)
      Complain(fmt::format("{} asks for {}, and {} is all that there is", file, most, limit));

  const std::map<std::string_view, int> heights = {{"ChaLevel", last("HeroExpData")},
                                                   {"BoxLevel", last("BoxLevelData")},
                                                   {"TrainingLevel", last("TrainingData")},
                                                   {"DragonLevel", last("DragonLevelData")},
                                                   {"DragonSwordLevel", last("SwordTrainingData")},
                                                   {"DragonTrainingLevel", last("DragonTrainingData1")},
                                                   {"Stage", sections}};
  // The last rank's conditions are not in use.
  for (const Sheet& ranks = Get("PromotionData"); const Cells& row : ranks.rows) {
    std::string_view kinds = row[ranks.PlaceOf("Conditions")], goals = row[ranks.PlaceOf("ConditionDest")];
    for (int left = &row == &ranks.rows.back() ? 0 : CountValues(kinds); left > 0; --left) {
      const std::string_view kind = TakeValue(kinds);
      const auto height = heights.find(kind);
      if (const int goal = Number(TakeValue(goals));
          goal > (height == heights.end() ? last("DungeonLevelData") : height->second))
        Complain(fmt::format("rank {} asks for {} {}", row[0], kind, goal));
    }
  }

  // A player who keeps only grades that the box cannot make yet would lose every piece.
  const Sheet &filters = Get("BoxGradeData"), &boxes = Get("BoxLevelData");
  for (const Cells& row : filters.rows)
    if (Number(boxes.rows.at(Number(row[1]) - 1).at(1 + Number(row[0]))) == 0)
      Complain(fmt::format("grade {} can be chosen before the box makes it", row[0]));
}

TEST_F(ContentTables, SellPackagesThatAreWorthWhatTheySay) {
  std::map<int, double> rubies = {{int(Item::Dia), 1}};
  for (const Sheet& shop = Get("StoreData"); const Cells& row : shop.rows)
    rubies[Number(row[shop.PlaceOf("ItemKey")])] =
        double(Number(row[shop.PlaceOf("Price")])) / Number(row[shop.PlaceOf("Count")]);
  // Ten golden keys cost no more rubies than the jewel tab asks for the ten boxes that they open.
  EXPECT_LE(10 * rubies[int(Item::JewelKey3)], BoxKind::TopBoxRubies);
  // A coin is worth at least a ruby.
  for (const std::string_view file : {"PVPStoreData", "GuildStoreData", "TowerStoreData"})
    for (const Sheet& shop = Get(file); const Cells& row : shop.rows)
      if (const auto found = rubies.find(Number(row[shop.PlaceOf("ItemKey")]));
          found != rubies.end() &&
          Number(row[shop.PlaceOf("Price")]) > found->second * Number(row[shop.PlaceOf("Count")]))
        Complain(fmt::format("{}, row {} asks more coins than the daily shop asks rubies", file, row[0]));

  const Sheet& products = Get("IAPData");
  const std::size_t keys = products.PlaceOf("ItemList"), counts = products.PlaceOf("ItemListCount"),
                    price = products.PlaceOf("Price"), type = products.PlaceOf("Type");
  // The smallest pack of rubies. All packs of this type show no value.
  const Cells& pack = products.rows.front();
  std::string_view inPack = pack[counts];
  const double rubiesForACent = double(Number(TakeValue(inPack))) / Number(pack[price]);
  for (const Cells& row : products.rows) {
    const double cost = Number(row[price]) * rubiesForACent;
    double worth = 0;
    bool isPriced = row[type] != pack[type];
    std::string_view key = row[keys], count = row[counts];
    for (int left = CountValues(key); left > 0; --left) {
      const int item = Number(TakeValue(key)), amount = Number(TakeValue(count));
      // Dragons and cards are extras, and do not count here.
      if (item >= RewardKey::FirstDragon) continue;
      // Costume tickets are sold for money alone, so that their first pack, the smallest, is the measure.
      if (item == int(Item::CostumeTicket)) rubies.try_emplace(item, cost / amount);
      const auto found = rubies.find(item);
      isPriced &= found != rubies.end();
      if (isPriced) worth += found->second * amount;
    }
    // Single precision hides the noise of the divisions.
    if (const int said = Number(row[products.PlaceOf("Valuation")]); isPriced && float(worth) < float(said * cost))
      Complain(fmt::format("product {} is worth {:.2f} times its price, and says {}", row[0], worth / cost, said));
  }
}

// Gives each reward twice, as events and offers come again.
TEST_F(ContentTables, GiveSomethingWithEachReward) {
  const World world;
  const Ref<Root> root = RunningGame::Start();
  root->UserData->DataInit = true;
  std::set<int> given;
  for (const auto& [file, sheet] : sheets)
    for (std::size_t place = 0; place < sheet.columns.size(); ++place) {
      // DragonInfoData only names rewards, and gives none.
      if (!IsRewardColumn(sheet.columns[place]) || file == "DragonInfoData") continue;
      for (const Cells& row : sheet.rows) {
        std::string_view cell = row[place];
        for (int left = CountValues(cell); left > 0; --left) {
          const int key = Number(TakeValue(cell));
          if (key < 0 || !given.insert(key).second) continue;
          // There is nothing to spend these two on.
          if (key == int(Item::DragonSoul) || key == int(Item::RuneTicket))
            Complain(fmt::format("{}, row {}: {} has no use", file, row[0], key));
          // A costume is owned once and for all.
          const bool isCostume = RewardKey(key).kind == RewardKind::Costume;
          for (int time = 1; time <= (isCostume ? 1 : 2); ++time) {
            const std::string before = SavedState();
            std::vector<ItemData> lines;
            root->SetRewardItemDatas(key, 1, lines);
            if (lines.empty() || SavedState() == before)
              Complain(fmt::format("{}, row {}: {} gives nothing the {}. time", file, row[0], key, time));
          }
        }
      }
    }

  // The player gets these things only as rewards, so some table must give each.
  constexpr std::tuple<std::string_view, std::string_view, int> special[] = {
      {"HeroSkillData", "EventSkill", RewardKey::FirstSkill},
      {"CoworkerData", "EventChar", RewardKey::FirstCoworker},
      {"SwordInfoData", "SpeicialSwordIdx", 600001}};
  for (const auto& [file, column, first] : special)
    for (const Sheet& sheet = Get(file); const Cells& row : sheet.rows)
      if (Number(row[sheet.PlaceOf(column)]) >= 0 && !given.contains(first + Number(row[0])))
        Complain(fmt::format("{}, row {} comes from no event", file, row[0]));
  for (const TransformationDataContainer& dragon : DataAsset::Load<TransformationData>("TransformationData")->DataList)
    if (dragon.SpecialDragonIdx >= 0 && !given.contains(dragon.RewardIdx))
      Complain(fmt::format("dragon {} comes from no event", dragon.DragonIdx));
}

TEST_F(ContentTables, HaveTheSamePlaceholdersInAllLanguages) {
  const Sheet& texts = Get("LocalizeData");
  const auto placeholders = [](std::string_view text) {
    std::multiset<std::string_view> found;
    for (std::size_t start; (start = text.find('{')) != text.npos; text.remove_prefix(start + 1))
      found.insert(text.substr(start, text.find('}', start) - start));
    return found;
  };
  for (const Cells& row : texts.rows)
    for (std::size_t place = 1; place < row.size(); ++place)
      if (row[place].empty() || placeholders(row[place]) != placeholders(row[texts.PlaceOf("EN")]))
        Complain(fmt::format("text {} in {} is \"{}\"", row[0], texts.columns[place], row[place]));
}

TEST_F(ContentTables, FitTheDragonsAndTheirSwords) {
  const std::set<int>& texts = Keys("LocalizeData");
  int place = 0;
  for (const TransformationDataContainer& dragon :
       DataAsset::Load<TransformationData>("TransformationData")->DataList) {
    for (const int text : {dragon.NameKey, dragon.SkillTitleKey, dragon.SkillDescrKey, dragon.StatKey})
      if (!texts.contains(text)) Complain(fmt::format("dragon {} has no text {}", place, text));
    if (dragon.DragonIdx != place || !Keys("DragonInfoData").contains(place) ||
        !Keys("CharacterData").contains(dragon.CharacterKey) ||
        !DataFiles::Read(fmt::format("DragonTrainingData{}", place + 1)))
      Complain(fmt::format("dragon {} is not complete", place));
    ++place;
  }
  place = 0;
  for (const DragonSwordDataContainer& sword : DataAsset::Load<DragonSwordData>("DragonSwordData")->DataList) {
    for (const int text : {sword.Namekey, sword.SkillTitleKey, sword.DescriptionKey, sword.StatKey})
      if (!texts.contains(text)) Complain(fmt::format("sword {} has no text {}", place, text));
    if (sword.DragonSwordIdx != place || !Keys("SwordInfoData").contains(place) || sword.CustomizeKey != 600001 + place)
      Complain(fmt::format("sword {} is not complete", place));
    ++place;
  }
}

TEST_F(ContentTables, HaveNoBlankLineAndNoKeyTwice) {
  for (const auto& [file, sheet] : sheets) {
    if (sheet.text.find("\n\n") != std::string::npos) Complain(fmt::format("{} has a blank line", file));
    std::set<std::string_view> seen;
    for (const Cells& row : sheet.rows)
      if (!seen.insert(row[0]).second) Complain(fmt::format("{} has row {} twice", file, row[0]));
  }
}

TEST_F(ContentTables, ReferToTemplatesAndMapsThatExist) {
  const World world;
  const Ref<Root> root = RunningGame::Start();
  const std::pair<std::string_view, const std::vector<Ref<Template>>&> lists[] = {
      {"ProjectileID", root->AttackFxLoader->ProjectileList},
      {"AttackFxID", root->AttackFxLoader->AttackFxList},
      {"PrefabKey", root->CharacterPrefabLoader->PrefabList}};
  for (const auto& [column, list] : lists)
    for (const int place : Get("CharacterResourcesData").Numbers(column))
      if (place != -1 && !AssetAt(list, place)) Complain(fmt::format("there is no {} {}", column, place));
  for (const int map : Get("StageData").Numbers("MapIdx"))
    if (!ContentFiles::Exists(fmt::format("templates/Map/Map{}.json", map + 1)))
      Complain(fmt::format("there is no map {}", map));
  for (const Sheet& items = Get("ItemData"); const Cells& row : items.rows)
    if (row[0] != row[items.PlaceOf("ItemType")]) Complain(fmt::format("item {} is of another type", row[0]));
}

TEST_F(ContentTables, AreLargeEnoughForTheirRules) {
  const std::pair<std::size_t, std::vector<std::string_view>> leastRows[] = {
      {300, {"EquipmentData"}},
      {58, {"ItemData"}},
      {40, {"CharacterData"}},
      {30,
       {"StageData", "TowerStageData", "HeroExpData", "BoxLevelData", "TrainingData", "SwordTrainingData",
        "GuildLevelData", "DragonLevelData", "DungeonLevelData", "FarmLevelData", "TempleLevelData", "FishingLevelData",
        "SlotExpData"}},
      {24, {"HeroSkillData"}},
      {12, {"RouletteItemData"}},
      {10, {"HeroClassData", "ClassCostumeData"}},
      {9, {"SlotInfoData"}},
      {6, {"GuildDungeonData", "FusionRuneData"}},
      {5, {"DungeonStageData", "QuestData/DailyQuestPointRewardData", "CookFarmingData", "RouletteGaugeData"}},
      {3, {"FarmTableData"}},
  };
  for (const auto& [least, files] : leastRows)
    for (const std::string_view file : files)
      if (Get(file).rows.size() < least) Complain(fmt::format("{} has fewer than {} rows", file, least));
  for (const auto& [one, other] :
       {std::pair{"GachaLevelData", "GachaExpData"}, {"RelicGachaData", "RelicGachaExpData"}})
    if (Keys(one) != Keys(other)) Complain(fmt::format("{} and {} have different levels", one, other));

  const std::tuple<std::string_view, std::string_view, int> leastValues[] = {
      {"StageData", "SectionLevel", 10},
      {"TowerStageData", "EnemyKeys", 2},
      {"TowerStageData", "RewardKey", 2},
      {"GuildDungeonData", "RewardKey", 2},
      {"LinkEventData", "ItemList", 1},
      {"Membership/MembershipData1", "BuyRewardCnt", 2},
      {"Membership/MembershipData2", "BuyRewardCnt", 2},
      {"Membership/MembershipData3", "BuyRewardCnt", 2},
      {"Membership/MembershipData4", "BuyRewardCnt", 4},
  };
  for (const auto& [file, column, least] : leastValues)
    for (const Sheet& sheet = Get(file); const Cells& row : sheet.rows)
      if (CountValues(row.at(sheet.PlaceOf(column))) < least)
        Complain(fmt::format("{}, row {}: {} has fewer than {} values", file, row[0], column, least));
  if (*Get("IAPData").Numbers("Price").begin() <= 0) Complain("a product has no price");
}

TEST_F(ContentTables, HaveSomethingOfEveryKind) {
  // How many different things the columns must tell apart, among the rows that a beginner can get.
  struct Variety {
    std::string_view file;
    Cells columns;
    std::size_t count;
    std::string_view filter = {}, value = {};
  };
  const Variety varieties[] = {
      {"EquipmentData", {"Type", "Grade"}, 9 * 9, "ConditionLevel", "1"},
      // Each card is the skill of its picture.
      {"HeroSkillData", {"SkillIcon"}, 24},
      {"HeroSkillData", {"Grade"}, 8},
      {"CoworkerData", {"Grade"}, 8},
      {"DishData", {"Grade"}, 5},
      {"DishData", {"Grade"}, 1, "ConditionLevel", "1"},
      {"FishingData", {"Size"}, 3},
      {"CustomizeData", {"Type"}, 7, "InitialProvide", "True"},
  };
  for (const auto& [file, columns, count, filter, value] : varieties) {
    std::set<Cells> kinds;
    for (const Sheet& sheet = Get(file); const Cells& row : sheet.rows) {
      Cells kind;
      for (const std::string_view column : columns) kind.push_back(row.at(sheet.PlaceOf(column)));
      if (filter.empty() || row.at(sheet.PlaceOf(filter)) == value) kinds.insert(kind);
    }
    if (kinds.size() < count) Complain(fmt::format("{} has {} of {} kinds", file, kinds.size(), count));
  }
}

TEST_F(ContentTables, HaveWordsForEveryText) {
  const std::regex standIn(R"(\s*|(text|string)? ?\d{4,}|.*\b(todo|tbd|lorem)\b.*)", std::regex::icase);
  for (const Sheet& texts = Get("LocalizeData"); const Cells& row : texts.rows)
    if (const std::string_view text = row[texts.PlaceOf("EN")]; std::regex_match(text.begin(), text.end(), standIn))
      Complain(fmt::format("text {} is \"{}\"", row[0], text));
}

TEST_F(ContentTables, DressTheWholeHero) {
  // The sprites that each kind of costume needs, by the name of the first.
  const std::map<std::string_view, std::vector<std::string_view>> parts = {
      {"Weapon", {"sword", "sword_empty"}},
      {"Shield", {"shield"}},
      {"Head", {"cap"}},
      {"Neck", {"neck"}},
      {"Armor", {"armor", "hand_f", "hand_r", "leg_f", "leg_r"}},
      {"Face", {"face"}},
      {"Hair", {"hair"}},
  };
  const Atlas& costumes = Atlas::Load("CustomizeAtlas");
  const Sheet& sheet = Get("CustomizeData");
  for (const Cells& row : sheet.rows) {
    const std::string_view type = row[sheet.PlaceOf("Type")], sprite = row[sheet.PlaceOf("SpriteName")];
    const auto require = [&](const std::string& name) {
      if (!costumes.Has(name)) Complain(fmt::format("costume {} has no {}", row[0], name));
    };
    for (const std::string_view part : parts.at(type)) {
      const std::string name = fmt::format("{}{}", part, sprite.substr(parts.at(type)[0].size()));
      if (type == "Neck" || type == "Face")
        for (int i = 0; i < 6; ++i) require(fmt::format("{}_{}", name, i));
      else
        require(name);
    }
  }
}

}  // namespace
}  // namespace kestrune
