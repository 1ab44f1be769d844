#pragma once

#include <vector>

#include "game/ui/SubPopup.h"

namespace kestrune {

// One structure with its stats, its price and the timer of its upgrade.
class FarmStructureInfoPopup : public SubPopup {
  CONTENT(FarmStructureInfoPopup);

 public:
  FIELD(std::vector<Ref<Object>>, Pictures);
  FIELD(Ref<class Label>, StructureName);
  // Each with the labels Title, Value and Next.
  FIELD(std::vector<Ref<Object>>, Stats);
  FIELD(Ref<class Button>, LevelUpBtn);
  FIELD(Ref<class Label>, LevelUpPrice);
  FIELD(Ref<Object>, AccelButtons);
  FIELD(Ref<class Button>, AccelerateBtn);
  FIELD(Ref<class Button>, AdAccelerateBtn);
  FIELD(Ref<class Label>, RewardAdCount);
  FIELD(Ref<class Label>, Timer);
  FIELD(Ref<Object>, MaxLevel);

  // Opens it.
  void Initialize(Ref<class FarmContent> farm, int structure);
  void UpdateUI();

 private:
  void BindButtons() override;
  void SetStat();
  void StartLevelUp();

  Ref<FarmContent> content;
  int idx = 0;
};

}  // namespace kestrune
