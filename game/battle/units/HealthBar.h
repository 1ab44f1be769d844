#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

class Player;

// The bar over a unit: the fill drops at once, a second one behind it follows.
class HealthBar : public Component {
  CONTENT(HealthBar);

 public:
  FIELD(Ref<class WidgetGroup>, healthBarCanvas);
  FIELD(Ref<class Image>, healthBarFill);
  FIELD(Ref<class Image>, healthBarLerpImage);
  // How fast the second bar follows the fill.
  FIELD(float, lerpDelta, 2);

  void InitBar(Player& unit);
  void UpdateHealthBar(double HP);

  void OnHide() override;
  void OnLateFrame() override;

 private:
  Routine Trail();
  bool StaysShown() const;
  void SetVisible(bool visible);

  Ref<Player> player;
  RoutineHandle healthBarLerpRoutine;
};

}  // namespace kestrune
