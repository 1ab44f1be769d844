#include "game/town/fishing/FishingContent.h"

#include "game/app/Pending.h"

namespace kestrune {

REGISTER(FishingContent);

void FishingContent::Initialize() {
  PENDING();
  BindUIEventListener();
}

}  // namespace kestrune
