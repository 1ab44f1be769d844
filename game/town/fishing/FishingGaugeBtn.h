#pragma once

#include "engine/scene/Component.h"
#include "engine/tween/Tween.h"
#include "engine/ui/TouchHandler.h"

namespace kestrune {

class FishingContent;

// Held to aim, and let go to cast.
class FishingGaugeBtn : public Component, public TouchHandler {
  CONTENT(FishingGaugeBtn);

 public:
  FIELD(Ref<class Skeleton>, ButtonFx);

  void Initiazlize(Ref<FishingContent> newContent);

  void OnTouchDown(const Touch& touch) override;
  void OnTouchUp(const Touch& touch) override;
  void OnFrame() override;

 private:
  void TweenBtn();
  void StopTweenBtn();

  Ref<FishingContent> content;
  Tween btnTween;
  bool isPressing = false;
  // Steps of the gauge that are due.
  float steps = 0;
};

}  // namespace kestrune
