#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace kestrune {

// Characters that walk a fixed way or follow an object. Each starts whenever it is shown.

// Carries water from its second child's position to that of its first, for ever.
class TownWorkerCharacter : public Component {
  CONTENT(TownWorkerCharacter);

 public:
  FIELD(float, MoveSpeed, 1);
  FIELD(Ref<class Skeleton>, Anim);

  void OnCreate() override;
  void OnShow() override { StartRoutine(Carry()); }

 private:
  Routine Carry();

  Vec2 StartPos, DestPos;
};

// Walks in a round: to `WayPoint`, and then to each object below it.
class WayPointMover : public Component {
  CONTENT(WayPointMover);

 public:
  FIELD(float, MoveSpeed, 1);
  FIELD(Ref<Object>, WayPoint);
  FIELD(Ref<class Skeleton>, Anim);

  void OnCreate() override { startPos = object->LocalPosition(); }
  void OnShow() override { StartRoutine(Patrol()); }

 private:
  Routine Patrol();
  void AddPoints(const Object& marker, std::vector<Vec2>& points) const;

  Vec3 startPos;
};

// Runs to its target's position, and notices that the target has moved on only after arriving there.
class MoveTail : public Component {
  CONTENT(MoveTail);

 public:
  FIELD(Ref<Object>, targetObject);
  FIELD(float, speed, 5);

  void OnCreate() override { startPos = object->LocalPosition(); }
  void OnShow() override { StartRoutine(Follow()); }
  void OnHide() override { object->SetLocalPosition(startPos); }

 private:
  Routine Follow();

  Vec3 startPos;
};

}  // namespace kestrune
