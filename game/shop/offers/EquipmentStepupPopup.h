#pragma once

#include <vector>

#include "game/ui/ContentWindow.h"

namespace kestrune {

// A ladder of offers that are taken in order. No screen leads here at present.
class EquipmentStepupPopup : public ContentWindow {
  CONTENT(EquipmentStepupPopup);

 public:
  FIELD(Ref<class Template>, StepUpPrefab);
  FIELD(Ref<class ScrollView>, Scroll);
  std::vector<Ref<class EquipmentStepupItem>> itemList;

  void Initialize(Ref<ContentUI> content);
  // Fills the rungs and scrolls to the current one.
  void InitItems();

 private:
  void Close() override { Dismiss(); }
};

}  // namespace kestrune
