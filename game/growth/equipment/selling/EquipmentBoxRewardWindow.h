#pragma once

#include <vector>

#include "engine/scene/Event.h"
#include "game/ui/ContentWindow.h"

namespace kestrune {

// What selling the whole bag has brought.
class EquipmentBoxRewardWindow : public ContentWindow {
  CONTENT(EquipmentBoxRewardWindow);

 public:
  FIELD(Ref<class Label>, GoldText);
  FIELD(Ref<class Label>, AutoSalesGoldText);
  FIELD(std::vector<Ref<class WidgetGroup>>, SellResults);
  FIELD(Ref<class RewardItem>, GoldItem);
  FIELD(Ref<Object>, CloseNotice);

  // Run once, when the player has closed the window.
  Action CloseAction;

  void Initialize(double equipmentGold, double salesGold);

 private:
  void Close() override;
  Routine Reveal(double gold);
};

}  // namespace kestrune
