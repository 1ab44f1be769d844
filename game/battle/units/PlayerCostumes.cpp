#include "game/app/Root.h"
#include "game/battle/units/DissolveController.h"
#include "game/battle/units/Player.h"
#include "game/data/DragonSwordData.h"
#include "game/skills/hero/DragonSwordEffect.h"

namespace kestrune {

void Player::LoadAttachment(const std::vector<CustomSetting>& costumes) {
  if (costumes.empty()) return;
  DissolveController->Costumes().Put(costumes);
  DissolveController->RepackAtlas();
}

void Player::LoadAttachment() {
  constexpr int FirstDragonSword = 600001;
  const std::vector<CustomSetting> worn = WornCostumes();
  LoadAttachment(worn);
  for (const CustomSetting& costume : worn) {
    if (costume.Type != CustomizeType::Weapon || costume.ID < FirstDragonSword) continue;
    if (const DragonSwordDataContainer* sword =
            Root::Instance()->DragonSwordData->GetData(costume.ID - FirstDragonSword))
      Get<DragonSwordEffect>()->SetAnimation(sword->SkeletonData);
  }
}

}  // namespace kestrune
