#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace kestrune {

// The size of the rectangle in which a character wanders; it lies around the character's start.
class TownMoveArea : public Component {
  CONTENT(TownMoveArea);

 public:
  FIELD(float, width);
  FIELD(float, height);
};

// Walks from one random point of its area to the next, and idles in between.
class TownMoveCharacter : public Component {
  CONTENT(TownMoveCharacter);

 public:
  // Starts all that are shown below the object.
  static void StartAll(Object& parent);

  OPTIONAL_FIELD(Ref<TownMoveArea>, MoveArea);
  FIELD(float, MoveSpeed, 1);
  FIELD(Ref<class Skeleton>, Anim);
  // The farm animals that keep apart from each other. The list must outlive them.
  const std::vector<Ref<TownMoveCharacter>>* Herd = nullptr;

  void StartMove();
  void StartMove(Vec2 start);

  void OnCreate() override;

 private:
  Routine Wander();
  Vec2 GetRandomPosInMoveArea() const;
  Vec2 GetNonOverlappingPosition() const;
  // For a position in the units of the parent.
  bool IsNearHerd(Vec2 position, bool countsItself) const;
  void LookAtTargetPos(Vec2 target);

  Vec2 startPos;
  // The game time until which it does not turn away from the herd again.
  double closeMoveUntil = 0;
};

}  // namespace kestrune
