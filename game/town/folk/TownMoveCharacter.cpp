/*
 * Lets characters wander around a start position, with idle pauses of half a second to two
 * seconds. StartMove puts the character back at its start and replaces its routine, and Wander
 * then picks goals and steps towards them. Characters with a herd also look out for close
 * neighbours on the way and turn to a freer spot.
 */
#include "game/town/folk/TownMoveCharacter.h"

#include <algorithm>

#include "engine/base/Random.h"
#include "engine/scene/Time.h"
#include "engine/skeleton/Skeleton.h"
#include "game/town/folk/Stroll.h"

namespace kestrune {

REGISTER(TownMoveArea);
REGISTER(TownMoveCharacter);

namespace {

// A world unit and a half, in the units of the farm's screen.
constexpr float HerdDistance = 96;
// Bounds the search for a free spot, which might never succeed in a crowded area.
constexpr int MaxTries = 30;

}  // namespace

void TownMoveCharacter::StartAll(Object& parent) {
  parent.ForEachInChildren<TownMoveCharacter>([](TownMoveCharacter& character) {
    if (character.object->IsShownInTree()) character.StartMove();
  });
}

void TownMoveCharacter::OnCreate() {
  startPos = object->LocalPosition();
}

void TownMoveCharacter::StartMove(Vec2 start) {
  // The new start also becomes the centre of the area in which the character wanders.
  startPos = start;
  StartMove();
}

void TownMoveCharacter::StartMove() {
  closeMoveUntil = 0;
  object->SetLocalPosition(Vec3(startPos));
  // Without this, a second Wander would push the same object towards another goal.
  StopAllRoutines();
  StartRoutine(Wander());
}

Routine TownMoveCharacter::Wander() {
  while (true) {
    Vec2 goal = GetRandomPosInMoveArea();
    LookAtTargetPos(goal);
    Anim->Set("move", true);
    do {
      co_await NextFrame{};
      if (Herd && Time::Now() >= closeMoveUntil && IsNearHerd(object->LocalPosition(), false)) {
        // For half a second it ignores the herd, which gives it time to walk clear instead of
        // turning every frame.
        closeMoveUntil = Time::Now() + 0.5;
        goal = GetNonOverlappingPosition();
        LookAtTargetPos(goal);
        // The loop's condition adds the usual step in the same frame, so the character covers up
        // to three times its normal distance.
        StepTowards(*object, goal, 2 * MoveSpeed);
      }
    } while (!StepTowards(*object, goal, MoveSpeed));
    Anim->Set("idle", true);
    co_await RealSeconds{Random::Between(0.5f, 2.0f)};
  }
}

Vec2 TownMoveCharacter::GetRandomPosInMoveArea() const {
  if (!MoveArea) return startPos;
  // An area 200 wide gives offsets from -100 to 100 around the start.
  return startPos +
         Vec2{MoveArea->width * Random::Between(-0.5f, 0.5f), MoveArea->height * Random::Between(-0.5f, 0.5f)};
}

Vec2 TownMoveCharacter::GetNonOverlappingPosition() const {
  // Counts the character itself too, so the new goal also lies at least HerdDistance from where it
  // stands now.
  for (int tries = 0; tries < MaxTries; ++tries)
    if (const Vec2 position = GetRandomPosInMoveArea(); !IsNearHerd(position, true)) return position;
  return GetRandomPosInMoveArea();
}

bool TownMoveCharacter::IsNearHerd(Vec2 position, bool countsItself) const {
  return std::ranges::any_of(*Herd, [&](const Ref<TownMoveCharacter>& other) {
    return other && (countsItself || other.Get() != this) &&
           Distance(position, PositionFor(*object, *other->object)) < HerdDistance;
  });
}

void TownMoveCharacter::LookAtTargetPos(Vec2 target) {
  Face(*Anim->object, target.x > object->LocalPosition().x);
}

}  // namespace kestrune
