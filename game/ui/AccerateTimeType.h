#pragma once

#include "engine/scene/Enum.h"

namespace kestrune {

// The timers that acceleration tickets can shorten.
ENUM(AccerateTimeType, BoxLevel, DragonSwordLevel, Lab, HeroTraining, DragonTraining, DragonTrip, FarmHouse, FarmDog,
     FarmCarriage, FishingLevel);

}  // namespace kestrune
