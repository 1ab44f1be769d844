/*
 * Spawns a warrior projectile at the caster's position and launches it along or against the
 * caster's facing.
 */
#include "game/skills/hero/SwordWaves.h"

#include "game/battle/units/Player.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Spawning.h"

namespace kestrune {

void SendSwordWave(Ref<Template> source, Player& caster, const WaveLaunch& launch) {
  WarriorProjectile& wave = *Spawn<WarriorProjectile>(source, PositionOf(caster));
  wave.ResetInterval();
  // SetDir is given a point, not a direction: the caster's position plus or minus its facing.
  wave.SetDir(&caster, launch.damage, PositionOf(caster) + FacingOf(caster) * (launch.backward ? -1 : 1),
              launch.addAngle);
  wave.activeOnCollision = true;
  wave.SetKnockbackPower(0.2f, 2.5f);
  wave.maxLifeTime = launch.lifeTime;
  wave.SetNoneAnim(launch.backward);
}

}  // namespace kestrune
