#include "game/town/Lumberyard.h"

#include "game/app/Pending.h"

namespace kestrune {

REGISTER(Lumberyard);

void Lumberyard::Initialize() {
  PENDING();
}

}  // namespace kestrune
