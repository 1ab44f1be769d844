#pragma once

#include "game/skills/projectiles/WarriorProjectile.h"

namespace kestrune {

// A sword wave from the caster's feet that passes through what it hits.
struct WaveLaunch {
  double damage = 0;
  // A backward one is unseen.
  bool backward = false;
  float addAngle = 0;
  // It is written after the launch, so it counts for the next flight of the pooled wave.
  float lifeTime = 0.6f;
};

void SendSwordWave(Ref<Template> source, Player& caster, const WaveLaunch& launch);

}  // namespace kestrune
