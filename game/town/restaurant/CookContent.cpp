#include "game/town/restaurant/CookContent.h"

#include "game/app/Pending.h"

namespace kestrune {

REGISTER(CookContent);

void CookContent::Initialize() {
  PENDING();
  BindUIEventListener();
}

}  // namespace kestrune
