/*
 * Builds a ring of waiting swords around the caster and later sends them off. Form spawns them one
 * by one, stores each in `swords` and lets its ProjectilePosFixer carry it along with the caster.
 * Release then frees each sword from ring and holder and launches it. The ring must outlive the
 * routine of Form, which works on its members.
 */
#include "game/skills/hero/SwordRing.h"

#include "game/battle/units/Projectile.h"
#include "game/skills/hero/ProjectilePosFixer.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/kit/Victims.h"

namespace kestrune {

Vec3 SwordRing::Center() const {
  return PositionOf(caster) + Vec3(0, 0.5f);
}

Routine SwordRing::Form(Ref<Template> source, int count, int wave, float scale) {
  constexpr float Step = 45;
  for (int i = 0; i < count; ++i) {
    const Vec3 outward = AtAngle(Step * i + 11.25f * wave);
    Projectile& sword = *Spawn<Projectile>(source, Center() + outward * 5, scale);
    swords.emplace_back(sword.object);
    ProjectilePosFixer& holder = *sword.Get<ProjectilePosFixer>();
    holder.SetRange(4.5f);
    holder.FixPosition(caster.object, i, wave, Step);
    sword.SetAim(outward, 0);
    // A waiting sword has no speed of its own and no collider, so that the holder alone moves it
    // and it strikes nothing before the release.
    sword.speed = 0;
    sword.ActivateTrail(false);
    PlayOpening(FigureOf(sword.object));
    sword.Get<Collider>()->SetEnabled(false);
    co_await Seconds{0.08f};
  }
}

void SwordRing::Release(double homingDamage, double straightDamage, float straightSpeed,
                        const std::function<void(Projectile&, const std::vector<Ref<Player>>&)>& prepare) {
  std::vector<Ref<Player>> targets;
  // Followers are left out as targets, except dragons.
  for (Player& unit : VictimsInCircle(caster, PositionOf(caster), 10, Skip::Unpushable | Skip::OutsideSection))
    if (!unit.IsFollower || unit.IsDragon) targets.emplace_back(&unit);
  PlaySound("ShadowSword");

  for (std::size_t i = 0; i < swords.size(); ++i) {
    if (!swords[i].Get()) continue;
    Projectile& sword = *swords[i]->Get<Projectile>();
    // The ring gives up its claim here; otherwise it would return the sword to the pool in
    // mid-flight when the ring is destroyed.
    swords[i].Dismiss();
    // Without this the holder would pull the sword back onto the ring in every frame.
    sword.Get<ProjectilePosFixer>()->ReleaseFix();
    sword.ActivateTrail(true);
    if (!targets.empty()) {
      if (prepare) prepare(sword, targets);
      // Goes round the targets by slot: five swords and two targets give 0, 1, 0, 1, 0.
      sword.SetHoming(&caster, homingDamage, targets[i % targets.size()]);
      continue;
    }
    const Vec3 position = sword.object->WorldPosition();
    sword.Get<Collider>()->SetEnabled(true);
    sword.MoveType = ProjectileType::Normal;
    // The aim is a point beyond the sword on the line from the centre, so each sword flies on
    // outward.
    sword.SetDir(&caster, straightDamage, position + Direction(Center(), position), 0);
    sword.speed = straightSpeed;
  }
}

}  // namespace kestrune
