/*
 * Declares the popup that compares the current level with the next and sells the upgrade.
 */
#pragma once

#include <vector>

#include "game/ui/SubPopup.h"

namespace kestrune {

class FishingContent;

// Raises the level of the fishing spot.
class FishingSpotInfoPopup : public SubPopup {
  CONTENT(FishingSpotInfoPopup);

 public:
  FIELD(Ref<class Label>, Level);
  FIELD(std::vector<Ref<class StatItem>>, BeforeStatItems);
  FIELD(std::vector<Ref<class StatItem>>, AfterStatItems);
  FIELD(Ref<Object>, LevelUpButtons);
  FIELD(Ref<Object>, MaxLevel);
  FIELD(Ref<class Button>, LevelUpBtn);
  FIELD(Ref<class Label>, LevelUpPrice);
  // Stays visible after the time is up, until the upgrade has been completed.
  FIELD(Ref<Object>, TimerObject);
  FIELD(Ref<class Label>, Timer);
  FIELD(Ref<class Button>, AccelerateBtn);
  FIELD(Ref<class Button>, AdAccelerateBtn);
  FIELD(Ref<class Label>, RewardAdCount);

  void Initialize(Ref<FishingContent> fishingContent);
  // Can be repeated after any change, as it reads the current state each time.
  void Refresh();

 private:
  void BindButtons() override;
  void SetStat();
  void LevelUp();

  // Set by Initialize, and notified after an upgrade has been paid for.
  Ref<FishingContent> content;
};

}  // namespace kestrune
