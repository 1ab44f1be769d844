/*
 * Hands its settings to the Volley routine of the base class and supplies Throw, which sends a
 * projectile from the caster to a given point.
 */
#include "game/skills/enemy/generic/AreaVolley.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/projectiles/AreaProjectiles.h"

namespace kestrune {

// Mugs that leave slippery puddles.
class GuildBossThrowBeer : public AreaVolley {
  CONTENT(GuildBossThrowBeer);

 public:
  FIELD(Ref<Template>, BeerPrefab);
  FIELD(int, AtkCount, 4);

 private:
  Routine SkillRoutine(Player& caster) const override {
    return Volley(caster, {.animation = "skill_1", .count = AtkCount, .interval = 0.733f, .spread = 6.6f});
  }
  // SetTarget gets a fixed point here, not a unit.
  void Throw(Vec3 point, Player& caster) const override {
    Spawn<GuildPubBossProjectile>(BeerPrefab, PositionOf(caster))->SetTarget(point, &caster);
  }
};
REGISTER(GuildBossThrowBeer);

}  // namespace kestrune
