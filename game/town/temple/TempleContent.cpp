#include "game/town/temple/TempleContent.h"

#include "game/app/Pending.h"

namespace kestrune {

REGISTER(TempleContent);

void TempleContent::Initialize() {
  PENDING();
  BindUIEventListener();
}

}  // namespace kestrune
