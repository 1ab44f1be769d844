#include "game/battle/stage/drops/DropItemBox.h"

#include "engine/ui/Button.h"
#include "game/app/Root.h"
#include "game/app/pools/PoolManager.h"
#include "game/battle/stage/drops/FlyingIcon.h"
#include "game/battle/stage/drops/StageBox.h"
#include "game/hud/HUD.h"
#include "game/skills/kit/Spawning.h"

namespace kestrune {

REGISTER(DropItemBox);

void DropItemBox::DropBox() {
  FlyingIcon::Take(UIDropItemBox, object->WorldPosition(), 0.8f)
      ->Send(Root::Instance()->HUD->EquipmentBoxButton->object);
  Remove();
}

void DropItemBox::SpawnMimic() {
  ShowPuff(object->WorldPosition(), 0.8f);
  SpawnMimicAt(object->WorldPosition());
  PoolManager::Instance()->RestoreAfterTime(object, 0.2f);
}

}  // namespace kestrune
