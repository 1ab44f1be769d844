#include "game/rules/CostumeSets.h"

#include <algorithm>

#include "game/app/Root.h"
#include "game/data/records/CustomizeSetData.h"
#include "game/state/UserData.h"

namespace kestrune {

bool IsSetOwned(const CustomizeSetData& set) {
  const UserData& user = *Root::Instance()->UserData;
  const auto has = [&](int piece) { return std::ranges::count(user.CustomizeItems, piece) > 0; };
  return std::ranges::count(user.CustomizeSet, set.ID) > 0 || (has(set.Head) && has(set.Neck) && has(set.Armor));
}

}  // namespace kestrune
