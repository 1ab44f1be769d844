#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "game/growth/items/ItemGrid.h"

namespace kestrune {

struct DishData;

// Null for an unknown id.
const DishData* DishRow(int id);
// One entry for each dish that is held, the best grade first.
std::vector<GridItem> HeldDishes();
// False when none is held.
bool TakeDish(int id);

// Tells the name and the bonus of the chosen dish.
class DishDetail : public Component {
  CONTENT(DishDetail);

 public:
  FIELD(Ref<Object>, SelectGroup);
  FIELD(Ref<Object>, EmptyGroup);
  FIELD(Ref<class Label>, SelectedDishName);
  FIELD(Ref<class Label>, SelectedDishStat);
  FIELD(Ref<class Image>, SelectedIcon);
  FIELD(Ref<class Image>, SelectedBG);

  // Null while nothing is chosen.
  const DishData* SelectedDish() const { return grid ? DishRow(grid->Entries().at(index).id) : nullptr; }
  // Marks that cell in place of the one before, which may lie in another grid.
  void Select(Ref<ItemGrid> newGrid, int newIndex);
  // The same, but a cell that is chosen already is unselected.
  void Toggle(Ref<ItemGrid> newGrid, int newIndex);
  // To be called before a grid gets new entries.
  void ResetSelectDish() { Select({}, 0); }

 private:
  void UpdateSelectedDish();

  Ref<ItemGrid> grid;
  int index = 0;
};

}  // namespace kestrune
