#pragma once

#include <optional>

#include "engine/scene/Template.h"
#include "engine/skeleton/PlayedAnimation.h"
#include "game/battle/units/Player.h"
#include "game/battle/units/Projectile.h"

namespace kestrune::ai {

// --- How the blows of units land.

double RollDamage(const Player& unit);
void Hit(Player& victim, Player& unit, bool playSfx = false);

// How an attack treats those that it strikes.
struct Blow {
  bool stuns = false, pushes = false;
  float stunTime = 0, pushPower = 0, pushTime = 0;
  Ref<Template> hitFx;
  // For blows on all around: a factor on the unit's range, and a limit in place of its MaxAttack.
  float reach = 1;
  std::optional<int> mostVictims = {};

  void Push(Player& victim, const Player& unit) const;
  void Strike(Player& victim, Player& unit, bool playSfx) const;
  // Everybody in range, MaxAttack units at most. `reached` counts as in range wherever its collider is.
  void StrikeAround(Player& unit, bool playSfx = false, Player* reached = nullptr) const;
  // Lands the blow of one event key: on all around, or on the target if it is in range. Units that explode do so now.
  void Land(Player& unit, bool onAllAround) const;
};

// The projectile of the unit's row, from the pool.
Projectile& TakeShot(const Player& unit, Vec3 position);
// Left, right, down and up.
void ShootFourWays(Player& unit);
// When the swing is over its effect goes, and the unit stands idle.
void RestAfter(PlayedAnimation swing, Player& unit);

// --- The look of an attack: it hangs on the unit while the attack lasts.
// The attack effect that the unit's row names; null for none.
Ref<Template> AttackFxOf(const Player& unit);
void ShowAttackFx(Player& unit, Ref<Template> fx);
void EndAttackFx(Player& unit);

}  // namespace kestrune::ai
