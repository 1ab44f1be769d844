#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "game/data/Item.h"

namespace kestrune {

class UserData;

// A shop tab of three boxes, below the free gift of the day.
class BoxStore : public Component {
  CONTENT(BoxStore);

 public:
  FIELD(Ref<class ScrollView>, Scroll);
  FIELD(Ref<Object>, ProbabilityPopup);
  // By box.
  FIELD(std::vector<Ref<class BoxStoreItem>>, GachaItems);
  FIELD(Ref<class BoxGacha>, ResultWindow);
  FIELD(Ref<class Button>, ProbabilityButton1);
  FIELD(Ref<class Button>, ProbabilityButton2);
  FIELD(Ref<class Button>, ProbabilityExit);
  FIELD(Ref<class StoreDailyFreeItem>, FreeItem);

  // True when the result window or the probability panel is open, and so keeps the back key from closing the shop.
  bool TakeBackKey();
  void RefreshAfterReset();

  void OnCreate() override;
  void OnHide() override;

 protected:
  // `claimed` counts today's claims of the gift.
  void Open(Item gift, int giftCount, int UserData::* claimed);
  void UpdateItems(int = 0);
  virtual void CheckStoreDot() = 0;
  // Puts the guide hand on the first offer of the lowest box, which is the last in the list.
  void GuideToFirstBox();
};

}  // namespace kestrune
