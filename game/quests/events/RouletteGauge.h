#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace kestrune {

// Counts the rolls of the event towards five rewards. The last is taken alone, the others together.
class RouletteGauge : public Component {
  CONTENT(RouletteGauge);

 public:
  FIELD(Ref<class Image>, RoulleteGauge);
  FIELD(Ref<class Label>, PlayCount);
  // One entry for each reward.
  FIELD(std::vector<Ref<class Button>>, GaugeRewardBtn);
  FIELD(std::vector<Ref<class Image>>, GaugeRewardIcon);
  FIELD(std::vector<Ref<class Label>>, RewardCounts);
  FIELD(std::vector<Ref<class Label>>, Thresholds);
  FIELD(std::vector<Ref<Object>>, GetRewardNotice);
  FIELD(std::vector<Ref<Object>>, GetRewardItemInfo);
  FIELD(std::vector<Ref<Object>>, HasGetReward);

  // The pictures, amounts and thresholds.
  void UpdateGaugeReward();
  void SetRouletteProgress();
  void CheckHasGetGaugeReward();

  void OnCreate() override;

 private:
  void PressReward(int idx);
  void GetAllGaugeRewardItem();
  void AddRouletteGaugeReward(int idx);
  int LastReward() const { return int(GaugeRewardBtn.size()) - 1; }
};

}  // namespace kestrune
