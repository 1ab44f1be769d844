#include "game/hud/automation/SavingModeSlider.h"

#include <algorithm>

#include "engine/ui/Slider.h"

namespace kestrune {

REGISTER(SavingModeSlider);

void SavingModeSlider::OnTouchUp(const Touch&) {
  StopRoutine(sliderCoroutine);
  sliderCoroutine = StartRoutine(ResetSlider());
}

Routine SavingModeSlider::ResetSlider() {
  constexpr float ReturnSeconds = 0.3f;
  const Ref<Slider> slider = Get<Slider>();
  const float from = slider->Value();
  for (float elapsed = 0; elapsed < ReturnSeconds;) {
    elapsed += Time::RealDelta();
    slider->SetValue(from * (1 - std::min(1.0f, elapsed / ReturnSeconds)));
    co_await NextFrame{};
  }
}

}  // namespace kestrune
