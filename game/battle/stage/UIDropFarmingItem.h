#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"
#include "game/data/Item.h"

namespace kestrune {

class Sprite;

// The icon of something that was won, flying over the screen to a button. Who sends it takes it back in OnEarned.
class UIDropFarmingItem : public Component {
  CONTENT(UIDropFarmingItem);

 public:
  FIELD(Ref<class Image>, Icon);
  Action OnEarned;

  void SetType(Item itemType);
  void SetIcon(Ref<Sprite> sprite);
  // Starts the flight, which takes a second of real time.
  void SetTarget(Ref<Object> newTarget);
  void OnShow() override;

 private:
  Routine Fly();

  // Nothing while it does not fly.
  Ref<Object> target;
};

}  // namespace kestrune
