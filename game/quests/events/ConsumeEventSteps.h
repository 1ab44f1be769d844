#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace kestrune {

// The spend event's quests, step by step. When all of a step are claimed, its reward opens the next one.
class ConsumeEventSteps : public Component {
  CONTENT(ConsumeEventSteps);

 public:
  // One for each step of the event.
  FIELD(std::vector<Ref<class Button>>, StepButton);
  FIELD(std::vector<Ref<Object>>, StepLock);
  FIELD(Ref<class QuestList>, Items);
  FIELD(Ref<class Button>, StepRewardBtn);
  FIELD(Ref<class Image>, StepReward);
  FIELD(Ref<class Label>, StepRewardCount);
  FIELD(Ref<class Image>, StepRewardGauge);
  FIELD(Ref<class Label>, StepRewardText);
  FIELD(Ref<Object>, StepRewardGet);
  FIELD(Ref<Object>, StepDot);
  FIELD(Ref<Object>, GetRewardItemInfo);

  // Steps count from 1; for a number beyond the last step, the last one is shown.
  void SetEventStep(int step);

  void OnCreate() override;

 private:
  void InitStepReward(int step);
  void SetStepRewardGauge(const std::vector<int>& questIds);
  void GetAllItems();
  void PressStepReward();
  int StepCount() const { return int(StepButton.size()); }
};

}  // namespace kestrune
