#pragma once

#include <cstdint>
#include <vector>

#include "engine/scene/Component.h"

namespace kestrune {

// An animal on the pasture. One tap feeds it; hours later another one collects its crops, and it leaves.
class FarmAnimal : public Component {
  CONTENT(FarmAnimal);

 public:
  FIELD(Ref<class Button>, Button);
  FIELD(Ref<Object>, Feeding);
  FIELD(Ref<Object>, Timer);
  FIELD(Ref<class Label>, TimerText);
  FIELD(Ref<Object>, Harvest);
  FIELD(Ref<class Label>, HarvestCount);
  FIELD(Ref<class Skeleton>, Anim);
  // One figure for each type.
  FIELD(std::vector<Ref<class SkeletonData>>, AnimList);
  FIELD(Ref<class TownMoveCharacter>, MoveCharacter);

  void Initialize(Ref<class FarmPasture> owner);
  void CheckCanHarvest();
  void SetBoostMode();

  void OnCreate() override;

 private:
  void Press();
  void Feed(std::int64_t end);
  void ShowBubble(const Ref<Object>& bubble);
  void SetTime(std::int64_t seconds);
  Routine BoostRoutine(std::int64_t seconds);

  Ref<FarmPasture> pasture;
  bool isCountingDown = false;
};

}  // namespace kestrune
