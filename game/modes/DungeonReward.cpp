#include "game/modes/DungeonReward.h"

#include "engine/base/TextFormat.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace kestrune {

REGISTER(DungeonReward);

void DungeonReward::Init(std::string_view name, int count, std::string_view image) {
  ItemName->SetText(name);
  ItemCount->SetText(count > 0 ? NumberText(count) : "");
  ItemImage->Sprite = Sprite::Find(image);
}

}  // namespace kestrune
