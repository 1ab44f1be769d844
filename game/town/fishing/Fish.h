#pragma once

#include "engine/base/Vector.h"
#include "engine/scene/Component.h"

namespace kestrune {

class FishingContent;

// One fish of the pond: it wanders, races for the bait, and flops on the line.
class Fish : public Component {
  CONTENT(Fish);

 public:
  // Also its grade, from 1 on.
  FIELD(int, FishType, 1);
  FIELD(float, Speed, 200);
  FIELD(float, WaitTime, 1);

  bool BaitMove = false, IsTakeBait = false;
  // In the world.
  Vec2 TargetBait;

  // Lets it swim, also when it was on the line.
  void Init(Ref<FishingContent> newContent);
  // It hangs on the line from now on: as the one that bit, or as one that was swept along.
  void SetTakeBate(bool isHooked);
  // Back to where it was caught.
  void SetToOriginPos();

  void OnFrame() override;

 private:
  void Play(std::string_view kind);
  void Face(float way);
  void SetRandomWanderTarget();
  void Wander();
  void SwimToBait();

  Ref<FishingContent> content;
  Ref<Object> pond;
  // Both in the pond's space.
  Vec2 targetPosition, originPos;
  float waitLeft = 0;
};

}  // namespace kestrune
