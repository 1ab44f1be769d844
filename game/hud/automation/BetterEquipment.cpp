#include "game/hud/automation/BetterEquipment.h"

#include <algorithm>

#include "game/app/Root.h"
#include "game/growth/equipment/EquipmentRules.h"
#include "game/state/UserData.h"

namespace kestrune {

std::vector<Held<Equipment>> BetterEquipment() {
  std::vector<Held<Equipment>> pieces = FindUpgradeCandidates();
  std::erase_if(pieces, [](const Held<Equipment>& piece) { return !piece; });
  const std::vector<Held<Equipment>>& bag = Root::Instance()->UserData->InvenEquipmentDic;
  std::ranges::sort(pieces, std::greater(), [&](const Held<Equipment>& piece) {
    return std::ranges::find(bag, piece.Get(), &Held<Equipment>::Get);
  });
  return pieces;
}

}  // namespace kestrune
