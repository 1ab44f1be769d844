#pragma once

#include "engine/scene/Event.h"
#include "game/battle/stage/drops/FlyingIcon.h"
#include "game/data/Item.h"

namespace kestrune {

class Sprite;

// The icon of something that was won, flying over the screen to a button. Who sends it takes it back in OnEarned.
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
