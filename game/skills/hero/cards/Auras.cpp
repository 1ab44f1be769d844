/*
 * Two cards that hurt everyone near the caster in regular pulses. Each hangs its effect on the
 * caster, held by a local guard, and then awaits PulseAround, which does the damage; the guards
 * let go when the routine ends. Shield also raises the caster's ShieldCount for that time.
 */
#include "game/skills/hero/CardSkill.h"
#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Guards.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/kit/Victims.h"

namespace kestrune {

namespace {

struct Pulses {
  float seconds, interval, radius;
};

// Hurts and pushes back whoever is near the caster, with its lowest attack.
Routine PulseAround(const CardSkill& card, Player& caster, Ref<Template> hitFx, Pulses pulses) {
  for (float left = pulses.seconds, tick = 0; left > 0;) {
    left -= Time::Delta();
    tick += Time::Delta();
    // Pulses fall on whole frames, and the remainder is dropped. At 60 frames a second an interval
    // of 0.08 is first exceeded in the fifth frame, so two seconds hold about 24 pulses.
    if (tick > pulses.interval) {
      tick = 0;
      // Worked out anew for each pulse, so a change of the caster's attack during the cast counts
      // at once.
      const double damage = caster.MinAtkPower * card.GetDamageRate(caster);
      for (Player& unit : VictimsInCircle(caster, PositionOf(caster), pulses.radius, Skip::Unpushable)) {
        ShowHit(hitFx, unit, 0.3f);
        PushAway(unit, PositionOf(caster), 0.2f, 2);
        Hit(unit, damage, caster);
      }
    }
    co_await NextFrame{};
  }
}

}  // namespace

// No hit hurts the caster for a while, and whoever comes close is hurt.
class Shield : public CardSkill {
  CONTENT(Shield);

 public:
  FIELD(Ref<Template>, ShieldObj);
  FIELD(float, Maintain, 5);
  FIELD(Ref<Template>, HitFx);

 private:
  Routine SkillRoutine(Player& caster) const override {
    PlaySound("Shield");
    const Borrowed bubble = HangEffect(ShieldObj, caster.object, {0, 1.2f});
    // A count instead of a flag lets shields overlap: each cast takes back only its own one, and
    // the caster stays shielded until the last has ended.
    ++caster.ShieldCount;
    const Finally shielded = Undo(caster, [](Player& hero) { --hero.ShieldCount; });
    co_await PulseAround(*this, caster, HitFx, {.seconds = Maintain, .interval = 0.3f, .radius = 3});
  }
};
REGISTER(Shield);

// A storm of sword cuts around the caster.
class SwordSoul : public CardSkill {
  CONTENT(SwordSoul);

 public:
  FIELD(Ref<Template>, SworldFx);
  FIELD(Ref<Template>, HitFx);
  FIELD(float, SkillRange, 5);

 private:
  Routine SkillRoutine(Player& caster) const override {
    PlaySound("WheelWind");
    const Borrowed storm = FollowEffect(SworldFx, caster);
    co_await PulseAround(*this, caster, HitFx, {.seconds = 2, .interval = 0.08f, .radius = SkillRange});
  }
};
REGISTER(SwordSoul);

}  // namespace kestrune
