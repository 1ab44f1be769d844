#include "game/growth/cards/CoworkerPopup.h"

#include "game/app/Pending.h"

namespace kestrune {

REGISTER(CoworkerPopup);

void CoworkerPopup::Initialize(Ref<HeroPopup>) {
  PENDING();
}

}  // namespace kestrune
