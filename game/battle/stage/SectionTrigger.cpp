#include "game/battle/stage/SectionTrigger.h"

#include "game/app/Pending.h"

namespace kestrune {

REGISTER(SectionTrigger);

void SectionTrigger::OnTriggerEnter(Collider&) {
  PENDING();
}

}  // namespace kestrune
