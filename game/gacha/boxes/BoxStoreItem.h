#pragma once

#include "engine/scene/Component.h"
#include "game/gacha/boxes/BoxKind.h"

namespace kestrune {

class BoxGacha;

// One box in the shop, with its two offers and, for the lower boxes, a rewarded advertisement.
class BoxStoreItem : public Component {
  CONTENT(BoxStoreItem);

 public:
  FIELD(Ref<class Button>, OneBtn);
  FIELD(Ref<class Button>, TenBtn);
  FIELD(Ref<class Button>, AdBtn);
  FIELD(Ref<class Label>, OneBtnPrice);
  FIELD(Ref<class Label>, TenBtnPrice);
  FIELD(Ref<class Label>, AdBtnText);
  FIELD(Ref<Object>, OneButtonDot);
  FIELD(Ref<Object>, TenButtonDot);

  void Initialize(Ref<BoxGacha> resultWindow, int box);
  // Prices, advertisements and dots.
  void UpdateBtns();

  void OnCreate() override;

 protected:
  const BoxKind& Kind() const;
  virtual void ShowPrices() = 0;

  int idx = 0;

 private:
  void Buy(BoxButton button);
  void OfferAd();
  void OpenForAd();

  Ref<BoxGacha> window;
};

}  // namespace kestrune
