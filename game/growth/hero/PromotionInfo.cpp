#include "game/growth/hero/PromotionInfo.h"

#include "engine/ui/Button.h"
#include "game/app/Pending.h"

namespace kestrune {

REGISTER(PromotionInfo);

void PromotionInfo::Initialize(Ref<HeroPopup>) {
  PENDING();
}

}  // namespace kestrune
