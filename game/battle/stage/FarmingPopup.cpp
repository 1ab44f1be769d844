#include "game/battle/stage/FarmingPopup.h"

#include "engine/ui/Button.h"
#include "game/app/Root.h"
#include "game/app/pools/PersistentPool.h"
#include "game/battle/stage/FarmingItem.h"
#include "game/data/records/QuestData.h"
#include "game/hud/HUD.h"
#include "game/quests/Quest.h"
#include "game/state/SaveManager.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Messages.h"

namespace kestrune {

REGISTER(FarmingPopup);

void FarmingPopup::Initialize() {
  InitDroppedItems();
  BindUIEventListener();
  Notice->SetShown(!items.empty());
  Empty->SetShown(items.empty());
}

void FarmingPopup::InitDroppedItems() {
  const Root& root = *Root::Instance();
  Pool& pool = *PersistentPool::Instance();
  for (const Ref<FarmingItem>& line : std::exchange(items, {})) pool.Restore(line->object);
  for (const auto& [type, count] : root.UserData->DroppedItemList) {
    const Ref<FarmingItem> line = items.emplace_back(pool.GetObject<FarmingItem>(ItemPrefab, Content.Get()));
    line->Initialize(type, count);
    line->object->SetLocalScale(1);
    root.HUD->AddItemInfo(line->object, int(type));
  }
}

void FarmingPopup::BindButtons() {
  GetButton->OnClick.Add(this, &FarmingPopup::GetDroppedItemReward);
}

void FarmingPopup::GetDroppedItemReward() {
  Root& root = *Root::Instance();
  auto& tally = root.UserData->DroppedItemList;
  if (tally.empty()) return;
  std::vector<ItemData> rewards;
  for (const auto& [type, count] : tally)
    if (ItemData line = root.AddRewardByID(type, count, Contents::FARMING_DROP_ITEM); line.ID != 0)
      rewards.push_back(line);
  SaveManager::ClearDictionary(tally, UserData::DataType::UserInfo);
  ShowRewards(rewards);
  Close();
  root.HUD->DeactivateFarmingNotice();
  root.HUD->Quest->AddProgress(QuestType::Farming, 1);
}

void FarmingPopup::Close() {
  contentUI->DeactivateFarmingPopup();
}

}  // namespace kestrune
