#include "game/growth/hero/PromotionPopup.h"

#include "game/app/Pending.h"

namespace kestrune {

REGISTER(PromotionPopup);

void PromotionPopup::Initialize(Ref<HeroPopup>) {
  PENDING();
}

}  // namespace kestrune
