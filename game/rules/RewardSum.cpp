#include "game/rules/RewardSum.h"

#include <algorithm>
#include <cstdint>
#include <limits>

#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/ItemTableData.h"

namespace kestrune {

void RewardSum::Add(int key, int count) {
  const auto known = std::ranges::find(sums, key, &std::pair<int, int>::first);
  if (known == sums.end()) return sums.push_back({key, count});
  known->second = int(std::min<std::int64_t>(std::int64_t(known->second) + count, std::numeric_limits<int>::max()));
}

std::vector<ItemData> RewardSum::Grant(Contents contents, std::string_view subContents) const {
  std::vector<ItemData> rewards;
  for (const auto& [key, count] : sums)
    Root::Instance()->SetRewardItemDatas(key, count, rewards, contents, subContents);
  return rewards;
}

void AddItemReward(RewardSum& sum, int rewardKey, int count) {
  if (const auto* item = Root::Instance()->GameData->GetTableDataByID<ItemTableData>(rewardKey))
    sum.Add(int(item->ItemType), count);
}

}  // namespace kestrune
