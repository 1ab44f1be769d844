#include "game/battle/stage/UIDropFarmingItem.h"

#include "engine/ui/Image.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/ItemTableData.h"

namespace kestrune {

REGISTER(UIDropFarmingItem);

void UIDropFarmingItem::SetType(Item itemType) {
  const ItemTableData* row = Root::Instance()->GameData->GetItemTableData(itemType);
  SetIcon(row ? Sprite::Find(row->Icon) : nullptr);
}

void UIDropFarmingItem::SetIcon(Ref<Sprite> sprite) {
  Icon->Sprite = sprite;
}

}  // namespace kestrune
