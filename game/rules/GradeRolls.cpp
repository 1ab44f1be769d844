/*
 * Draws grades by weighted chance and adds what was won to the player's collections. Root's grade
 * methods pick a table row by a level or a box number and hand its weights to DrawGrade; a missing
 * row leads to grade 0. Jewel and rune boxes also count their opens in the save, so that a run
 * without a good grade ends in a better draw. Equipment takes two steps: GetEquipmentEID chooses
 * what to make, and AddEquipment rolls its level and stats and stores it.
 */
#include "game/rules/GradeRolls.h"

#include <algorithm>
#include <array>
#include <numeric>
#include <span>

#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/BoxLevelData.h"
#include "game/data/records/CookLevelData.h"
#include "game/data/records/DragonRelicGachaData.h"
#include "game/data/records/EquipmentData.h"
#include "game/data/records/GachaLevelData.h"
#include "game/data/records/JewelGachaData.h"
#include "game/data/records/TempleLevelData.h"
#include "game/state/SaveManager.h"
#include "game/state/UserData.h"

namespace kestrune {

int DrawGrade(std::span<const double> weights) {
  const int sum = std::accumulate(weights.begin(), weights.end(), 0,
                                  [](int total, double weight) { return total + ToInt(weight); });
  // With weights 70, 25 and 5, a draw of 71 leaves 1 after the first grade and -24 after the
  // second, so grade 1 comes. The draw starts at 1, hence a grade of weight 0 can never use it up.
  int left = sum > 0 ? Random::Between(1, sum) : 1;
  for (std::size_t grade = 0; grade < weights.size(); ++grade)
    if ((left -= ToInt(weights[grade])) <= 0) return int(grade);
  return 0;
}

namespace {

using kestrune::DrawGrade;
using Topic = UserData::DataType;
using EquipmentWeights = std::array<double, 9>;

template <class Row>
int DrawGrade(const Root& root, int level) {
  const Row* row = root.GameData->GetTableDataByID<Row>(level);
  // The using declaration above keeps the overload for weights visible here; this template's name
  // would hide it otherwise.
  return row ? DrawGrade(row->Weights()) : 0;
}

EquipmentWeights WeightsOf(const BoxLevelData* row) {
  EquipmentWeights weights{};
  if (!row) return weights;
  // Weights() must not yield more than nine values, or the copy would write past the array. The
  // last place is filled on its own below.
  std::ranges::copy(row->Weights(), weights.begin());
  weights.back() = row->Transcenedent;
  return weights;
}

// Draws from the boxes for jewels and runes. The third box has two counters of its own.
int DrawFromBox(const Root& root, std::vector<int>& counters, int box) {
  // Counters 0 to 2 belong to the boxes, counter 3 to the long count of the last box. A list that
  // is too short makes at() throw.
  constexpr int boxes = 3, longCounter = 3;
  constexpr int opens = 10, manyOpens = 60;
  constexpr int goodGrades[boxes] = {2, 4, 4}, veryGoodGrade = 5;
  if (box < 0 || box >= boxes) return DrawGrade<JewelGachaData>(root, box);

  const auto set = [&](int counter, int value) { SaveManager::SetListIdx(counters, counter, value, Topic::UserInfo); };
  const auto isDue = [&](int counter, int count) {
    set(counter, counters.at(counter) + 1);
    if (counters.at(counter) < count) return false;
    set(counter, 0);
    return true;
  };
  const bool isLast = box == boxes - 1;
  // isDue counts an open as it asks. The test for the last box must stand first, or the other
  // boxes would advance the long counter too.
  const bool isVeryGoodDue = isLast && isDue(longCounter, manyOpens);
  const bool isGoodDue = isDue(box, opens);
  // The first two boxes give a fixed grade on the tenth open, without a draw. The third only
  // changes the row that it draws from.
  if (isGoodDue && !isLast) return goodGrades[box];

  const int grade = DrawGrade<JewelGachaData>(root, isLast && isGoodDue ? 3 : isVeryGoodDue ? 4 : box);
  // A lucky draw starts the count anew: after grade 2 from box 0 on the fourth open, the next sure
  // one is ten opens away, not six.
  if (grade >= goodGrades[box]) set(box, 0);
  if (isLast && grade >= veryGoodGrade) set(longCounter, 0);
  return grade;
}

// The drawn amount is added to the base, so a base of 100 comes out between 185 and 215.
double Vary(double base) {
  const float value = float(base);
  return base + Random::Between(0.85f * value, 1.15f * value);
}

}  // namespace

int Root::GetRandomGachaGrade(int level) const {
  return DrawGrade<GachaLevelData>(*this, level);
}
int Root::GetRandomDragonRelicGrade() const {
  return DrawGrade<DragonRelicGachaData>(*this, UserData->RelicGachaLevel);
}
int Root::GetRandomTempleBuffGrade() const {
  return DrawGrade<TempleLevelData>(*this, UserData->TempleLevel);
}
int Root::GetRandomDishGrade() const {
  const CookLevelData* row = GameData->GetTableDataByID<CookLevelData>(UserData->CookLevel);
  if (!row) return 0;
  // The place in the array is the grade, from 0 for Common to 4 for Superior.
  const double weights[] = {double(row->Common), double(row->Magic), double(row->Fine), double(row->Rare),
                            double(row->Superior)};
  return DrawGrade(weights);
}
int Root::GetRandomJewelGrade(int box) {
  // Jewels and runes share the table of weights but not the counters.
  return DrawFromBox(*this, UserData->JewelBoxOpenCount, box);
}
int Root::GetRandomRuneGrade(int box) {
  return DrawFromBox(*this, UserData->RuneCreateCount, box);
}

int Root::GetHighestEquipmentCreateGrade() const {
  const EquipmentWeights weights = WeightsOf(GameData->GetTableDataByID<BoxLevelData>(UserData->BoxLevel));
  // Weights of 60, 30, 10 and then zeros give grade 2. Without a row all are zero and the search
  // ends at grade 0.
  int grade = int(weights.size()) - 1;
  while (grade > 0 && weights[grade] <= 0) --grade;
  return grade;
}

int Root::GetEquipmentEID() const {
  if (IsOnTutorial && UserData->Tutorial == Tutorial::EquipmentBox) return 0;

  std::array<std::vector<int>, std::tuple_size_v<EquipmentWeights>> pieces;
  for (const EquipmentData& row : GameData->TableDataDic<EquipmentData>())
    if (row.ConditionLevel <= UserData->PlayerLevel && row.Grade >= 0 && row.Grade < int(pieces.size()))
      pieces[row.Grade].push_back(row.ID);

  // A grade that has nothing for this player cannot come.
  EquipmentWeights weights = WeightsOf(GameData->GetTableDataByID<BoxLevelData>(UserData->BoxLevel));
  for (std::size_t grade = 0; grade < weights.size(); ++grade)
    if (pieces[grade].empty()) weights[grade] = 0;
  // DrawGrade would answer 0 when no weight reaches 1. Such a case starts from the highest grade
  // of the box instead and steps down to one that has pieces.
  const bool canDraw = std::ranges::any_of(weights, [](auto weight) { return weight >= 1; });
  int grade = canDraw ? DrawGrade(weights) : GetHighestEquipmentCreateGrade();
  while (grade > 0 && pieces[grade].empty()) --grade;
  return pieces[grade].empty() ? 0 : pieces[grade][Random::Range(0, int(pieces[grade].size()))];
}

bool Root::IsUsableEquipmentID(int id) const {
  return std::ranges::none_of(UserData->InvenEquipmentDic, [id](const auto& piece) { return piece->ID == id; });
}

Held<Equipment> Root::AddEquipment(int eid) {
  constexpr int ids = 1000;
  const EquipmentData* row = GameData->GetTableDataByID<EquipmentData>(eid);
  // With all 1000 ids taken, the search for a free one below would never end. Callers must expect
  // null, for an unknown eid as well.
  if (!row || UserData->InvenEquipmentDic.size() >= ids) return nullptr;

  const auto piece = Held<Equipment>::Make();
  piece->EID = eid;
  // A taken id moves on to the next one, and 999 wraps round to 0.
  piece->ID = Random::Range(0, ids);
  while (!IsUsableEquipmentID(piece->ID)) piece->ID = (piece->ID + 1) % ids;
  piece->Lv = UserData->PlayerLevel + Random::Between(0, 4);
  // At level 11 and grade 2 the level adds 5 * 10 * 3 = 150 attack, and 900 HP in the same way.
  // Defence gets nothing from it.
  piece->ATK = Vary(row->ATK) + 5 * (piece->Lv - 1) * (row->Grade + 1);
  piece->HP = Vary(row->HP) + 30 * (piece->Lv - 1) * (row->Grade + 1);
  piece->DEF = Vary(row->DEF);
  piece->InitInfo();
  SaveManager::AddToList(UserData->InvenEquipmentDic, piece, Topic::Equipment);
  return piece;
}

void Root::AddDragonRelicCard(int id) {
  // The first card makes the relic itself; each further one is a point of experience.
  if (const auto owned = UserData->DragonRelicDic.find(id); owned != UserData->DragonRelicDic.end())
    return SaveManager::SetValue(owned->second.Exp, owned->second.Exp + 1, Topic::DragonRelic);
  DragonRelic relic;
  relic.ID = id;
  SaveManager::SetDictionaryValue(UserData->DragonRelicDic, id, relic, Topic::DragonRelic);
}

void Root::AddDragonSwordRune(int id) {
  SaveManager::SetValue(UserData->DragonSwordRuneDict[id], UserData->DragonSwordRuneDict[id] + 1,
                        Topic::DragonSwordRune);
}
void Root::AddJewel(int id) {
  SaveManager::SetValue(UserData->JewelDict[id], UserData->JewelDict[id] + 1, Topic::Jewel);
}

}  // namespace kestrune
