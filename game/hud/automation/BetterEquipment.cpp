#include "game/hud/automation/BetterEquipment.h"

#include <algorithm>
#include <array>
#include <limits>

#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/EquipmentData.h"
#include "game/state/UserData.h"

namespace kestrune {

std::vector<Held<Equipment>> BetterEquipment() {
  constexpr int Slots = 9, None = -1;
  const Root& root = *Root::Instance();
  const std::vector<Held<Equipment>>& bag = root.UserData->InvenEquipmentDic;
  const std::vector<int>& worn = root.UserData->EquippedList;
  const int slots = std::min(Slots, int(worn.size()));

  std::array<double, Slots> powerToBeat;
  powerToBeat.fill(-std::numeric_limits<double>::infinity());
  for (const Held<Equipment>& piece : bag)
    for (int slot = 0; slot < slots; ++slot)
      if (worn[slot] == piece->ID) powerToBeat[slot] = piece->GetCombatPower();

  std::array<int, Slots> best;
  best.fill(None);
  const auto rows = root.GameData->TableDataDic<EquipmentData>();
  for (int i = 0; i < std::ssize(bag); ++i) {
    const EquipmentData* row = rows.Find(bag[i]->EID);
    if (!row || row->Type < 0 || row->Type >= slots || bag[i]->GetCombatPower() <= powerToBeat[row->Type]) continue;
    powerToBeat[row->Type] = bag[i]->GetCombatPower();
    best[row->Type] = i;
  }

  std::ranges::sort(best, std::greater());
  std::vector<Held<Equipment>> pieces;
  for (const int index : best)
    if (index != None) pieces.push_back(bag[index]);
  return pieces;
}

}  // namespace kestrune
