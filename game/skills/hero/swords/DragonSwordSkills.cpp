/*
 * Defines what five sword skills let loose, each in its own Unleash with the damage that DamageOf
 * gives for the caster. Skills 1, 2 and 5 are done within the call: they send off or spawn one
 * thing and hand it the damage. Skills 3 and 4 need time, so they start a routine on the caster
 * and return while it still runs.
 */
#include "game/skills/areas/AreaEffect.h"
#include "game/skills/hero/SwordRing.h"
#include "game/skills/hero/SwordWaves.h"
#include "game/skills/hero/swords/SwordSkill.h"
#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Density.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Rosters.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/kit/Victims.h"
#include "game/skills/projectiles/BlackholeProjectile.h"
#include "game/skills/projectiles/ChasingProjectile.h"

namespace kestrune {

// A sword wave.
class DragonSwordSkill1 : public SwordSkill {
  CONTENT(DragonSwordSkill1);

 public:
  FIELD(Ref<Template>, SwordWaveFx);

 private:
  // Only the damage is named; the other settings of the wave keep their defaults.
  void Unleash(Player& caster) const override { SendSwordWave(SwordWaveFx, caster, {.damage = DamageOf(caster)}); }
};
REGISTER(DragonSwordSkill1);

// A black hole that drifts ahead.
class DragonSwordSkill2 : public SwordSkill {
  CONTENT(DragonSwordSkill2);

 public:
  FIELD(Ref<Template>, SwordWaveFx);

 private:
  void Unleash(Player& caster) const override {
    BlackholeProjectile& hole = *Spawn<BlackholeProjectile>(SwordWaveFx, PositionOf(caster));
    // The point one step ahead of the caster serves to give the direction, since the hole starts
    // at the caster's own place.
    hole.SetDir(&caster, DamageOf(caster), PositionOf(caster) + FacingOf(caster), 0);
    // Set on this one hole after the spawn, so the template keeps its own value.
    hole.maxLifeTime = 1;
  }
};
REGISTER(DragonSwordSkill2);

// Swords fall one after another, each on the opponent that is nearest then.
class DragonSwordSkill3 : public SwordSkill {
  CONTENT(DragonSwordSkill3);

 public:
  FIELD(Ref<Template>, SwordSkillFx);
  FIELD(int, Count);
  FIELD(float, KnockbackPow, 2.5f);

 private:
  void Unleash(Player& caster) const override { caster.StartRoutine(ActivateBomb(caster)); }

  static Player* GetNearestTarget(const Player& caster) {
    // Looks no farther than 10 from the caster, and finds nobody if that circle is empty.
    return NearestOf(VictimsInCircle(caster, PositionOf(caster), 10, Skip::Unhurtable), PositionOf(caster));
  }

  Routine ActivateBomb(Player& caster) const {
    // Worked out once, so every sword of the cast carries the same damage even if the caster's
    // attack changes meanwhile.
    const double damage = DamageOf(caster);
    for (int i = 0; i < Count; ++i) {
      const Player* target = GetNearestTarget(caster);
      // With no target the sword still falls, 2 ahead of the caster.
      const Vec3 targetPos = target ? PositionOf(*target) : PositionOf(caster) + FacingOf(caster) * 2;
      ShowEffect(SwordSkillFx, targetPos);
      // The place is fixed before this wait and the victims are looked up after it, so a unit can
      // step out of the circle or wander into it. The wait also spaces the swords: a Count of 4
      // takes 1 s.
      co_await Seconds{0.25f};
      for (Player& unit : VictimsInCircle(caster, targetPos, 2.5f, Skip::Unhurtable)) {
        Hit(unit, damage, caster);
        PushAway(unit, targetPos, 0.3f, KnockbackPow, FacingOf(unit));
      }
    }
  }
};
REGISTER(DragonSwordSkill3);

// Five swords line up above the caster, and then chase the opponents.
class DragonSwordSkill4 : public SwordSkill {
  CONTENT(DragonSwordSkill4);

 public:
  FIELD(Ref<Template>, SwordObj);
  // The speed of the swords that find no target.
  FIELD(float, ProjSpeed, 24);

 private:
  void Unleash(Player& caster) const override { caster.StartRoutine(SwordRoutine(caster)); }

  Routine SwordRoutine(Player& caster) const {
    SwordRing ring(caster);
    // The ring is complete before any sword is released, so all five set off from their places in
    // the line.
    co_await ring.Form(SwordObj, 5, 0, 1);
    // Run on the swords as they are released: each gets its collider switched on and the list of
    // units it may chase.
    const auto prepare = [](Projectile& sword, const std::vector<Ref<Player>>& targets) {
      sword.Get<Collider>()->SetEnabled(true);
      sword.Get<ChasingProjectile>()->SetTargetList(targets);
    };
    // A sword that chases strikes several times.
    ring.Release(caster.MaxAtkPower, DamageOf(caster), ProjSpeed, prepare);
  }
};
REGISTER(DragonSwordSkill4);

// A pillar of dragon fire in the thickest crowd.
class DragonSwordSkill5 : public SwordSkill {
  CONTENT(DragonSwordSkill5);

 public:
  // Sets the inherited rate that this skill starts with.
  DragonSwordSkill5() { DmgRate = 200; }

  FIELD(Ref<Template>, AreaFx);
  FIELD(float, FxSize);
  FIELD(float, FindRadius, 20);
  FIELD(float, LifeTime, 4);

 private:
  Vec3 FindMostDensePosition(const Player& caster) const {
    // FindRadius is used twice: as the reach of the search around the caster, and as the radius by
    // which the crowd is measured.
    return DensestPosition(VictimsInCircle(caster, PositionOf(caster), FindRadius, Skip::OwnSide), FindRadius)
        .value_or(Vec3());
  }

  void Unleash(Player& caster) const override {
    // The place is chosen once, at the moment of the cast, from where the units stand then.
    AreaEffect& pillar = *Spawn<AreaEffect>(AreaFx, FindMostDensePosition(caster), FxSize);
    pillar.Initialize(&caster, DamageOf(caster), LifeTime);
    pillar.SetAnimation();
  }
};
REGISTER(DragonSwordSkill5);

}  // namespace kestrune
