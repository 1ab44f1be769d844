/*
 * Lists the hero's classes as one enum, starting with Novice.
 */
#pragma once

#include "engine/scene/Enum.h"

namespace kestrune {

ENUM(HeroClass, Novice, Adventurer, Warrior, Wizard, Barbarian, Battlemage, Berserker, BloodMage, Inquisitor, Crusader);

}  // namespace kestrune
