/*
 * Finds dragons in the transformation table and tells whether one belongs in lists and whether the
 * player has it. CurrentDragon goes through DragonEntry, so it throws too when the saved number
 * has no entry.
 */
#include "game/growth/dragons/DragonList.h"

#include <stdexcept>

#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/DragonInfoData.h"
#include "game/state/UserData.h"

namespace kestrune {

const TransformationDataContainer& DragonEntry(int dragonIdx) {
  const TransformationDataContainer* dragon = Root::Instance()->TransformationData->GetData(dragonIdx);
  if (!dragon) throw std::out_of_range("no such dragon");
  return *dragon;
}

const TransformationDataContainer& CurrentDragon() {
  return DragonEntry(Root::Instance()->UserData->CurrDragonIdx);
}

bool IsDragonListed(const TransformationDataContainer& dragon) {
  const auto* row = Root::Instance()->GameData->GetTableDataByID<DragonInfoData>(dragon.DragonIdx);
  // A dragon without a row counts as unlisted, just like a locked one.
  return row && row->Locked != 1;
}

bool OwnsDragon(const TransformationDataContainer& dragon) {
  // Dragon 0 belongs to the player without any lookup.
  return dragon.DragonIdx == 0 || Root::Instance()->HasDragon(dragon.DragonIdx);
}

}  // namespace kestrune
