#include "game/skills/kit/Blows.h"

#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Spawning.h"

namespace kestrune {

double RollAttack(const Player& caster, double factor) {
  return Random::Between(caster.MinAtkPower, caster.MaxAtkPower) * factor;
}

void Hit(Player& victim, double damage, const Ref<Player>& caster) {
  victim.AddDamage(damage, caster ? caster->CRI : 0, caster, false, false);
}

void HealShare(Player& unit, float share, Ref<Player> healer) {
  unit.AddHeal(ToInt64(unit.EntireHP * share), healer);
}

void PushAway(Player& victim, Vec3 from, float time, float power, Vec3 fallback) {
  victim.AddKnockBack(Direction(from, PositionOf(victim), fallback), time, power);
}

void ForceAway(Player& victim, Vec3 from, float time, float power) {
  victim.AddResistanableKnockback(Direction(from, PositionOf(victim)), time, power);
}

void Stun(Player& victim, float seconds) {
  victim.AddStun(seconds, 100);
}

void ShowHit(const Ref<Template>& effect, const Player& victim, float jitter) {
  if (!effect) return;
  const float aside = Random::Between(-jitter, jitter);
  ShowEffect(effect, PositionOf(victim) + Vec3(aside, aside));
}

void HangHit(const Ref<Template>& effect, Player& victim, float scale, float height) {
  if (effect) HangEffect(effect, victim.object, {0, height})->SetLocalScale({FacingOf(victim).x * scale, scale, scale});
}

void StunWithEffect(const Ref<Template>& effect, Player& victim) {
  constexpr float Duration = 2;
  Stun(victim, Duration);
  if (effect) ReturnAfter(FollowEffect(effect, victim), Duration);
}

void FreezeWithEffect(const Ref<Template>& effect, Player& victim, float seconds, double damage, Ref<Player> caster) {
  victim.AddFreeze(seconds, damage, caster);
  if (effect && !victim.IsBoss) ReturnAfter(AttachEffect(effect, victim, 0.8f), seconds);
}

}  // namespace kestrune
