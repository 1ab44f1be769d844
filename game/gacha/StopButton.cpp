#include "game/gacha/StopButton.h"

#include <algorithm>

#include "engine/ui/Button.h"
#include "engine/ui/Touches.h"

namespace kestrune {

REGISTER(StopButton);

void StopButton::OnCreate() {
  Get<Button>()->OnClick.Add(this, [this] { StartRoutine(GoSoon()); });
}

void StopButton::OnShow() {
  Get<Button>()->Interactable = true;
}

Routine StopButton::GoSoon() {
  Get<Button>()->Interactable = false;
  const double end = Time::RealNow() + 3;
  for (double touchedAt = Time::RealNow(); Time::RealNow() < std::min(touchedAt + 1.5, end); co_await NextFrame{})
    if (!Touches::New().empty()) touchedAt = Time::RealNow();
  object->Hide();
  OnGone();
}

}  // namespace kestrune
