#pragma once

#include <vector>

#include "game/skills/kit/Guards.h"
#include "game/skills/kit/Victims.h"

namespace kestrune {

// The enemies of the current section or, without a map, of the world boss fight.
const std::vector<Ref<Player>>& SectionEnemies();
// Whom the caster fights: the player's team, the arena's opponents or the section's enemies.
const std::vector<Ref<Player>>& OpposingList(const Player& caster);

// A list that deaths and arrivals do not change.
std::vector<SameUnit> Snapshot(const std::vector<Ref<Player>>& units);
std::vector<SameUnit> Snapshot(const Victims& units);

// The one with the greatest full health; of equals the first.
Player* ToughestOf(const std::vector<SameUnit>& units, Skip skip = Skip::Dead);
// The nearest unit; of equally near ones the first.
Player* NearestOf(const Victims& units, Vec3 position);
Player* NearestOf(const std::vector<Ref<Player>>& units, Vec3 position, Skip skip);

}  // namespace kestrune
