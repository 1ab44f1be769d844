/*
 * Turns a reward key into a picture in two steps: the item table gives the sprite's name, and the
 * name gives the sprite.
 */
#include "game/quests/lists/QuestEntry.h"

#include "engine/draw/Sprite.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/ItemTableData.h"

namespace kestrune {

Ref<Sprite> ItemIcon(int rewardKey) {
  const auto* item = Root::Instance()->GameData->GetTableDataByID<ItemTableData>(rewardKey);
  return item ? Sprite::Find(item->Icon) : nullptr;
}

}  // namespace kestrune
