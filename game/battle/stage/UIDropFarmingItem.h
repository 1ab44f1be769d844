#pragma once

#include "engine/scene/Event.h"
#include "game/battle/stage/drops/FlyingIcon.h"
#include "game/data/Item.h"

namespace kestrune {

class Sprite;

// The icon of something won, flying over the screen to a button. The sender's OnEarned has to return it to the pool.
class UIDropFarmingItem : public FlyingIcon {
  CONTENT(UIDropFarmingItem);

 public:
  FIELD(Ref<class Image>, Icon);
  Action OnEarned;

  void SetType(Item itemType);
  void SetIcon(Ref<Sprite> sprite);

 private:
  void Arrive() override { OnEarned.Run(); }
};

}  // namespace kestrune
