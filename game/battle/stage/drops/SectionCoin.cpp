#include "game/battle/stage/drops/SectionCoin.h"

#include "game/app/Root.h"
#include "game/app/SFXManager.h"
#include "game/app/pools/PoolManager.h"
#include "game/battle/stage/StageSection.h"
#include "game/battle/stage/drops/FlyingIcon.h"
#include "game/battle/units/Effects.h"
#include "game/battle/units/Player.h"
#include "game/battle/units/VFXManager.h"
#include "game/hud/HUD.h"

namespace kestrune {

REGISTER(SectionCoin);

void SectionCoin::OnTriggerEnter(Collider& other) {
  if (!HeroOf(other)) return;
  const Root& root = *Root::Instance();
  root.SFXManager->PlaySFX("CoinSFX", 0.7f);
  PlaceEffect(VFXManager::Instance()->AddCoinGetFx(), object->WorldPosition(), 5);
  FlyingIcon::Take(UICoin, object->WorldPosition(), 1)->Send(root.HUD->GoldIcon);
  std::erase(section->StartSectionCoinList, this);
  std::erase(section->SectionCoinList, this);
  PoolManager::Instance()->Restore(object);
}

}  // namespace kestrune
