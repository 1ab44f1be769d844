#include "game/skills/enemy/Moves.h"

#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Gates.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Victims.h"
#include "game/skills/kit/Warnings.h"
#include "game/skills/objects/GorillaSkillFx.h"

namespace kestrune {

Routine JumpTo(Player& caster, Vec3 point, float height, float seconds) {
  const Finally inAir = HoldAgent(caster);
  co_await Tween::Jump(caster.object, point, height, seconds);
}

Routine PounceTo(Player& caster, Vec3 point, float targetDistance) {
  const float extra = targetDistance > 6 ? targetDistance : -targetDistance;
  return JumpTo(caster, point, 2 + extra / 10, 0.4f + extra / 50);
}

Routine ChaseTarget(const Player& caster, const Borrowed& warning, float speed, float seconds, Vec3& landing) {
  for (float chased = 0; chased < seconds; chased += Time::Delta()) {
    if (caster.Target) landing = InsideGates(MoveTowards(landing, PositionOf(*caster.Target), speed * Time::Delta()));
    if (warning.Get()) warning->SetWorldPosition(landing);
    co_await NextFrame{};
  }
}

Tween DropOnto(Player& unit, Vec3 landing, float seconds) {
  unit.object->SetWorldPosition({landing.x, PositionOf(unit).y});
  return Tween::Move(unit.object, landing, seconds).Ease(Ease::InBack);
}

Vec3 WarnOfDash(Ref<Template> bar, const Player& caster, const Player& target) {
  const Vec3 direction = Direction(PositionOf(caster), PositionOf(target), {1, 0});
  WarnAlong(bar, PositionOf(caster), AngleOf(direction), {0, 1}, {1.5f, 1.2f});
  return direction;
}

Routine Dash(Player& caster, Vec3 direction, float seconds, Ref<Template> hitFx) {
  constexpr Skip Spared = Skip::Invincible | Skip::Dead | Skip::Followers | Skip::Bosses;
  // Lists a unit once for each hit that it took.
  std::vector<SameUnit> struck;
  for (float acceleration = 0; seconds > 0 && !caster.IsDead(); seconds -= Time::Delta()) {
    caster.object->SetWorldPosition(PushedBy(caster, direction * Time::Delta() * (acceleration + 4)));
    for (Player& unit : VictimsInCircle(caster, PositionOf(caster), 4, Spared)) {
      const auto hits = std::ranges::count(struck, &unit, &SameUnit::Get);
      if (hits == 2) continue;
      PushAway(unit, PositionOf(caster), 0.2f, 3);
      if (unit.IsEnemy == caster.IsEnemy) continue;
      struck.emplace_back(unit);
      if (hits == 0) HangHit(hitFx, unit, 1, 0.5f);
      Hit(unit, RollAttack(caster, 1.5), caster);
    }
    acceleration += Time::Delta() + PerFrame(0.36f);
    co_await NextFrame{};
  }
}

Routine SmashSideways(const Skill& skill, Player& caster, Ref<Template> bar, Ref<Template> zone, int speechText) {
  const double damage = RollAttack(caster, 2);
  const Vec3 origin = PositionOf(caster);
  const float angle = PositionOf(*caster.Target).x > origin.x ? 0 : -180;
  WarnAlong(bar, origin, angle, {0, 1.2f}, {1.3f, 1.2f});
  co_await Seconds{2};

  IdleAfter(skill, caster, Play(caster, "skill_1"));
  Speak(caster, speechText);
  caster.LookAtTargetPos(PositionOf(caster) + AtAngle(angle));
  ShowTurned(zone, origin, angle)->Get<GorillaSkillFx>()->SetExecutor(&caster, damage);
}

void WarnAroundCaster(Ref<Template> area, Player& caster, float speed, std::function<void()> blow) {
  const Ref<Object> warning = AttachEffect(area, caster, 1 / caster.CharacterSize);
  FillWarning(warning, speed).OnComplete(&caster, [warning, blow = std::move(blow)] {
    blow();
    ReturnToPool(warning);
  });
}

}  // namespace kestrune
