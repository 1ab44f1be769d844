/*
 * Registers the sword panel as a component and defines the Initialize that DragonPopup calls.
 */
#include "game/growth/dragons/DragonSwordInfo.h"

#include "engine/ui/Button.h"
#include "game/app/Pending.h"

namespace kestrune {

REGISTER(DragonSwordInfo);

void DragonSwordInfo::Initialize(Ref<DragonPopup>) {
  PENDING();
}

}  // namespace kestrune
