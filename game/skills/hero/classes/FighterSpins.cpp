/*
 * Variants of the shared spin. SpinSkill runs the cast, lifts the victims and slams them; these
 * classes supply only the kind of push and what follows the slam. That follow-up sits in
 * AfterSlam, which is called after the slams themselves, so the damage of a wave or hammer comes
 * on top of the slam's.
 */
#include "game/skills/hero/SwordWaves.h"
#include "game/skills/hero/classes/SpinSkill.h"
#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Guards.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/kit/Victims.h"

namespace kestrune {

// The plain spin, which throws its victims the way that the caster faces.
class WhirlWind : public SpinSkill {
  CONTENT(WhirlWind);
};
REGISTER(WhirlWind);

// The slam sends a sword wave ahead.
class WarriorWhirlWind : public SpinSkill {
  CONTENT(WarriorWhirlWind);

 public:
  FIELD(Ref<Template>, SwordWaveFx);

 private:
  Push PushKind() const override { return Push::Shake; }
  void AfterSlam(Player& caster) const override { SendSwordWave(SwordWaveFx, caster, {.damage = RollAttack(caster)}); }
};
REGISTER(WarriorWhirlWind);

// A giant hammer follows the slam, and stuns all within 6 units.
class BarbarianWhirlWind : public SpinSkill {
  CONTENT(BarbarianWhirlWind);

 public:
  FIELD(Ref<Template>, HammerFx);
  FIELD(Ref<Template>, StunFx);

 private:
  void AfterSlam(Player& caster) const override { AddHammerEffect(caster); }

  void AddHammerEffect(Player& caster) const {
    // The sign of the facing's x mirrors the hammer: with x at -1 the horizontal scale becomes
    // -2.5.
    const Ref<Object> hammer = ShowEffect(HammerFx, PositionOf(caster));
    hammer->SetLocalScale({2.5f * FacingOf(caster).x, 4, 2.5f});
    Skeleton& figure = FigureOf(hammer);
    figure.ToRest();
    // The event comes after this call has returned, when the caster may be gone. The handler
    // therefore keeps a SameUnit and looks the caster up again; without one, no blow falls.
    figure.Set("on").OnEvent([this, owner = SameUnit(caster)](std::string_view key) {
      if (key == "1" && owner.Get()) Smash(*owner.Get());
    });
    ReturnAfter(hammer, 0.6666f);
  }

  void Smash(Player& caster) const {
    // Rolled once before the loop, so all victims of one smash are hit for the same amount.
    const double damage = RollAttack(caster, 2);
    for (Player& unit : VictimsInCircle(caster, PositionOf(caster), 6, Skip::Unhurtable)) {
      Hit(unit, damage, caster);
      if (HitFx) ShowEffect(HitFx, PositionOf(unit) + Vec3(0, 0.5f), 1.2f);
      PushAway(unit, PositionOf(caster), 0.5f, 7, {1, 0});
      StunWithEffect(StunFx, unit);
    }
  }
};
REGISTER(BarbarianWhirlWind);

// The slam sends a fan of five sword waves ahead, and an unseen one behind.
class BerserkerWhirlWind : public SpinSkill {
  CONTENT(BerserkerWhirlWind);

 public:
  FIELD(Ref<Template>, SwordWaveFx);
  FIELD(Ref<Template>, ShockWaveFx);

 private:
  Push PushKind() const override { return Push::Shake; }

  void AfterSlam(Player& caster) const override {
    SendSwordWave(SwordWaveFx, caster, {.damage = RollAttack(caster), .backward = true});
    // The angles lie 40 apart and are centred on the facing. Each wave makes its own roll, so the
    // five may differ in damage.
    for (const float angle : {-80, -40, 0, 40, 80})
      SendSwordWave(SwordWaveFx, caster, {.damage = RollAttack(caster), .addAngle = angle, .lifeTime = 0.8f});
    const Ref<Object> shockWave = HangEffect(ShockWaveFx, caster.object, {0, 1});
    FigureOf(shockWave).Set("on", true);
    ReturnAfter(shockWave, 0.7f);
  }
};
REGISTER(BerserkerWhirlWind);

}  // namespace kestrune
