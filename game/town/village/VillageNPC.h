#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "engine/tween/Tween.h"
#include "game/town/village/NPC.h"

namespace kestrune {

// A building. A tap on it presses its button. While the avatar stands at its door a ring fills with coins; the full
// ring presses the building's button.
class VillageNPC : public Component {
  CONTENT(VillageNPC);

 public:
  FIELD(enum NPC, NPC);
  FIELD(std::vector<Ref<Object>>, CoinBG);
  FIELD(std::vector<Ref<Object>>, Coin);
  FIELD(Ref<Object>, TransformSelectorUI);
  FIELD(Ref<class Button>, MapButton);
  FIELD(Ref<Object>, Locked);
  FIELD(Ref<class SpriteRenderer>, Look);

  void CheckLocked();
  bool IsLocked() const { return isLocked; }

  void OnStart() override;
  void OnTriggerEnter(Collider&) override;
  void OnTriggerExit(Collider&) override;

 private:
  void ActivateSelector();
  void AddCoin();
  void DeactivateSelector();
  // A tap on the house counts as one on its sign.
  void OnTap(Vec2 screen);
  void ActivatePopup();

  Tween animationSec;
  bool isAdding = false, isLocked = true;
};

}  // namespace kestrune
