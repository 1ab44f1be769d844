#include "game/growth/runes/DragonSwordRuneFrame.h"

#include "game/app/Pending.h"

namespace kestrune {

REGISTER(DragonSwordRuneFrame);

void DragonSwordRuneFrame::Initialize(Ref<DragonPopup>) {
  PENDING();
}

}  // namespace kestrune
