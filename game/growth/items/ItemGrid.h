#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Event.h"
#include "engine/ui/ListView.h"

namespace kestrune {

// One copy of a jewel, rune or dish.
struct GridItem {
  int id = -1, grade = 0;
  std::string_view icon;
};

// One entry for each copy that is held, in the order of the rows.
template <class Row>
std::vector<GridItem> ListCopies(const std::vector<const Row*>& rows, const std::map<int, int>& counts) {
  std::vector<GridItem> copies;
  for (const Row* row : rows) copies.insert(copies.end(), counts.at(row->ID), {row->ID, row->Grade, row->Icon});
  return copies;
}

class ItemCell : public ListViewItem {
  CONTENT(ItemCell);

 public:
  FIELD(Ref<class Image>, IconBG);
  FIELD(Ref<class Image>, Icon);
  FIELD(Ref<class Button>, Button);
  FIELD(Ref<Object>, Selected);
  FIELD(Ref<class Skeleton>, DecomposeEffect);

  void OnCreate() override;
};

// A recycling grid with one cell for each copy of an item. The selection is kept here, since cells change their item.
class ItemGrid : public ListView {
  CONTENT(ItemGrid);

 public:
  // Empty cells fill the grid up to this number.
  FIELD(int, MinCells, 25);
  // The sprite of a cell's frame, without the grade at its end.
  FIELD(std::string, FramePrefix, "ui_item_box_");

  // With the index of a filled cell.
  Event<int> OnTap;

  // Nothing is selected afterwards.
  void SetEntries(std::vector<GridItem> newEntries);
  const std::vector<GridItem>& Entries() const { return entries; }
  bool IsSelected(int index) const { return selected.at(index); }
  void SetSelected(int index, bool select);
  // The filled cells that exist now.
  std::vector<Ref<ItemCell>> VisibleCells() const;

  void UpdateElement(ListViewItem& item) override;

 private:
  std::vector<GridItem> entries;
  std::vector<bool> selected;
};

}  // namespace kestrune
