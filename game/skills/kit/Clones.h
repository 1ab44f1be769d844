#pragma once

#include <span>

#include "game/battle/units/Player.h"

namespace kestrune {

// Invincible black doubles of a caster, on its side. A section can be cleared while they are there.
struct CloneSquad {
  Ref<Template> unit;
  Object* team = nullptr;
  // Their row of the character table, and their level.
  int characterId = 0, level = 1;
  // Their share of the caster's attack power.
  double attackShare = 1;
  // One clone for each, seen from the caster.
  std::span<const Vec3> offsets;
  // How long they fight.
  float seconds = 6;
  // Whom a clone attacks first; the caster's target when this is empty.
  std::function<Ref<Player>(const Player& caster)> findTarget = {};
};

// The caster stands idle for 0.4 s while the clones spread out. They wake and vanish by themselves, whatever becomes of
// it.
Routine SendClones(Player& caster, CloneSquad squad);

}  // namespace kestrune
