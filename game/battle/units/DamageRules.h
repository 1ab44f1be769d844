#pragma once

#include "engine/base/Color.h"
#include "engine/scene/Ref.h"

namespace kestrune {

class Player;

// What a hit comes to, in every kind of battle.
namespace DamageRules {

constexpr Color NormalColor{1, 1, 1, 1}, CriticalColor{1, 0, 0, 1};

// From 1 to 100.
float RollPercent();
// What a critical hit deals in place of `damage`: by the attacker's critical damage, or by the victim's where nobody
// attacks.
double Critical(const Player& victim, const Ref<Player>& attacker, double damage);
// How much harder the hero hits bosses.
double BossFactor(const Player& hero);
// The hit points that the victim loses. Whole, and never below nothing: a hit does not heal, however large or wrong its
// numbers are.
double PowerAgainst(const Player& victim, double damage);
// What is left of a hit's power in the arena.
double InArena(const Player& victim, double power);
// The colour of a hit's number. The victim's IsPoisoned colours one number, and is cleared by it.
Color TakeNumberColor(Player& victim, bool isCritical);
// Does nothing while the crystal is still shaking.
void ShakeCrystal(Player& crystal);

}  // namespace DamageRules

}  // namespace kestrune
