#include "game/growth/runes/SwordRuneFusionResult.h"

#include "game/app/Pending.h"

namespace kestrune {

REGISTER(SwordRuneFusionResult);

void SwordRuneFusionResult::Activate(const FusionRune&) {
  PENDING();
}

}  // namespace kestrune
