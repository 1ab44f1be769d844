#include "game/growth/cards/SkillFrame.h"

#include "game/app/Pending.h"

namespace kestrune {

REGISTER(SkillFrame);

void SkillFrame::Initialize(Ref<HeroPopup>) {
  PENDING();
}

}  // namespace kestrune
