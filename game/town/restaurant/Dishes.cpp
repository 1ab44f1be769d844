#include "game/town/restaurant/Dishes.h"

#include <algorithm>

#include "engine/draw/Sprite.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/DishData.h"
#include "game/state/SaveManager.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(DishDetail);

const DishData* DishRow(int id) {
  return Root::Instance()->GameData->GetTableDataByID<DishData>(id);
}

std::vector<GridItem> HeldDishes() {
  const std::vector<int>& counts = Root::Instance()->UserData->Dishes;
  std::vector<GridItem> held;
  for (int id = 0; id < int(counts.size()); ++id)
    if (const DishData* dish = DishRow(id); dish && counts[id] > 0)
      held.insert(held.end(), counts[id], {id, dish->Grade, dish->Icon});
  std::ranges::sort(held, {}, [](const GridItem& dish) { return std::pair(-dish.grade, dish.id); });
  return held;
}

bool TakeDish(int id) {
  std::vector<int>& counts = Root::Instance()->UserData->Dishes;
  if (counts.at(id) < 1) return false;
  SaveManager::SetListIdx(counts, id, counts[id] - 1, UserData::DataType::Cook);
  return true;
}

void DishDetail::Select(Ref<ItemGrid> newGrid, int newIndex) {
  if (grid) grid->SetSelected(index, false);
  grid = newGrid;
  index = newIndex;
  if (grid) grid->SetSelected(index, true);
  UpdateSelectedDish();
}

void DishDetail::Toggle(Ref<ItemGrid> newGrid, int newIndex) {
  newGrid->IsSelected(newIndex) ? ResetSelectDish() : Select(newGrid, newIndex);
}

void DishDetail::UpdateSelectedDish() {
  const DishData* dish = SelectedDish();
  EmptyGroup->SetShown(!dish);
  SelectGroup->SetShown(dish);
  if (!dish) return;
  SelectedBG->Sprite = GradeFrame(dish->Grade);
  SelectedIcon->Sprite = Sprite::Find(dish->Icon);
  SelectedDishName->SetText(Localized(dish->NameKey));
  SelectedDishStat->SetText(Localized(dish->DescrKey, dish->Stat));
}

}  // namespace kestrune
