#include "game/growth/dragons/DragonInfo.h"

#include "game/app/Pending.h"

namespace kestrune {

REGISTER(DragonInfo);

void DragonInfo::Initialize(Ref<DragonPopup>) {
  PENDING();
}

void DragonInfo::CheckFirstBuyBtn() {
  PENDING();
}

}  // namespace kestrune
