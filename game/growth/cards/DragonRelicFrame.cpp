#include "game/growth/cards/DragonRelicFrame.h"

#include "game/app/Pending.h"

namespace kestrune {

REGISTER(DragonRelicFrame);

void DragonRelicFrame::Initialize(Ref<DragonPopup>) {
  PENDING();
}

}  // namespace kestrune
