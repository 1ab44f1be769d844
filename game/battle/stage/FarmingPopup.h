#pragma once

#include <vector>

#include "game/ui/ContentWindow.h"

namespace kestrune {

// What the hero has picked up in battle, to be collected.
class FarmingPopup : public ContentWindow {
  CONTENT(FarmingPopup);

 public:
  FIELD(Ref<class Template>, ItemPrefab);
  // The dot on the button while there is something to claim, and the note while there is not.
  FIELD(Ref<Object>, Notice);
  FIELD(Ref<Object>, Empty);
  FIELD(Ref<Object>, Content);
  FIELD(Ref<class Button>, GetButton);
  std::vector<Ref<class FarmingItem>> items;

  void Initialize();

 private:
  void InitDroppedItems();
  void GetDroppedItemReward();
  void BindButtons() override;
  void Close() override;
};

}  // namespace kestrune
