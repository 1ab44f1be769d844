#pragma once

#include <vector>

#include "game/ui/ContentWindow.h"

namespace kestrune {

// The quests of the day. Each that is claimed earns points, and every 20 points bring a further reward.
class DailyQuestPopup : public ContentWindow {
  CONTENT(DailyQuestPopup);

 public:
  FIELD(Ref<class Image>, PointGauge);
  FIELD(Ref<class Label>, PointText);
  FIELD(Ref<class QuestList>, DailyQuestItems);
  FIELD(Ref<class Countdown>, Timer);
  // One entry for each step of the points.
  FIELD(std::vector<Ref<class Image>>, DailyQuestPointRewardImage);
  FIELD(std::vector<Ref<class Label>>, DailyQuestPointRewardCount);
  FIELD(std::vector<Ref<class Button>>, DailyQuestPointRewardBtn);
  FIELD(std::vector<Ref<Object>>, DailyQuestPointRewardDone);
  FIELD(std::vector<Ref<Object>>, DailyQuestPointRewardDot);
  FIELD(std::vector<Ref<Object>>, DailyQuestPointRewardInfo);

  void Initialize(Ref<ContentUI> content);
  void CheckAllProgress();
  // Claims the steps that are reached, and then the quests. Steps that only these quests reach wait for the next claim.
  void GetAllItems();
  static int GetDailyQuestPoint();

 private:
  void BindButtons() override;
  void Close() override;
  void Refresh();
  void InitDailyQuestItems();
  void SetDailyQuestPointReward();
  void CheckDailyQuestPoint();
  void CheckDailyQuestPointRewardDot();
  void OnStepTapped(int step);
  int StepCount() const;
};

}  // namespace kestrune
