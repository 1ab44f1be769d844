/*
 * Starts Roar beside the main routine, lifts the caster, then drops meteors one after another
 * without waiting for them to land. Each drop looks up the densest crowd anew, shows a warning for
 * as long as the fall takes, and gives Drop the impact method to call on landing. The damage is
 * dealt in those callbacks, which can run after both routines have ended.
 */
#include "engine/tween/Tween.h"
#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Density.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Guards.h"
#include "game/skills/kit/Spawning.h"

namespace kestrune {

// Three big meteors, and perhaps a train of small ones, each on the thickest crowd of the dragon's opponents.
class GuildDragonMeteor : public RoutineSkill {
  CONTENT(GuildDragonMeteor);

 public:
  FIELD(Ref<Template>, AreaFx);
  FIELD(Ref<Template>, MeteorObj);
  FIELD(Ref<Template>, MeteorHit);
  FIELD(Ref<Template>, AttackFx);
  FIELD(Ref<Template>, AdditionalAreaObj);
  FIELD(Ref<Template>, AdditionalMeteorObj);
  FIELD(Ref<Template>, HitFx);
  FIELD(float, AdditionalDropTime, 1.5f);
  FIELD(bool, AdditionalMeteor, false);
  FIELD(int, AdditionalMeteorCount, 3);

  static Vec3 FindMostDensePosition(const Player& caster) {
    // The search covers 50 units around the caster; if it yields no position, the caster's own is
    // used.
    return DensestPosition(VictimsInCircle(caster, PositionOf(caster), 50, Skip::OwnSide), 10)
        .value_or(PositionOf(caster));
  }

 private:
  Routine SkillRoutine(Player& caster) const override {
    const Vec3 start = PositionOf(caster);
    Finally inAir = HoldAgent(caster);
    caster.StartRoutine(Roar(caster));
    AttachEffect(AttackFx, caster);
    PlaySound("Trans2Skill");
    co_await Seconds{0.4f};
    Tween::Move(caster.object, start + Vec3(0, 5), 0.6f);
    // The rise takes 0.6 seconds, so it is over before the agent is released.
    co_await Seconds{1};

    inAir.Release();
    // Drops start 0.2 seconds apart and fall for 0.6, so the third is on its way before the first
    // lands.
    for (int i = 0; i < 3; ++i) {
      const Vec3 point = FindMostDensePosition(caster);
      ReturnAfter(ShowEffect(AreaFx, point), 0.6f);
      Drop(ShowEffect(MeteorObj, point + Vec3(0, 25), 2.5f), point, 0.6f, caster, &GuildDragonMeteor::BigImpact);
      co_await Seconds{0.2f};
    }
    for (int i = 0; AdditionalMeteor && i < AdditionalMeteorCount; ++i) {
      const Vec3 point = FindMostDensePosition(caster);
      ReturnAfter(ShowEffect(AdditionalAreaObj, point, 0.7f), AdditionalDropTime);
      // The start lies 6 units to the side, so the small meteors fall at a slant.
      Drop(ShowEffect(AdditionalMeteorObj, point + Vec3(6, 25), 1.14f), point, AdditionalDropTime, caster,
           &GuildDragonMeteor::SmallImpact);
      co_await Seconds{0.16f};
    }
  }

  // The dragon is free again after its animation, while meteors may still fall.
  Routine Roar(Player& caster) const {
    const Finally busy = HoldAI(caster);
    co_await Play(caster, "skill_2");
    ReturnToIdle(caster, false);
  }

  using Impact = void (GuildDragonMeteor::*)(Player& caster, Vec3 point) const;
  void Drop(Ref<Object> meteor, Vec3 point, float seconds, Player& caster, Impact impact) const {
    // The caster may be gone before the meteor lands, so owner is tested first. Without it there
    // is no impact, but the shake and the return to the pool still happen.
    Tween::Move(meteor, point, seconds).Ease(Ease::InCubic).OnDone([=, this, owner = Ref<Player>(&caster)] {
      if (owner) (this->*impact)(*owner, point);
      ShakeCamera(0.8f, 0.4f);
      ReturnToPool(meteor);
    });
  }

  void BigImpact(Player& caster, Vec3 point) const {
    PlaySound("Trans2SkillHit");
    ShowEffect(MeteorHit, point, 2.5f);
    for (Player& unit : VictimsInCircle(caster, point, 4, Skip::Unpushable)) {
      // The attack is rolled for each victim separately.
      Hit(unit, RollAttack(caster), caster);
      PushAway(unit, point, 0.2f, 2, FacingOf(caster));
    }
  }

  void SmallImpact(Player& caster, Vec3 point) const {
    PlaySound("Meteor_Hit");
    ShowEffect(HitFx, point);
    // The small meteors roll at a rate of 0.5 and do not push.
    for (Player& unit : VictimsInCircle(caster, point, 3, Skip::Unhurtable)) Hit(unit, RollAttack(caster, 0.5), caster);
  }
};
REGISTER(GuildDragonMeteor);

}  // namespace kestrune
