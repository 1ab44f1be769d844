#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

struct ConsumeLegendShopData;

// A dragon, coworker or skill that is sold for event coins.
class ConsumeLegendShopItem : public Component {
  CONTENT(ConsumeLegendShopItem);

 public:
  FIELD(Ref<class Label>, Name);
  FIELD(Ref<class Label>, Price);
  FIELD(Ref<class Skeleton>, DragonAnim);
  FIELD(Ref<class Skeleton>, CoworkerAnim);
  // A skill's frame, with its icon inside.
  FIELD(Ref<class Image>, BG);
  FIELD(Ref<class Image>, Icon);
  FIELD(Ref<class Button>, BuyBtn);
  FIELD(Ref<class ShowItemInfoButton>, InfoBtn);

  void Initiailize(const ConsumeLegendShopData& row);
  void ChangeCoin(int coin);

  void OnCreate() override;

 private:
  void Buy();

  const ConsumeLegendShopData* data = nullptr;
};

}  // namespace kestrune
