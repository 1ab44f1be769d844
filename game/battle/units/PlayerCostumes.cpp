/*
 * Hands a unit's costumes to its DissolveController and repacks the atlas once they are in; the
 * overload without arguments takes the worn costumes and also gives DragonSwordEffect the skeleton
 * of a worn dragon sword.
 */
#include "game/app/Root.h"
#include "game/battle/units/DissolveController.h"
#include "game/battle/units/Player.h"
#include "game/data/DragonSwordData.h"
#include "game/data/RewardKey.h"
#include "game/skills/hero/DragonSwordEffect.h"

namespace kestrune {

void Player::LoadAttachment(const std::vector<CustomSetting>& costumes) {
  if (costumes.empty()) return;
  DissolveController->Costumes().Put(costumes);
  DissolveController->RepackAtlas();
}

void Player::LoadAttachment() {
  const std::vector<CustomSetting> worn = WornCostumes();
  LoadAttachment(worn);
  for (const CustomSetting& costume : worn) {
    const int idx = DragonSwordOf(costume.ID);
    // A negative index marks a costume that belongs to no dragon sword.
    if (costume.Type != CustomizeType::Weapon || idx < 0) continue;
    if (const DragonSwordDataContainer* sword = Root::Instance()->DragonSwordData->GetData(idx))
      Get<DragonSwordEffect>()->SetAnimation(sword->SkeletonData);
  }
}

}  // namespace kestrune
