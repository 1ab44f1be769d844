#include "game/growth/cards/DragonRelicInfo.h"

#include "game/app/Pending.h"

namespace kestrune {

REGISTER(DragonRelicInfo);

void DragonRelicInfo::Initialize() {
  PENDING();
}

}  // namespace kestrune
