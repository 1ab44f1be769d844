/*
 * Shows the worn relics or runes by giving each slot's saved id to the item at the same position.
 */
#include "game/growth/dragons/EquipInfoPopup.h"

#include "game/app/Root.h"
#include "game/growth/dragons/EquipItemInfo.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(EquipInfoPopup);

void EquipInfoPopup::Initialize(int idx) {
  BindUIEventListener();
  InitializeItems(idx);
}

void EquipInfoPopup::InitializeItems(int idx) {
  const UserData& user = *Root::Instance()->UserData;
  // The items set the count, so the saved list must be at least as long. A page other than
  // RelicPage shows runes.
  for (int slot = 0; slot < int(ItemList.size()); ++slot) {
    if (idx == RelicPage)
      ItemList[slot]->InitializeRelic(slot, user.DragonRelicList.at(slot));
    else
      ItemList[slot]->InitializeRune(slot, user.DragonSwordRuneList.at(slot));
  }
}

void EquipInfoPopup::Close() {
  contentUI->DeactivateEquipInfo();
}

}  // namespace kestrune
