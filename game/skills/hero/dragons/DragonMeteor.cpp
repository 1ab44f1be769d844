/*
 * Two routines run side by side: SkillRoutine plays the cast, while Rain, started on the dragon,
 * drops the meteors on its own clock. Each meteor is a tween whose end calls Impact, which deals
 * the damage around the landing point.
 */
#include "engine/tween/Tween.h"
#include "game/skills/hero/dragons/DragonSkill.h"
#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Density.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Guards.h"
#include "game/skills/kit/PlayOut.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/kit/Victims.h"

namespace kestrune {

// Three meteors, each on the thickest crowd of its moment.
class DragonMeteor : public DragonSkill {
  CONTENT(DragonMeteor);

 public:
  DragonMeteor() { DamageRate = 150; }

  FIELD(Ref<Template>, AttackFx);
  FIELD(Ref<Template>, MeteorObj);
  FIELD(Ref<Template>, MeteorHit);
  FIELD(Ref<Template>, AreaFx);
  FIELD(float, FindRadius, 8);

 private:
  Routine SkillRoutine(Player& dragon) const override {
    constexpr int ShoutText = 105019;
    const Finally busy = HoldAI(dragon);
    if (!IsArena()) co_await Approach(dragon, 0.24f, 2);
    AttachEffect(AttackFx, dragon);
    Speak(dragon, ShoutText);
    PlaySound("Trans2Skill");
    dragon.StartRoutine(Rain(dragon));
    co_await PlayOut(dragon, "skill_1", {}, [&] { ReturnToIdle(dragon, false); });
  }

  Vec3 FindMostDensePosition(const Player& dragon) const {
    // With nobody in range there is no densest spot, and the meteor falls on the dragon's own
    // position.
    return DensestPosition(VictimsInCircle(dragon, PositionOf(dragon), FindRadius, Skip::OwnSide), FindRadius)
        .value_or(PositionOf(dragon));
  }

  Routine Rain(Player& dragon) const {
    constexpr float Falling = 0.6f;
    co_await Seconds{1};
    // A meteor starts every 0.2 s and falls for 0.6 s. The starts come at about 1.0, 1.2 and 1.4 s
    // and the landings at 1.6, 1.8 and 2.0 s, so all three are in the air together for a moment.
    for (int i = 0; i < 3; ++i) {
      const Vec3 point = FindMostDensePosition(dragon);
      const Ref<Object> meteor = ShowEffect(MeteorObj, point + Vec3(0, 25), 2.5f);
      // The point is captured by value, so the meteor does not follow a crowd that moves away.
      Tween::Move(meteor, point, Falling).Ease(Ease::InCubic).OnDone([=, this, caster = SameUnit(dragon)] {
        Impact(caster.Get(), point);
        ReturnToPool(meteor);
      });
      ReturnAfter(ShowEffect(AreaFx, point), Falling);
      co_await Seconds{0.2f};
    }
  }

  void Impact(Player* dragon, Vec3 point) const {
    PlaySound("Trans2SkillHit");
    ShowEffect(MeteorHit, point, 2.5f);
    ShakeCamera(0.8f, 0.4f);
    // The dragon may be gone when the meteor lands. Sound, effect and shake still come, but no
    // damage.
    if (!dragon) return;
    for (Player& unit : VictimsInCircle(*dragon, point, 4, Skip::Unpushable)) {
      // Each victim gets its own roll, at 1.5 times for a rate of 150.
      Hit(unit, RollAttack(*dragon, GetDamageRate()), *dragon);
      PushAway(unit, point, 0.2f, 2, FacingOf(*dragon));
    }
  }
};
REGISTER(DragonMeteor);

}  // namespace kestrune
