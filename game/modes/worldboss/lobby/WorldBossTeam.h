#pragma once

#include "engine/base/Setting.h"
#include "game/modes/deck/ModeDeck.h"

// The deck of the world boss: five skills and four dragons.
namespace kestrune::WorldBossTeam {

// 1 while something new waits to be seen in that tab of the editor.
inline constexpr Setting<int> CanSetNewSkill{"CanSetNewWorldBossSkill"}, CanSetNewDragon{"CanSetNewWorldBossDragon"};

// The skills, and the device's keys for both parts. The four dragons are apart, since a ModeDeck holds only one.
const ModeDeck& Deck();
const std::vector<int>& Dragons();
void SetDragon(int slot, int dragonIdx);
// Until the player edits them, on any device, the skills follow the main deck and the dragons are the first unlocked
// ones.
void Seed();

}  // namespace kestrune::WorldBossTeam
