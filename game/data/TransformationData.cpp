/*
 * Finds dragons by either of their two numbers and counts those from events.
 */
#include "game/data/TransformationData.h"

#include <algorithm>

#include "game/data/DataList.h"

namespace kestrune {

REGISTER(TransformationData);

// Compares the DragonIdx field, not the place in the list.
const TransformationDataContainer* TransformationData::GetData(int idx) const {
  return FindData(DataList, idx, &TransformationDataContainer::DragonIdx);
}
// Ordinary dragons share -1, so only numbers from 0 up single one out.
const TransformationDataContainer* TransformationData::GetDataBySpecialIdx(int idx) const {
  return FindData(DataList, idx, &TransformationDataContainer::SpecialDragonIdx);
}
int TransformationData::GetEventDragonCount() const {
  return int(std::ranges::count_if(DataList, [](const auto& dragon) { return dragon.SpecialDragonIdx >= 0; }));
}

}  // namespace kestrune
