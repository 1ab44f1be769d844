#include "game/growth/dragons/DragonFrame.h"

#include "engine/ui/Button.h"
#include "game/app/Pending.h"

namespace kestrune {

REGISTER(DragonFrame);

void DragonFrame::Initialize(Ref<DragonPopup>) {
  PENDING();
}

}  // namespace kestrune
