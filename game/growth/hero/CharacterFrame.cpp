#include "game/growth/hero/CharacterFrame.h"

#include "game/app/Pending.h"
#include "game/growth/hero/HeroTraining.h"

namespace kestrune {

REGISTER(CharacterFrame);

void CharacterFrame::Initialize(Ref<HeroPopup>) {
  PENDING();
}

}  // namespace kestrune
