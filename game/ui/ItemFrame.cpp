#include "game/ui/ItemFrame.h"

#include "engine/ui/Image.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/ItemTableData.h"

namespace kestrune {

void FrameAsItem(Image& icon, int itemKey) {
  if (const auto* item = Root::Instance()->GameData->GetTableDataByID<ItemTableData>(itemKey))
    icon.object->Parent()->Get<Image>()->Sprite = Sprite::Find(item->BGIcon);
}

}  // namespace kestrune
