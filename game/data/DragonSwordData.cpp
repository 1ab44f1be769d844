/*
 * Looks up dragon swords by their place in the list or by their event number.
 */
#include "game/data/DragonSwordData.h"

#include <algorithm>

#include "game/data/DataList.h"

namespace kestrune {

REGISTER(DragonSwordData);

const DragonSwordDataContainer* DragonSwordData::GetData(int idx) const {
  return HasPlace(DataList, idx) ? &DataList[idx] : nullptr;
}
const DragonSwordDataContainer* DragonSwordData::GetDataBySpecialIdx(int idx) const {
  return FindData(DataList, idx, &DragonSwordDataContainer::SpecialSwordIdx);
}
int DragonSwordData::GetEventSwordCount() const {
  // The default of -1 keeps a sword out of the count, while event number 0 is in.
  return int(std::ranges::count_if(DataList, [](const auto& sword) { return sword.SpecialSwordIdx >= 0; }));
}

}  // namespace kestrune
