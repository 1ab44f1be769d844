#include "game/net/requests/Profile.h"

#include <algorithm>

#include "game/data/RewardKey.h"
#include "game/net/ServerValue.h"
#include "game/state/documents/Topics.h"

namespace kestrune {

Profile::Profile(const Json& entry) {
  const Json own = ServerJson(entry);
  AccountID = ServerNumber<int>(own["account_id"], 0);
  HasData = !own["player_data"].IsNull();
  document = ServerJson(ServerJson(own["player_data"])[ProfileKey]);
  HasDocument = document.IsObject();
}

bool Profile::ReadClass(HeroClass& heroClass) const {
  int number = 0;
  if (!Read("HeroClass", number)) return false;
  heroClass = KnownClass(number);
  return true;
}

std::map<CustomizeType, int> Profile::ReadCostumes() const {
  std::map<CustomizeType, int> costumes;
  Read("CostumeDic", costumes);
  return KnownCostumes(std::move(costumes));
}

HeroClass Profile::KnownClass(int number) {
  return NameOf(HeroClass(number)).empty() ? HeroClass::Adventurer : HeroClass(number);
}

std::map<CustomizeType, int> Profile::KnownCostumes(std::map<CustomizeType, int> costumes) {
  if (std::ranges::any_of(costumes, [](const auto& worn) { return worn.second < RewardKey::FirstCostume; }))
    costumes.clear();
  return costumes;
}

}  // namespace kestrune
