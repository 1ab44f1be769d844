/*
 * Runs bombs that fly, lie with a burning fuse and explode. StartMove of a subclass hands its
 * flight to Launch; Burn waits for it, arms the collider and waits out the fuse. Fuse and touch
 * both lead to StartBoom, which calls the subclass's Explode.
 */
#include "game/skills/objects/Bombs.h"

#include "engine/tween/Tween.h"
#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Flight.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Spawning.h"

namespace kestrune {

REGISTER(Bomb);
REGISTER(DroppedBomb);
REGISTER(InfinityTowerBomb);

namespace {

// Names the enemies outright, since a bomb without an owner has no side to compare with.
constexpr Skip SparedByTower = Skip::Enemies | Skip::Dead | Skip::Invincible;

}  // namespace

void Bomb::OnCreate() {
  coll = Get<Collider>();
  anim = &FigureOf(object);
}

void Bomb::Launch(Routine flight) {
  IsBoom = false;
  anim->Set("move", true);
  // Off during the flight, so that units on the way do not set the bomb off; Burn turns it on
  // after landing.
  coll->SetEnabled(false);
  StartRoutine(Burn(std::move(flight)));
}

Routine Bomb::Burn(Routine flight) {
  co_await std::move(flight);
  anim->Set("idle", true);
  coll->SetEnabled(true);
  co_await Seconds{BoomTime};
  StartBoom();
}

void Bomb::StartBoom() {
  // Raised before anything else, so a second call made during the explosion returns at once.
  if (std::exchange(IsBoom, true)) return;
  ShowEffect(BoomFx, object->WorldPosition(), 2);
  Explode();
  coll->SetEnabled(false);
  ReturnToPool(object);
  IsBoom = false;
}

void Bomb::Strike(Player& unit, double damage, const Ref<Player>& owner, float pushPower) const {
  HangHit(HitFx, unit, 1, 0.5f);
  Hit(unit, damage, owner);
  unit.AddKnockBack(PositionOf(unit) - object->WorldPosition(), 0.12f, pushPower);
}

void DroppedBomb::StartMove(Ref<Player> thrower, Vec3 targetPos, double newDamage) {
  executor = thrower;
  damage = newDamage;
  // Comes last, after the thrower and the damage that the trigger and the explosion read.
  Launch(FlyInArc(object, targetPos));
}

void DroppedBomb::OnTriggerEnter(Collider& other) {
  if (TouchedUnit(other, executor, Skip::Unpushable)) StartBoom();
}

void DroppedBomb::Explode() {
  PlaySound("DropBomb");
  // Without the thrower there is no side to spare, so the bomb bursts without striking anyone.
  if (!executor) return;
  for (Player& unit : VictimsInCircle(*executor, object->WorldPosition(), 5, Skip::Unpushable | Skip::OutsideSection))
    Strike(unit, damage, executor, 1);
}

void InfinityTowerBomb::StartMove(Vec3 targetPos) {
  Launch(Fall(targetPos));
}

Routine InfinityTowerBomb::Fall(Vec3 targetPos) {
  Tween::Move(object, targetPos, 0.5f).Ease(Ease::InQuad);
  // Waits as long as the tween takes. Change both times together, or the bomb is armed in the air
  // or lies unarmed for a while.
  co_await Seconds{0.5f};
}

void InfinityTowerBomb::OnTriggerEnter(Collider& other) {
  if (const Ref<Player> unit = other.Get<Player>(); unit && !IsSkipped(*unit, nullptr, SparedByTower)) StartBoom();
}

void InfinityTowerBomb::Explode() {
  // A unit with an EntireHP of 5000 takes 500, however much it has left.
  for (Player& unit : Victims(Physics::InCircle(object->WorldPosition(), 2), nullptr, SparedByTower))
    Strike(unit, unit.EntireHP * 0.1, {}, 1.5f);
}

}  // namespace kestrune
