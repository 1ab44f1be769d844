/*
 * Draws the steps of a pass or fund as list cells. TrackView keeps the row pointers and binds a
 * TrackItem to the row at each index the list asks for; the TrackItem then sets its marks anew
 * from the track and the player's state. A press changes nothing here but goes to the page, which
 * claims and refreshes the list.
 */
#include "game/shop/tracks/TrackItem.h"

#include "engine/base/TextFormat.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/TableArray.h"
#include "game/data/records/ItemTableData.h"
#include "game/data/records/RewardTrackData.h"
#include "game/shop/tracks/RewardTrack.h"
#include "game/shop/tracks/TrackPage.h"
#include "game/state/UserData.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(PassRewardItem);
REGISTER(TrackItem);
REGISTER(TrackView);

void PassRewardItem::Init(std::string_view icon, int count) {
  Image->Sprite = Sprite::Find(icon);
  Count->SetText(NumberText(count));
}

void TrackItem::OnCreate() {
  GetBtn->OnClick.Add(this, [this] {
    // Page and step are read at the press, so a cell that was initialized again acts for its new
    // row.
    if (page->Track().HasUnclaimed(step)) page->GetAllItem();
  });
}

void TrackItem::Initialize(Ref<TrackPage> owner, const RewardTrackData& row) {
  page = owner;
  step = row.ID;
  const Root& root = *Root::Instance();
  const RewardTrack& track = page->Track();
  const auto fill = [&](const std::vector<Ref<PassRewardItem>>& cells, TableArray<int> keys, TableArray<int> counts,
                        bool isOpen, int claimed) {
    for (int i = 0; i < std::ssize(cells); ++i) {
      const auto* item = root.GameData->GetTableDataByID<ItemTableData>(keys[i]);
      PassRewardItem& cell = *cells[i];
      // A key without an item row hides its cell, and the rest of the cell is left as it was.
      cell.object->SetShown(item != nullptr);
      if (!item) continue;
      cell.Init(item->Icon, counts[i]);
      cell.Locked->SetShown(!isOpen);
      // In an open lane with progress 7 and mark 5, step 5 shows as rewarded, step 6 gets the dot
      // and step 8 gets neither.
      cell.Rewarded->SetShown(isOpen && claimed >= step);
      cell.Dot->SetShown(isOpen && claimed < step && track.IsReached(step));
    }
  };
  const UserData& user = *root.UserData;
  PassLevel->SetText(NumberText(step));
  // The free lane counts as open for everybody; a step out of reach is shown by PassLocked
  // instead.
  fill(FreeItems, row.FreeReward, row.FreeRewardCntVal, true, user.*track.Claimed);
  fill(PremiumItems, row.PremiumReward, row.PremiumRewardCntVal, track.IsOwned(), user.*track.PremiumClaimed);
  PassLocked->SetShown(!track.IsReached(step));
  GetBtn->object->SetShown(track.IsReached(step));
  // A reached step keeps its button after the claim, in gray, and the click handler ignores it.
  SetButtonSprite(*GetBtn, track.HasUnclaimed(step) ? GreenButton : GrayButton);
  GetDot->SetShown(track.HasUnclaimed(step));
}

void TrackView::InitItemView(Ref<TrackPage> owner, std::vector<const RewardTrackData*> rows) {
  page = owner;
  passDatas = std::move(rows);
  // The rows are in place before the list learns their number, since UpdateElement indexes into
  // them.
  SetElementCount(int(passDatas.size()));
}

void TrackView::UpdateElement(ListViewItem& item) {
  item.object->Get<TrackItem>()->Initialize(page, *passDatas.at(item.Index));
}

}  // namespace kestrune
