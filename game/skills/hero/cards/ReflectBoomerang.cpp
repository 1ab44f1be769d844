/*
 * Throws all its boomerangs at once from just above the caster's position, without a routine, and
 * leaves their flight to the projectiles.
 */
#include "game/skills/hero/CardSkill.h"
#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/projectiles/ReflectBoomerangProjectile.h"

namespace kestrune {

// Boomerangs in random directions.
class ReflectBoomerang : public CardSkill {
  CONTENT(ReflectBoomerang);

 public:
  FIELD(int, BoomerangCount, 5);
  FIELD(Ref<Template>, Projectile);

  void Execute(Player& caster) const override {
    PlaySound("ReflectBoomerang");
    for (int i = 0; i < BoomerangCount; ++i) {
      auto& boomerang = *Spawn<ReflectBoomerangProjectile>(Projectile, PositionOf(caster) + Vec3(0, 1));
      // Direction and damage are rolled inside the loop, so the boomerangs differ in both, and two
      // may fly almost the same way.
      boomerang.SetDir(&caster, RandomDirection(), RollAttack(caster, GetDamageRate(caster)));
      boomerang.SetKnockbackPower(0.15f, 2.5f);
    }
  }
};
REGISTER(ReflectBoomerang);

}  // namespace kestrune
