#include "game/growth/hero/TrainingItems.h"

#include "engine/ui/Button.h"
#include "game/app/Pending.h"

namespace kestrune {

REGISTER(TrainingItems);

void TrainingItems::Initialize() {
  PENDING();
}

}  // namespace kestrune
