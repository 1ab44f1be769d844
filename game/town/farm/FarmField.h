#pragma once

#include <cstdint>

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

namespace kestrune {

struct FarmData;

// One plot: locked, empty, growing or ripe. Its state changes at the press; the animations only show it.
class FarmField : public Component {
  CONTENT(FarmField);

 public:
  FIELD(Ref<class Button>, FarmBtn);
  FIELD(Ref<Object>, Locked);
  FIELD(Ref<class Label>, OpensAt);
  FIELD(Ref<Object>, Unlocked);
  FIELD(Ref<Object>, Empty);
  FIELD(Ref<Object>, EmptyDot);
  FIELD(Ref<Object>, Harvest);
  FIELD(Ref<Object>, Timer);
  FIELD(Ref<class Label>, FarmTimer);
  FIELD(Ref<class Image>, Plant);
  FIELD(Ref<class Skeleton>, GroundFx);
  FIELD(Ref<class Skeleton>, ActionFx);

  void Initialize(Ref<class FarmContent> farm, int plot);
  FarmData& Data() const;
  // 0 for an empty plot and a ripe one.
  std::int64_t SecondsLeft() const;
  void Shorten(std::int64_t seconds);

  // After the seed or the fertilisers have been paid.
  void AddSeed(int seed);
  void UseFert(int count, int kind);
  void DoHarvest();
  void SetBoostMode();
  void ActivateOpen();
  void CheckEmptyDot();
  void UpdateFarmLevelTimer();

  void OnCreate() override;

 private:
  void Press();
  void LayOut();
  void ShowGrowth(bool ripe, std::int64_t seconds);
  void SetPlant(int seed, bool ripe);
  void Play(Skeleton& effect, const std::string& animation, bool loop) const;
  // Runs it in place of whatever the plot was showing.
  void Animate(Routine animation);
  void EndAnimation();
  Routine SeedRoutine();
  Routine FertRoutine(int kind);
  Routine HarvestRoutine(int seed, Action levelUp);
  Routine OpenRoutine();
  Routine BoostRoutine(std::int64_t seconds);

  Ref<FarmContent> content;
  int index = 0;
  // An animation is running. Until its end, the clock's ticks and touches change nothing.
  bool anim = false;
};

}  // namespace kestrune
