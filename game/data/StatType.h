#pragma once

#include "engine/scene/Enum.h"

namespace kestrune {

// The names with a P are the stats that count only against other players.
ENUM(StatType, ATK, HP, DEF, CRI, CRIDMG, BOSSDMG, SKILLDMG, EVASION, ACCURACY, SkillCoolDown, DragonATK, DragonHP,
     DragonDEF, PATK, PHP, PDEF, PCRIDMG, PSKILLDMG, PEVASION, PACCURACY);

}  // namespace kestrune
