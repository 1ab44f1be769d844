#include "game/town/TownContent.h"

#include "game/app/Pending.h"

namespace kestrune {

REGISTER(TownContent);

void TownContent::CloseAllContent() {
  PENDING();
}

}  // namespace kestrune
