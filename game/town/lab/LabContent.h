#pragma once

#include <optional>
#include <vector>

#include "game/town/TownScreen.h"

namespace kestrune {

// The lab: wood and rock buy research, one at a time, and each level raises one of the hero's stats.
class LabContent : public TownScreen {
  CONTENT(LabContent);

 public:
  // One for each row of the table, in the order of their ids.
  FIELD(std::vector<Ref<class LabItem>>, Items);
  FIELD(Ref<class Label>, Wood);
  FIELD(Ref<class Label>, Rock);
  FIELD(Ref<class Label>, AccelerateTicket);
  FIELD(Ref<class Button>, GetIngredientBtn);
  FIELD(Ref<class SelectedLabInfo>, SelectedLabInfo);
  FIELD(Ref<class Button>, UpgradeBtn);
  FIELD(Ref<class Image>, UpgradeBtnIcon);
  FIELD(Ref<class Label>, UpgradePrice);
  FIELD(Ref<class Button>, MaxBtn);
  FIELD(Ref<Object>, LockedBtn);
  FIELD(Ref<class Label>, PrevResearchAlert);
  FIELD(Ref<Object>, ResearchingNotice);
  FIELD(Ref<Object>, Researching);
  FIELD(Ref<class Label>, ResearcingTitle);
  FIELD(Ref<class Label>, ResearchingLevel);
  FIELD(Ref<class Label>, Timer);
  FIELD(Ref<class Button>, AccelerateBtn);
  FIELD(Ref<class Button>, AdAccelerateBtn);
  FIELD(Ref<class Label>, RewardAdCount);
  FIELD(Ref<class Skeleton>, AlertUpgrade);

  void Initialize() override;

 private:
  void BindButtons() override;
  void OnTick() override;
  // Called each second from the first opening of the screen on, also while it is hidden.
  void UpdateLabUpgradeTimer();
  void Refresh();
  void UpdateSelectedLabInfo();
  void StartResearch();

  std::optional<int> SelectedLab;
};

}  // namespace kestrune
