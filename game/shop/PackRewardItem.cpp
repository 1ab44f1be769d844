#include "game/shop/PackRewardItem.h"

#include "engine/base/TextFormat.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/ItemTableData.h"
#include "game/hud/HUD.h"

namespace kestrune {

REGISTER(PackRewardItem);

void PackRewardItem::Init(std::string_view itemIcon, std::string_view bgIcon, std::string_view count) {
  ItemImage->Sprite = Sprite::Find(itemIcon);
  BGIcon->Sprite = Sprite::Find(bgIcon);
  ItemCount->SetText(count);
}

void PackRewardItem::InitWithAsset(int itemKey, int count) {
  const Root& root = *Root::Instance();
  const auto* row = root.GameData->GetTableDataByID<ItemTableData>(itemKey);
  if (row)
    Init(row->Icon, row->BGIcon, NumberText(count));
  else
    Init("icon_box", "ui_item_box_0", NumberText(count));
  root.HUD->AddItemInfo(object, itemKey);
}

}  // namespace kestrune
