#include "game/town/restaurant/CookDecompose.h"

#include <map>

#include "engine/base/Random.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/RewardKey.h"
#include "game/data/records/CookFarmingData.h"
#include "game/data/records/DishData.h"
#include "game/town/restaurant/CookContent.h"
#include "game/town/restaurant/Dishes.h"

namespace kestrune {

REGISTER(CookDecompose);

namespace {

constexpr int HighestGrade = 4;

// The least and the most that a dish yields.
std::pair<int, int> YieldRange(int grade) {
  if (grade < 0 || grade > HighestGrade) return {0, 0};
  return {std::max(grade, 1), grade + 1};
}

}  // namespace

void CookDecompose::Initialize(Ref<CookContent> newContent) {
  content = newContent;
  Reset();
}

int CookDecompose::GetDecomposedIngCount(int grade) {
  const auto [least, most] = YieldRange(grade);
  return Random::Between(least, most);
}

std::vector<GridItem> CookDecompose::HeldItems() const {
  return HeldDishes();
}

void CookDecompose::ShowTotal(const std::vector<GridItem>& chosen) {
  int least = 0, most = 0;
  for (const GridItem& dish : chosen) {
    least += YieldRange(dish.grade).first;
    most += YieldRange(dish.grade).second;
  }
  Total->SetText(least == most ? NumberText(least) : FormatText("{0} ~ {1}", least, most));
}

bool CookDecompose::Take(const GridItem& item) {
  return TakeDish(item.id);
}

std::vector<ItemData> CookDecompose::Pay(const std::vector<GridItem>& taken) {
  std::map<int, int> yields;
  for (const GridItem& dish : taken) yields[DishRow(dish.id)->DecomposeItem] += GetDecomposedIngCount(dish.grade);

  Root& root = *Root::Instance();
  std::vector<ItemData> rewards;
  for (const auto [id, count] : yields) {
    const auto* row = root.GameData->GetTableDataByID<CookFarmingData>(id);
    if (!row || count == 0) continue;
    root.AddCookIngredient(id, count);
    ItemData& line = rewards.emplace_back();
    line.ID = RewardKey::FirstIngredient + id;
    line.Count = count;
    line.Name = Localized(row->NameKey);
    line.Icon = row->Icon;
    line.IsDish = true;
  }
  content->UpdateIngredients();
  return rewards;
}

void CookDecompose::Leave() {
  content->ActivateInventory();
}

}  // namespace kestrune
