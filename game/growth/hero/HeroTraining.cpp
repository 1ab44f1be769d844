#include "game/growth/hero/HeroTraining.h"

#include "game/app/Pending.h"
#include "game/growth/hero/TrainingItems.h"

namespace kestrune {

REGISTER(HeroTraining);

void HeroTraining::Initialize() {
  PENDING();
}

}  // namespace kestrune
