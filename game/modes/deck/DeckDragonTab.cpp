#include "game/modes/deck/DeckDragonTab.h"

#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/growth/dragons/DragonList.h"
#include "game/ui/Figures.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(DeckDragonItem);
REGISTER(DeckDragonTab);

void DeckDragonItem::Initialize(const TransformationDataContainer& dragon, bool isEquipped) {
  idx = dragon.DragonIdx;
  ShowDragonFigure(*Anim, idx);
  DragonName->SetText(LocalizedText(dragon.NameKey));
  Locked->SetShown(!OwnsDragon(dragon));
  Equipped->SetShown(isEquipped && !Locked->IsShown());
}

void DeckDragonTab::Refresh() {
  Scroll->SetVerticalPosition(1);
  std::vector<const TransformationDataContainer*> listed;
  for (const bool fromEvents : {true, false})
    for (const TransformationDataContainer& dragon : Root::Instance()->TransformationData->DataList)
      if ((dragon.SpecialDragonIdx >= 0) == fromEvents && IsDragonListed(dragon) && (!fromEvents || OwnsDragon(dragon)))
        listed.push_back(&dragon);

  Items = ShowEntries<DeckDragonItem>(*Scroll->Content->object, *ItemTemplate, listed.size());
  for (std::size_t i = 0; i < listed.size(); ++i) {
    const Ref<DeckDragonItem> item = Items[i];
    item->Initialize(*listed[i], listed[i]->DragonIdx == deck.DragonIdx());
    if (item->EquipButton->OnClick.HasSubscribers()) continue;
    item->EquipButton->OnClick.Add(this, [this, item] {
      if (!item->Locked->IsShown()) EquipDragon(item->Idx());
    });
  }
}

void DeckDragonTab::EquipDragon(int idx) {
  if (idx == deck.DragonIdx()) return;
  deck.SetDragon(idx);
  Commit(true);
}

void DeckDragonTab::UnequipDragon() {
  deck.SetDragon(-1);
  Commit(false);
}

}  // namespace kestrune
