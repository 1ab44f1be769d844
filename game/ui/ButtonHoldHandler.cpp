/*
 * Repeats a button's press while it is held. A touch starts a wait of 0.6 seconds, marked by
 * startHold; then isButtonHold keeps the loop pressing, up to 40 times a second, until Release
 * stops both.
 */
#include "game/ui/ButtonHoldHandler.h"

#include "engine/ui/Button.h"

namespace kestrune {

REGISTER(ButtonHoldHandler);

constexpr float holdTime = 0.6f, RepeatSeconds = 0.025f;

void ButtonHoldHandler::OnStart() {
  button = Get<Button>();
}

bool ButtonHoldHandler::IsButtonEnabled() const {
  return button && button->IsEnabled() && button->Interactable;
}

void ButtonHoldHandler::OnTouchDown(const Touch&) {
  // A second finger does not double the pace.
  if (!IsButtonEnabled() || startHold || isButtonHold) return;
  startHold = true;
  StartRoutine(CheckHold());
}

Routine ButtonHoldHandler::CheckHold() {
  co_await RealSeconds{holdTime};
  startHold = false;
  isButtonHold = true;
  co_await OnHoldButton();
}

Routine ButtonHoldHandler::OnHoldButton() {
  while (isButtonHold) {
    // A button disabled during the hold is skipped, but the loop goes on and presses again once it
    // is enabled.
    if (IsButtonEnabled()) button->Press();
    co_await RealSeconds{RepeatSeconds};
  }
}

void ButtonHoldHandler::Release() {
  StopAllRoutines();
  startHold = false;
  // The exchange clears the flag and tells whether repeating had begun, so a short touch does not
  // run the end action.
  if (std::exchange(isButtonHold, false) && SaveAssetButton && OnEndHoldAction) OnEndHoldAction();
}

}  // namespace kestrune
