#include "game/skills/areas/AreaEffect.h"
#include "game/skills/hero/classes/SpinSkill.h"
#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Density.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Guards.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/kit/Victims.h"

namespace kestrune {

namespace {

// A patch of ground for 5 s, in the thickest crowd within the radius.
void PlaceArea(Ref<Template> source, Player& caster, float radius, Vec3 fallback) {
  const Victims opponents = VictimsInCircle(caster, PositionOf(caster), radius, Skip::OwnSide | Skip::Invincible);
  AreaEffect& area = *Spawn<AreaEffect>(source, DensestPosition(opponents, radius).value_or(fallback));
  area.Initialize(&caster, RollAttack(caster), 5);
  area.SetAnimation();
}

}  // namespace

// Lightning stays in the slammed units, and hurts them over time.
class WizardWhirlWind : public SpinSkill {
  CONTENT(WizardWhirlWind);

 public:
  OPTIONAL_FIELD(Ref<Template>, ClassFx);
  FIELD(Ref<Template>, ElectronicFx);
  FIELD(int, EffectCount);
  FIELD(float, EffectTick);

 private:
  Push PushKind() const override { return Push::Shake; }

  void AfterPush(const SameUnit& caster, Player& unit, double roll) const override {
    if (ClassFx) ShowEffect(ClassFx, PositionOf(unit));
    if (!unit.IsDead()) unit.AddDotDamage(roll, EffectCount, EffectTick, caster.Get(), {}, ElectronicFx);
  }
};
REGISTER(WizardWhirlWind);

// The slam scatters its victims and leaves a frost field.
class BattleMageWhirlWind : public SpinSkill {
  CONTENT(BattleMageWhirlWind);

 public:
  FIELD(Ref<Template>, AOE);

 private:
  Push PushKind() const override { return Push::Outward; }
  void AfterSlam(Player& caster) const override { AddFreezeAreaEffect(caster); }
  void AddFreezeAreaEffect(Player& caster) const { PlaceArea(AOE, caster, 4, PositionOf(caster)); }
};
REGISTER(BattleMageWhirlWind);

// The slam scatters its victims, and a sea of flames opens where they land.
class BloodMageWhirlWind : public SpinSkill {
  CONTENT(BloodMageWhirlWind);

 public:
  FIELD(Ref<Template>, AOE);

 private:
  Push PushKind() const override { return Push::Outward; }
  void AfterSlam(Player& caster) const override { caster.StartRoutine(AddFireAreaEffect(caster)); }

  Routine AddFireAreaEffect(Player& caster) const {
    co_await Seconds{0.3f};
    PlaceArea(AOE, caster, 5, PositionOf(caster) + FacingOf(caster) * 1.5f);
  }
};
REGISTER(BloodMageWhirlWind);

}  // namespace kestrune
