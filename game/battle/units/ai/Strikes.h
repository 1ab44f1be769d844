#pragma once

#include "engine/scene/Template.h"
#include "game/battle/units/Player.h"

namespace kestrune::ai {

// --- How the blows of units land.

double RollDamage(const Player& unit);
void Hit(Player& victim, Player& unit, bool playSfx = false);

// How an attack treats those that it strikes.
struct Blow {
  bool stuns = false, pushes = false;
  float stunTime = 0, pushPower = 0, pushTime = 0;
  Ref<Template> hitFx;

  void Push(Player& victim, const Player& unit) const;
  void Strike(Player& victim, Player& unit, bool playSfx) const;
  // Everybody in range, MaxAttack units at most. `reached` counts as in range wherever its collider is.
  void StrikeAround(Player& unit, bool playSfx = false, Player* reached = nullptr) const;
};

// --- The look of an attack: it hangs on the unit while the attack lasts.
// That of the unit's row; nothing when it names none.
Ref<Template> AttackFxOf(const Player& unit);
void ShowAttackFx(Player& unit, Ref<Template> fx);
void EndAttackFx(Player& unit);

}  // namespace kestrune::ai
