#include "game/rules/EventPrizes.h"

#include <algorithm>

#include "game/app/Root.h"
#include "game/data/DragonSwordData.h"
#include "game/data/GameData.h"
#include "game/data/TransformationData.h"
#include "game/data/records/ConsumeLegendShopData.h"
#include "game/rules/SavedList.h"
#include "game/state/UserData.h"

namespace kestrune {

namespace {

bool IsOwnedSword(int rewardKey) {
  const Root& root = *Root::Instance();
  const auto& swords = root.DragonSwordData->DataList;
  const auto sword = std::ranges::find(swords, rewardKey, &DragonSwordDataContainer::CustomizeKey);
  return sword != swords.end() && sword->SpecialSwordIdx >= 0 &&
         ReadAt(root.UserData->HasEventSword, sword->SpecialSwordIdx) > 0;
}

// 0 where the reward is no prize of an event, or the player lacks it.
int CoinsForOwned(int rewardKey) {
  const Root& root = *Root::Instance();
  const auto ofKey = [&](int key) {
    const auto& dragons = root.TransformationData->DataList;
    const auto found = std::ranges::find(dragons, key, &TransformationDataContainer::RewardIdx);
    return found == dragons.end() || found->SpecialDragonIdx < 0 ? nullptr : &*found;
  };
  const TransformationDataContainer* dragon = ofKey(rewardKey);
  if (dragon ? !root.HasDragon(dragon->DragonIdx) : !IsOwnedSword(rewardKey)) return 0;
  for (const ConsumeLegendShopData& row : root.GameData->TableDataDic<ConsumeLegendShopData>())
    if (ofKey(row.ItemKey)) return row.PriceVal;
  return 0;
}

}  // namespace

std::pair<int, int> PrizeFor(int rewardKey, int count) {
  const int coins = CoinsForOwned(rewardKey);
  return coins > 0 ? std::pair(int(Item::EventCoin), coins) : std::pair(rewardKey, count);
}

}  // namespace kestrune
