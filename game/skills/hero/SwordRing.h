#pragma once

#include <vector>

#include "game/skills/kit/Guards.h"

namespace kestrune {

class Projectile;

// Swords that line up around a caster, 45 degrees apart, and then fly. Those that never leave go back to the pool with
// the ring.
class SwordRing {
 public:
  explicit SwordRing(Player& caster) : caster(caster) {}

  // One every 0.08 s. Each further wave stands a little turned.
  Routine Form(Ref<Template> sword, int count, int wave, float scale);
  // Shares the swords out among the opponents within 10 units; `prepare` sees each before it homes in. Without any
  // opponent they fly straight outward.
  void Release(double homingDamage, double straightDamage, float straightSpeed,
               const std::function<void(Projectile&, const std::vector<Ref<Player>>& targets)>& prepare = {});

 private:
  Vec3 Center() const;

  Player& caster;
  std::vector<Borrowed> swords;
};

}  // namespace kestrune
