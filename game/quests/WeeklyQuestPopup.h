#pragma once

#include <vector>

#include "game/ui/ContentWindow.h"

namespace kestrune {

// The quests of the first seven days. Who has claimed them all gets a costume.
class WeeklyQuestPopup : public ContentWindow {
  CONTENT(WeeklyQuestPopup);

 public:
  FIELD(Ref<class QuestList>, QuestItems);
  FIELD(std::vector<Ref<class WeeklyQuestDayBtn>>, QuestDayButtons);
  FIELD(Ref<class Button>, PackageBtn);

  // --- The costume, and how many quests have been claimed towards it.
  FIELD(int, CustomRewardID, -1);
  FIELD(Ref<class Image>, CustomIcon);
  FIELD(Ref<class Image>, DragonSwordGauge);
  FIELD(Ref<class Label>, DragonSwordGaugeText);
  FIELD(Ref<class Button>, CustomRewardBtn);
  FIELD(Ref<Object>, CustomBtnDot);
  FIELD(Ref<Object>, CustomBtnInfo);
  FIELD(Ref<Object>, HasGetCustomReward);

  void Initialize(Ref<ContentUI> content);
  void CheckAllProgress();
  // Claims the complete quests of that day, which counts from 1.
  void GetAllItem(int day);
  void SelectWeeklyDayButtons(int idx);

 private:
  void BindButtons() override;
  void Close() override;
  void InitializeItems(int day);
  void CheckDay();
  void CheckCanGetRewardDot();
  void SetCustomProgress();
  void CheckCanCustomReward();
  void OnCostumeTapped();
};

}  // namespace kestrune
