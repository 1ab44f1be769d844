#include "game/quests/lists/QuestEntry.h"

#include "engine/draw/Sprite.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/ItemTableData.h"

namespace kestrune {

void AddItemReward(RewardSum& sum, int rewardKey, int count) {
  if (const auto* item = Root::Instance()->GameData->GetTableDataByID<ItemTableData>(rewardKey))
    sum.Add(int(item->ItemType), count);
}

Ref<Sprite> ItemIcon(int rewardKey) {
  const auto* item = Root::Instance()->GameData->GetTableDataByID<ItemTableData>(rewardKey);
  return item ? Sprite::Find(item->Icon) : nullptr;
}

}  // namespace kestrune
