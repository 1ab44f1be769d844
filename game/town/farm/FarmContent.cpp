#include "game/town/farm/FarmContent.h"

#include "game/app/Pending.h"

namespace kestrune {

REGISTER(FarmContent);

void FarmContent::Initialize() {
  PENDING();
  BindUIEventListener();
}

}  // namespace kestrune
