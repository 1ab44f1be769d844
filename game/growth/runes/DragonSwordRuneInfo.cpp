#include "game/growth/runes/DragonSwordRuneInfo.h"

#include "game/app/Pending.h"

namespace kestrune {

REGISTER(DragonSwordRuneInfo);

void DragonSwordRuneInfo::Initialize() {
  PENDING();
}

}  // namespace kestrune
