#include "game/town/restaurant/Cooking.h"

#include <algorithm>
#include <vector>

#include "engine/base/Random.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/CookFarmingData.h"
#include "game/data/records/CookLevelData.h"
#include "game/data/records/DishData.h"
#include "game/state/SaveManager.h"

namespace kestrune {

namespace {

constexpr auto Topic = UserData::DataType::Cook;
constexpr int ExpPerCook = 150;

int UseCount() {
  const auto* first = Root::Instance()->GameData->GetTableDataByID<CookFarmingData>(0);
  return first ? first->UseCount : 0;
}

}  // namespace

const CookLevelData* Cooking::LevelRow() {
  const Root& root = *Root::Instance();
  return root.GameData->GetTableDataByID<CookLevelData>(root.UserData->CookLevel);
}

void Cooking::UseIngredients() {
  std::vector<int>& stock = Root::Instance()->UserData->Ingredients;
  for (int id = 0; id < int(stock.size()); ++id) SaveManager::SetListIdx(stock, id, stock[id] - UseCount(), Topic);
}

void Cooking::AddExp() {
  const Root& root = *Root::Instance();
  UserData& user = *root.UserData;
  const CookLevelData* row = LevelRow();
  if (!row) return;
  const int exp = user.CookExp + ExpPerCook;
  const bool rises = exp >= row->Exp && user.CookLevel < root.GameData->TableDataDic<CookLevelData>().size();
  SaveManager::SetValue(user.CookExp, rises ? exp - row->Exp : std::min(exp, row->Exp), Topic);
  if (rises) SaveManager::SetValue(user.CookLevel, user.CookLevel + 1, Topic);
}

const DishData* Cooking::GetDish() {
  const Root& root = *Root::Instance();
  const int grade = root.GetRandomDishGrade();
  std::vector<const DishData*> candidates;
  for (const DishData& dish : root.GameData->TableDataDic<DishData>())
    if (dish.Grade <= grade && dish.ConditionLevel <= root.UserData->CookLevel) candidates.push_back(&dish);
  return candidates.empty() ? nullptr : candidates[Random::Range(0, int(candidates.size()))];
}

std::array<double, Cooking::GradeCount> Cooking::GradeChances(int level) {
  const GameData& tables = *Root::Instance()->GameData;
  std::array<double, GradeCount> chances{};
  const CookLevelData* row = tables.GetTableDataByID<CookLevelData>(level);
  if (!row) return chances;
  std::array<int, GradeCount> open{};
  for (const DishData& dish : tables.TableDataDic<DishData>())
    if (dish.ConditionLevel <= level) ++open.at(dish.Grade);
  // A dish is drawn from all open dishes of the rolled grade and of the grades below it.
  int candidates = 0;
  for (int rolled = 0; const int weight : {row->Common, row->Magic, row->Fine, row->Rare, row->Superior}) {
    candidates += open[rolled];
    for (int grade = 0; candidates > 0 && grade <= rolled; ++grade)
      chances[grade] += double(weight) * open[grade] / candidates;
    ++rolled;
  }
  return chances;
}

}  // namespace kestrune
