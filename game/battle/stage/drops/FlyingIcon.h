#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

class Template;

// An icon that flies along a curve to a point of the main screen, in a second of real time. It outlives stage loads.
class FlyingIcon : public Component {
  CONTENT(FlyingIcon);

 public:
  // From the persistent pool, over that point of the battle.
  static Ref<FlyingIcon> Take(Ref<Template> kind, Vec2 worldPosition, float scale);

  // Starts the flight. While the main screen is hidden, that waits until it is back.
  void SetTarget(Ref<Object> newTarget);
  // The same, but while the main screen is hidden the icon arrives at once: a battle may run for hours behind it.
  void Send(Ref<Object> newTarget);

  void OnShow() override;

 protected:
  // Goes back to the pool.
  virtual void Arrive();

 private:
  Routine DoBezierMove();

  // Null while it does not fly.
  Ref<Object> target;
};

// Pays one equipment box.
class UIDropItemBox : public FlyingIcon {
  CONTENT(UIDropItemBox);

 private:
  void Arrive() override;
};

// Pays the gold of a section coin.
class UISectionCoin : public FlyingIcon {
  CONTENT(UISectionCoin);

 private:
  void Arrive() override;
};

class UIDropRouletteCoin : public FlyingIcon {
  CONTENT(UIDropRouletteCoin);
};

}  // namespace kestrune
