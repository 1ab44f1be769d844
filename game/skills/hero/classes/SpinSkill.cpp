/*
 * Drives the spin by the event keys of one animation: Lift raises the opponents in range and
 * records them, and the slam later works through that record before the subclass hook AfterSlam
 * runs. The record holds SameUnit entries that are looked up again before use, since a unit may
 * die or vanish between the two events. Guards take back the camera changes when the routine ends.
 */
#include "game/skills/hero/classes/SpinSkill.h"

#include "engine/tween/Tween.h"
#include "game/skills/kit/Blows.h"
#include "game/skills/kit/CameraMoves.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Guards.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/kit/Tossing.h"
#include "game/skills/kit/Victims.h"

namespace kestrune {

REGISTER(SpinSkill);

namespace {

constexpr Skip StaysDown = Skip::Bosses | Skip::Immovable;

}  // namespace

Routine SpinSkill::SkillRoutine(Player& caster) const {
  PlaySound("Main_skill1Sound");
  const Finally zoom(EndZoom);
  Finally closeUp = CloseUpOn(caster);
  std::vector<SameUnit> attackedList;
  // Lifted units shrink back to their size even if the slam never comes.
  Finally lifted([&] {
    for (const SameUnit& listed : attackedList)
      if (Player* unit = listed.Get(); unit && unit->object->IsShownInTree()) ScaleTo(*unit, 1, 0.45f);
  });
  const Ref<Template> effect = caster.IsTransform && AttackFx_Transform ? AttackFx_Transform : AttackFx;
  co_await Perform(caster, "skill_1", effect, [&](std::string_view key) {
    if (key == "1") return Lift(caster, attackedList);
    // The push in Slam scales units back when it is over, so the guard's own shrinking is called
    // off.
    lifted.Dismiss();
    for (const SameUnit& listed : attackedList)
      if (Player* unit = listed.Alive(); unit && !unit->Invincible) Slam(caster, *unit);
    AfterSlam(caster);
    closeUp.Release();
  });
}

void SpinSkill::Lift(Player& caster, std::vector<SameUnit>& attackedList) {
  constexpr float Rising = 0.45f;
  for (Player& unit : VictimsInCircle(caster, PositionOf(caster), caster.AttackRange, Skip::Unpushable)) {
    if (unit.Speech) unit.Speech->Hide();
    // Units that fail this test stay on the ground but are still recorded below, and so can be
    // slammed.
    if (!unit.ImuneAirBorne && !IsSkipped(unit, nullptr, StaysDown)) {
      Stun(unit, 0.6f);
      ScaleTo(unit, 1.5f, Rising);
      Tumble(unit, Rising);
      Tween::Move(&unit, PositionOf(unit) + Vec3(0, 2.2f), Rising);
    }
    attackedList.emplace_back(unit);
  }
}

void SpinSkill::Slam(Player& caster, Player& unit) const {
  constexpr float Pushing = 0.2f, PushDistance = 5, SlamFactor = 2.5f;
  ShakeCamera(2, 0.3f);
  if (HitFx) ShowEffect(HitFx, PositionOf(unit) + Vec3(0, 0.5f), 1.2f);
  const double roll = RollAttack(caster);
  if (!IsSkipped(unit, nullptr, Skip::Casting | Skip::IgnoresKnockback)) {
    // Forward sends all victims along the caster's facing, and Outward sends each one away from
    // the caster. Shake tumbles the unit on the spot and makes no use of the direction.
    const Vec3 way = PushKind() == Push::Forward ? FacingOf(caster) : Direction(PositionOf(caster), PositionOf(unit));
    Tween push = PushKind() == Push::Shake ? Tumble(unit, Pushing) : Shove(unit, way * PushDistance, Pushing);
    // This runs when the push is over, and the caster may be gone by then, hence the SameUnit.
    // Units that cannot be pushed get no AfterPush.
    push.OnDone(&unit, [this, &unit, roll, caster = SameUnit(caster)] {
      unit.object->SetLocalTurn(0);
      ScaleTo(unit, 1, 0.2f);
      AfterPush(caster, unit, roll);
    });
  }
  // Also reaches units that were not pushed. A roll of 100 deals 250 here, while AfterPush
  // receives the plain 100.
  unit.AddDamage(roll * SlamFactor, caster.CRI, &caster, true, false);
}

}  // namespace kestrune
