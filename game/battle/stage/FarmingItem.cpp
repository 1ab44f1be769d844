#include "game/battle/stage/FarmingItem.h"

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/GameUtilities.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/ItemTableData.h"
#include "game/ui/ItemFrame.h"

namespace kestrune {

REGISTER(FarmingItem);

void FarmingItem::Initialize(Item type, int count) {
  const ItemTableData* row = Root::Instance()->GameData->GetItemTableData(type);
  itemType = type;
  Count->SetText(GameUtilities::Number::Convert(double(count)));
  Icon->Sprite = row ? Sprite::Find(row->Icon) : nullptr;
  FrameAsItem(*Icon, int(type));
  Name->SetText(row ? Localized(row->NameKey) : "");
}

}  // namespace kestrune
