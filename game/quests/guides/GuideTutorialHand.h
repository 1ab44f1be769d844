#pragma once

#include <string_view>

#include "engine/scene/Component.h"
#include "engine/ui/TouchHandler.h"

namespace kestrune {

// The hand of a guided step. Its object covers the screen and hands every touch to the guide, so that a button is never
// pressed both by the guide and by the finger.
class GuideTutorialHand : public Component, public TouchHandler {
  CONTENT(GuideTutorialHand);

 public:
  // What is moved to the target.
  FIELD(Ref<Object>, Pointer);
  FIELD(Ref<class Skeleton>, skeletonAnim);

  void SetAnim(std::string_view anim);
  // At the right and the lower edge of the screen the hand turns inwards.
  void PointAt(Vec2 position);
  void OnTouchDown(const Touch& touch) override;
  void OnTap(const Touch& touch) override;
  // Takes hasty taps, too, because the step waits for a tap.
  bool IsHarmless() const override { return true; }

 private:
  double touchedAt = 0;
};

}  // namespace kestrune
