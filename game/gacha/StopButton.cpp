#include "game/gacha/StopButton.h"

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
  for (double touchedAt = Time::RealNow(); Time::RealNow() - touchedAt < 1; co_await NextFrame{})
    if (!Touches::New().empty()) touchedAt = Time::RealNow();
  object->Hide();
}

}  // namespace kestrune
