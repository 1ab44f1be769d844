#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/TouchHandler.h"

namespace kestrune {

// Presses the button on its object again and again while a finger stays on it.
class ButtonHoldHandler : public Component, public TouchHandler {
  CONTENT(ButtonHoldHandler);

 public:
  // When set, OnEndHoldAction runs at the end of each hold that has repeated the press.
  FIELD(bool, SaveAssetButton, false);
  std::function<void()> OnEndHoldAction;

  bool IsHoldButton() const { return isButtonHold; }

  // Ends the hold, as if the finger had been lifted.
  void Release();
  void OnStart() override;
  void OnHide() override { Release(); }
  void OnTouchDown(const Touch&) override;
  void OnTouchUp(const Touch&) override { Release(); }
  void OnTouchLeave(const Touch&) override { Release(); }

 private:
  bool IsButtonEnabled() const;
  Routine CheckHold();
  Routine OnHoldButton();

  Ref<class Button> button;
  bool startHold = false, isButtonHold = false;
};

}  // namespace kestrune
