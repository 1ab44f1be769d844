/*
 * Answers the questions about swords that the list, the panel and the equip window share: which
 * entry belongs to a number, which sword to show, whether it is unlocked and which icon it has.
 * The answers come from the data tables and the saved user data, and nothing is stored here.
 */
#include "game/growth/sword/SwordList.h"

#include <algorithm>
#include <stdexcept>

#include "engine/draw/Sprite.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/CustomizeData.h"
#include "game/rules/SavedList.h"
#include "game/state/UserData.h"

namespace kestrune {

const DragonSwordDataContainer& SwordEntry(int swordIdx) {
  const DragonSwordDataContainer* sword = Root::Instance()->DragonSwordData->GetData(swordIdx);
  if (!sword) throw std::out_of_range("no such sword");
  return *sword;
}

const DragonSwordDataContainer& ShownSword() {
  // No equipped sword is saved as -1, which becomes entry 0.
  return SwordEntry(std::max(Root::Instance()->UserData->DragonSword, 0));
}

bool IsSwordUnlocked(const DragonSwordDataContainer& sword) {
  const UserData& user = *Root::Instance()->UserData;
  // The level bound is inclusive: a sword with unlock level 10 opens at level 10.
  return sword.SpecialSwordIdx >= 0 ? ReadAt(user.HasEventSword, sword.SpecialSwordIdx) > 0
                                    : user.DragonSwordLevel >= sword.UnlockLevel;
}

Ref<Sprite> SwordIcon(const DragonSwordDataContainer& sword) {
  const auto* row = Root::Instance()->GameData->GetTableDataByID<CustomizeData>(sword.CustomizeKey);
  return row ? Sprite::Find(row->IconName) : nullptr;
}

}  // namespace kestrune
