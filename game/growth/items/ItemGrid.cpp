#include "game/growth/items/ItemGrid.h"

#include "engine/base/TextFormat.h"
#include "engine/draw/Sprite.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "game/growth/items/ItemLooks.h"

namespace kestrune {

REGISTER(ItemCell);
REGISTER(ItemGrid);

void ItemCell::OnCreate() {
  Button->OnClick.Add(this, [this] {
    const Ref<ItemGrid> grid = object->GetInParents<ItemGrid>();
    if (std::size_t(Index) < grid->Entries().size()) grid->OnTap(Index);
  });
}

void ItemGrid::SetEntries(std::vector<GridItem> newEntries) {
  entries = std::move(newEntries);
  selected.assign(entries.size(), false);
  SetElementCount(std::max(int(entries.size()), MinCells));
  UpdateElements();
}

void ItemGrid::SetSelected(int index, bool select) {
  selected.at(index) = select;
  for (const Ref<ListViewItem>& item : Items())
    if (item->Index == index) static_cast<ItemCell&>(*item).Selected->SetShown(select);
}

std::vector<Ref<ItemCell>> ItemGrid::VisibleCells() const {
  std::vector<Ref<ItemCell>> cells;
  for (const Ref<ListViewItem>& item : Items())
    if (item->object->IsShown() && std::size_t(item->Index) < entries.size()) cells.push_back(item->Get<ItemCell>());
  return cells;
}

void ItemGrid::UpdateElement(ListViewItem& item) {
  auto& cell = static_cast<ItemCell&>(item);
  const bool isFilled = std::size_t(item.Index) < entries.size();
  ResetPose(cell.IconBG->object);
  cell.IconBG->object->SetShown(isFilled);
  cell.DecomposeEffect->object->Hide();
  cell.Selected->SetShown(isFilled && selected[item.Index]);
  if (!isFilled) return;
  const GridItem& entry = entries[item.Index];
  cell.IconBG->Sprite = Sprite::Find(FramePrefix + NumberText(entry.grade));
  cell.Icon->Sprite = Sprite::Find(entry.icon);
}

}  // namespace kestrune
