#pragma once

#include "engine/scene/Ref.h"
#include "engine/scene/Routine.h"

namespace kestrune {

class GuildMap;

// Shortcuts through the guild of a game that has booted.
namespace GuildPlay {

// Ends when the guild's map is to be seen.
Routine Visit();
// Joins the guild of that number without the office, and goes to its map.
Routine VisitAsMember(int guild);
// Ends when the raid that is being loaded has begun and its time runs.
Routine Fight();
GuildMap& Map();

}  // namespace GuildPlay

}  // namespace kestrune
