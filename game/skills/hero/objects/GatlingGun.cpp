/*
 * Aims a gun at a unit, fires at intervals and shows one of eight animations by its angle.
 * SetExecutor sets it up, and Dissolve starts the routine that fades it in and raises startAttack;
 * until then OnFrame turns the gun but fires nothing. OnFrame also replaces lost targets and
 * returns the object to the pool when the executor dies or the time is up.
 */
#include "game/skills/hero/objects/GatlingGun.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/tween/Tween.h"
#include "game/battle/units/Projectile.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Rosters.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/kit/Victims.h"

namespace kestrune {

REGISTER(GatlingGun);

namespace {

// Which eighth of a turn.
std::size_t Octant(float degree) {
  // The remainder lies between -180 and 180, and adding 360 makes it positive before the cut to
  // whole eighths. So -90 gives 270 / 45 = 6, and 100 gives 460 / 45 = 10, which wraps to 2.
  return std::size_t((std::remainder(degree, 360.0f) + 360) / 45) % 8;
}

}  // namespace

void GatlingGun::SetExecutor(Ref<Player> executor, double newDamage) {
  Executor = executor;
  damage = newDamage;
  lifeTime = 0;
  startAttack = false;
  Target = Ref<Player>(FindTarget());
  // The first aim is taken at once; RotateSpeed limits only the later turns.
  if (const Player* target = Target.Get()) object->SetWorldTurn(AngleOf(PositionOf(*target) - object->WorldPosition()));
}

Routine GatlingGun::Appear() {
  constexpr float Duration = 2, FirstShot = 0.7f;
  for (float elapsed = 0; elapsed < Duration; elapsed += Time::Delta()) {
    // Starting from 1.1 with a cap of 1 holds the full value for about the first 0.18 s; after 1 s
    // it is 0.55.
    Anim->Dissolve = std::min(1.1f - 1.1f * elapsed / Duration, 1.0f);
    startAttack = elapsed > FirstShot;
    co_await NextFrame{};
  }
  // The last pass of the loop stops short of zero.
  Anim->Dissolve = 0;
}

Player* GatlingGun::FindTarget() const {
  return NearestOf(OpposingList(*Executor), object->WorldPosition(), Skip::Unhurtable);
}

void GatlingGun::OnFrame() {
  if (!Executor) return;
  lifeTime += Time::Delta();
  if (Executor->IsDead() || lifeTime >= MaxLifeTime) return ReturnToPool(object);
  if (!Target.Alive() || Target.Get()->Invincible) Target = Ref<Player>(FindTarget());
  const Player* target = Target.Get();
  if (!target) return SetIdleAnimation(object->WorldTurn());

  SetAim(*target);
  // Counts on while the gun may not fire yet, so with a target from the start the first shot comes
  // as soon as startAttack is raised.
  interval += Time::Delta();
  if (!startAttack) return SetIdleAnimation(object->WorldTurn());
  SetAttackAnimation(object->WorldTurn());
  if (interval <= BulletInverval) return;
  PlaySound("GatlingGun");
  interval = 0;
  SpawnProjectile();
  Tween::ShakePlace(object, 0.1f, {0.1f, 0.1f}, 20);
}

void GatlingGun::SetAim(const Player& target) {
  const float wanted = AngleOf(PositionOf(target) + Vec3(0, 0.5f) - object->WorldPosition());
  const float turn = object->WorldTurn(), step = RotateSpeed * Time::Delta();
  // The remainder picks the shorter way round: from 170 to -170 it turns by 20, not by -340. At
  // 180 degrees a second, a frame of 0.02 s allows 3.6 of these.
  object->SetWorldTurn(turn + std::clamp(std::remainder(wanted - turn, 360.0f), -step, step));
}

void GatlingGun::SpawnProjectile() {
  const Vec3 muzzle = SpawnPoint->WorldPosition();
  Projectile& bullet = *Spawn<Projectile>(Bullet, muzzle);
  bullet.SetKnockbackPower(0.1f, 3);
  // The aim point continues the line from the gun's centre through the muzzle, so the bullet
  // leaves along the barrel even if the gun has not finished turning.
  bullet.SetDir(Executor, damage / 2, muzzle + (muzzle - object->WorldPosition()), 0);
}

void GatlingGun::SetIdleAnimation(float degree) {
  // The numbers run backwards from 2 as the angle grows: 0 to 45 degrees shows idle_2, the next
  // eighth idle_1, then idle_8.
  constexpr std::array Names{"idle_2", "idle_1", "idle_8", "idle_7", "idle_6", "idle_5", "idle_4", "idle_3"};
  Loop(Names.at(Octant(degree)));
}

void GatlingGun::SetAttackAnimation(float degree) {
  constexpr std::array Names{"2", "1", "8", "7", "6", "5", "4", "3"};
  Loop(Names.at(Octant(degree)));
}

void GatlingGun::Loop(std::string_view animation) {
  // A loop that is already playing is left alone, as this is called every frame.
  if (Anim->Current() != animation) Anim->Set(animation, true);
}

}  // namespace kestrune
