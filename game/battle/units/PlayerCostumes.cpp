#include "game/battle/units/DissolveController.h"
#include "game/battle/units/Player.h"

namespace kestrune {

void Player::LoadAttachment(const std::vector<CustomSetting>& costumes) {
  if (costumes.empty()) return;
  DissolveController->Costumes().Put(costumes);
  DissolveController->RepackAtlas();
}

void Player::LoadAttachment() {
  LoadAttachment(WornCostumes());
}

}  // namespace kestrune
