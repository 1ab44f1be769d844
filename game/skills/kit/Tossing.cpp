/*
 * Moves, shakes and scales units with tweens. KnockIntoTheAir decides who may be thrown, then
 * marks, stuns and launches the unit. Turns end at 0, as a shake may stop at another angle.
 */
#include "game/skills/kit/Tossing.h"

#include "engine/base/Random.h"
#include "engine/tween/Tween.h"
#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/kit/Victims.h"

namespace kestrune {

namespace {

constexpr float FlightSeconds = 1.8f, ShakeDegrees = 90;

}  // namespace

Tween Shove(Player& unit, Vec3 way, float seconds) {
  return Tween::Move(&unit, PushedBy(unit, way), seconds);
}

Tween Tumble(Player& unit, float seconds) {
  return Tween::ShakeTurn(&unit, seconds, ShakeDegrees).OnDone(&unit, [&unit] { unit.object->SetLocalTurn(0); });
}

Tween ScaleTo(Player& unit, float factor, float seconds) {
  const float size = unit.CharacterSize * factor;
  // The sign of x carries the facing: a unit of size 1.5 that faces left, with factor 1.2, goes to
  // (-1.8, 1.8, 1.8).
  return Tween::Scale(&unit, Vec3(FacingOf(unit).x * size, size, size), seconds);
}

void Launch(Player& unit, float jumpPower) {
  Tween::Sequence()
      .Append(ScaleTo(unit, 1.2f, 0.9f))
      .Join(Tween::ShakeTurn(&unit, 0.4f, ShakeDegrees))
      .Join(Tween::Jump(&unit, PushedBy(unit, {Random::Between(-4.5f, 4.5f), 0}), jumpPower, FlightSeconds))
      .Join(ScaleTo(unit, 1, 0.9f))
      .Ease(Ease::OutCubic)
      .OnDone(&unit, [&unit] { unit.object->SetLocalTurn(0); });
}

void KnockIntoTheAir(Player& unit, float jumpPower) {
  // A positive AirbornTime bars a second throw, which would otherwise start a new jump in the
  // middle of the first.
  if (unit.AirbornTime > 0 || IsSkipped(unit, nullptr, Skip::Immovable | Skip::Casting | Skip::Bosses)) return;
  unit.AirbornTime = FlightSeconds;
  // The stun outlasts the flight of 1.8 s by 0.6 s, so the unit cannot act as soon as it lands.
  Stun(unit, 2.4f);
  Launch(unit, jumpPower);
}

void ShowStunned(const Ref<Template>& stars, const Player& unit, float seconds, float scale) {
  const Ref<Object> shown = FollowEffect(stars, unit);
  shown->SetLocalScale(scale);
  ReturnAfter(shown, seconds);
}

}  // namespace kestrune
