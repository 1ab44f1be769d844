#pragma once

#include "engine/scene/Enum.h"

namespace kestrune {

// The costume slots.
ENUM(CustomizeType, Weapon, Shield, Head, Neck, Armor, Face, Hair);

}  // namespace kestrune
