/*
 * Moves three kinds of walkers with routines that loop over WalkTo, after converting their goals
 * to the units of the walker's parent.
 */
#include "game/town/folk/PathWalkers.h"

#include "engine/skeleton/Skeleton.h"
#include "game/town/folk/Stroll.h"

namespace kestrune {

REGISTER(TownWorkerCharacter);
REGISTER(WayPointMover);
REGISTER(MoveTail);

void TownWorkerCharacter::OnCreate() {
  // Read once, at creation: the markers are children of the walker and move along with it, so
  // later readings would be shifted.
  StartPos = PositionFor(*object, *object->Child(0));
  DestPos = PositionFor(*object, *object->Child(1));
}

Routine TownWorkerCharacter::Carry() {
  object->SetLocalPosition(Vec3(StartPos));
  while (true) {
    Anim->Set("well_empty", true);
    co_await WalkTo(object, DestPos, MoveSpeed);
    Anim->Set("well_full", true);
    co_await WalkTo(object, StartPos, MoveSpeed);
  }
}

// Adds a marker before its children, depth first, so a chain of nested markers is walked from the
// outermost inwards.
void WayPointMover::AddPoints(const Object& marker, std::vector<Vec2>& points) const {
  points.push_back(PositionFor(*object, marker));
  for (const Object* child : marker.Children()) AddPoints(*child, points);
}

Routine WayPointMover::Patrol() {
  object->SetLocalPosition(startPos);
  std::vector<Vec2> points;
  // Holds at least WayPoint itself, so the endless loop below has something to wait for in each
  // round.
  AddPoints(*WayPoint, points);
  Anim->Set("move", true);
  while (true)
    for (const Vec2 point : points) co_await WalkTo(object, point, MoveSpeed);
}

Routine MoveTail::Follow() {
  while (targetObject) co_await WalkTo(object, PositionFor(*object, *targetObject), speed);
}

}  // namespace kestrune
