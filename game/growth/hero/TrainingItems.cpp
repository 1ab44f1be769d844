#include "game/growth/hero/TrainingItems.h"

namespace kestrune {

REGISTER(TrainingItems);

}  // namespace kestrune
