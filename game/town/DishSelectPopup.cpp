/*
 * Offers the held dishes in a scrolling grid, next to a short list of recommendations drawn from
 * the same entries. Both grids feed one selection in Detail, and Close spends that selection on
 * the running stage before it hides the window.
 */
#include "game/town/DishSelectPopup.h"

#include <set>

#include "game/battle/stage/StageManager.h"
#include "game/data/records/DishData.h"
#include "game/town/restaurant/Dishes.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(DishSelectPopup);

void DishSelectPopup::Initialize(Ref<ContentUI> content) {
  contentUI = content;
  Detail->ResetSelectDish();
  Scroll->SetEntries(HeldDishes());
  Scroll->ScrollToFirst();
  SetRecommendItems();
  BindUIEventListener();
}

void DishSelectPopup::BindButtons() {
  RecommendList->OnTap.Add(this, [this](int index) { Detail->Select(RecommendList, index); });
  Scroll->OnTap.Add(this, [this](int index) { Detail->Toggle(Scroll, index); });
}

void DishSelectPopup::SetRecommendItems() {
  std::vector<GridItem> best;
  std::set<StatType> stats;
  // Keeps the first dish met for each stat, so the order of the scroll's entries decides which one
  // is recommended.
  for (const GridItem& dish : Scroll->Entries())
    if (stats.insert(DishRow(dish.id)->StatType).second) best.push_back(dish);
  RecommendList->SetEntries(std::move(best));
}

void DishSelectPopup::UseDish() {
  const DishData* dish = Detail->SelectedDish();
  // The choice has to be read before this reset clears it.
  Detail->ResetSelectDish();
  // Without a battle to receive it, the dish is kept.
  if (StageManager* stage = StageManager::Instance(); stage && dish && TakeDish(dish->ID)) stage->UseDish(*dish);
}

void DishSelectPopup::Close() {
  UseDish();
  contentUI->DeactivateDishSelect();
}

}  // namespace kestrune
