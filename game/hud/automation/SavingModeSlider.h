#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/TouchHandler.h"

namespace kestrune {

// Lets the knob of the slider on its object glide back when it is let go.
class SavingModeSlider : public Component, public TouchHandler {
  CONTENT(SavingModeSlider);

 public:
  void OnTouchUp(const Touch& touch) override;

 private:
  Routine ResetSlider();

  RoutineHandle sliderCoroutine;
};

}  // namespace kestrune
