/*
 * Lets the player mark one bait in a list. A click on a bait passes its index to the popup, which
 * stores the index and moves the mark.
 */
#include "game/town/fishing/baits/FishingSelectPopup.h"

#include "engine/draw/Sprite.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/ItemTableData.h"

namespace kestrune {

REGISTER(FishingBait);
REGISTER(FishingSelectPopup);

void FishingBait::OnCreate() {
  Button->OnClick.Add(this, [this] {
    // The click is bound at creation, so it may come before Initialize has set the popup; then it
    // does nothing.
    if (popup) popup->SelectBait(idx);
  });
}

void FishingBait::Initialize(Ref<FishingSelectPopup> newPopup, int itemID, int newIdx) {
  popup = newPopup;
  idx = newIdx;
  const auto* item = Root::Instance()->GameData->GetTableDataByID<ItemTableData>(itemID);
  // The popup and index are already set here, so a bait without an item row can still be selected.
  if (!item) return;
  ItemImage->Sprite = Sprite::Find(item->Icon);
  ItemName->SetText(Localized(item->NameKey));
}

void FishingSelectPopup::OnCreate() {
  CloseBtn->OnClick.Add(this, [this] { object->Hide(); });
}

void FishingSelectPopup::Initialize(Ref<FishingContent> newContent, Ref<Fisher> newFisher) {
  content = newContent;
  fisher = newFisher;
  SelectBait(0);
}

void FishingSelectPopup::SelectBait(int idx) {
  selectedIdx = idx;
  // Compares positions in the list, so an index outside it leaves no bait marked.
  for (int index = 0; const Ref<FishingBait>& bait : FishingBaits) bait->Selected->SetShown(index++ == idx);
}

}  // namespace kestrune
