#include "game/rules/EventDragons.h"

#include <algorithm>

#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/TransformationData.h"
#include "game/data/records/ConsumeLegendShopData.h"

namespace kestrune {

int CoinsForOwnedDragon(int rewardKey) {
  const Root& root = *Root::Instance();
  const auto ofKey = [&](int key) {
    const auto& dragons = root.TransformationData->DataList;
    const auto found = std::ranges::find(dragons, key, &TransformationDataContainer::RewardIdx);
    return found == dragons.end() || found->SpecialDragonIdx < 0 ? nullptr : &*found;
  };
  const TransformationDataContainer* dragon = ofKey(rewardKey);
  if (!dragon || !root.HasDragon(dragon->DragonIdx)) return 0;
  for (const ConsumeLegendShopData& row : root.GameData->TableDataDic<ConsumeLegendShopData>())
    if (ofKey(row.ItemKey)) return row.PriceVal;
  return 0;
}

}  // namespace kestrune
