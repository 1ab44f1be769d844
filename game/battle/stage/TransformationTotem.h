#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "engine/tween/Tween.h"

namespace kestrune {

// Lights the dragon's skill button when the hero comes near, and then rests for ten seconds.
class TransformationTotem : public Component {
  CONTENT(TransformationTotem);

 public:
  FIELD(Ref<class Skeleton>, Anim);
  // The selector above it: empty slots, and the coins that fill them.
  FIELD(Ref<Object>, TransformSelectorUI);
  FIELD(std::vector<Ref<Object>>, CoinBG);
  FIELD(std::vector<Ref<Object>>, Coin);
  FIELD(Ref<Object>, CoolDownGauge);
  FIELD(Ref<class Image>, CoolDownFill);
  // Whether a marker at the screen's edge points to it.
  FIELD(bool, Indicate, true);

  Ref<class StageSection> Section;
  bool IsUsed = false;

  // It is on the screen, and was first seen at least six seconds ago.
  bool IsVisible() const { return visible && firstSeen && Time::Now() >= *firstSeen + 6; }

  void DoTrigger(Collider& other);
  void ActivateSelector();
  void DeactivateSelector();

  void OnFrame() override;

 private:
  void AddCoin();
  void FinishUse();
  void Rest();
  void LightUp();
  void UpdateVisibility();
  void UpdateIndicator(const class Player& hero);
  void ReleaseIndicator();

  bool visible = false, isAdding = false;
  std::optional<double> firstSeen;
  float coolDown = 0;
  Tween animationSec;
  Ref<class TotemIndicator> indicator;
};

}  // namespace kestrune
