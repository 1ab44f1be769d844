/*
 * Marks a set of points at the cast and drops a meteor on each, one shortly after another. The
 * routine only launches them: the impact runs in the callback of each fall, after the routine may
 * have ended. Units can therefore walk out of the circle, and others can walk into it.
 */
#include "engine/tween/Tween.h"
#include "game/skills/hero/CardSkill.h"
#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Guards.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/kit/Victims.h"

namespace kestrune {

// A meteor falls where each opponent stood at the cast.
class Meteor : public CardSkill {
  CONTENT(Meteor);

 public:
  FIELD(Ref<Template>, AreaObj);
  FIELD(Ref<Template>, MeteorObj);
  FIELD(Ref<Template>, HitFx);
  FIELD(float, DropTime, 1.5f);
  // At least so many fall.
  FIELD(int, MaxCount, 1);

 private:
  Routine SkillRoutine(Player& caster) const override {
    ShowPuff(PositionOf(caster), 0.8f);
    std::vector<Vec3> points;
    for (const Player& unit : VictimsInCircle(caster, PositionOf(caster), 10, Skip::Unhurtable))
      points.push_back(PositionOf(unit));
    while (int(points.size()) < MaxCount) points.push_back(PositionOf(caster) + RandomDirection() * 6);
    for (const Vec3 point : points) {
      Drop(caster, point);
      co_await Seconds{0.16f};
    }
  }

  void Drop(SameUnit caster, Vec3 point) const {
    // The mark on the ground lasts exactly as long as the fall.
    ReturnAfter(ShowEffect(AreaObj, point, 0.7f), DropTime);
    const Ref<Object> meteor = ShowEffect(MeteorObj, point + Vec3(6, 25), 1.14f);
    Tween::Move(meteor, point, DropTime).Ease(Ease::InCubic).OnDone([=, this] {
      PlaySound("Meteor_Hit");
      ShowEffect(HitFx, point);
      // The damage rate is read at the impact. If the caster is gone by then, the meteor still
      // shows its effects and returns to the pool, but hurts nobody.
      if (Player* hero = caster.Get()) {
        const double damage = hero->MaxAtkPower * GetDamageRate(*hero);
        for (Player& unit : VictimsInCircle(*hero, point, 3, Skip::Unhurtable)) Hit(unit, damage, *hero);
      }
      ShakeCamera(0.8f, 0.4f);
      ReturnToPool(meteor);
    });
  }
};
REGISTER(Meteor);

}  // namespace kestrune
