#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/TouchHandler.h"

namespace kestrune {

// Presses the button on its object again and again while a finger stays on it.
class ButtonHoldHandler : public Component, public TouchHandler {
  CONTENT(ButtonHoldHandler);

 public:
  // With it, OnEndHoldAction runs at the end of each hold that came to repeat.
  FIELD(bool, SaveAssetButton, false);
  std::function<void()> OnEndHoldAction;

  bool IsHoldButton() const { return isButtonHold; }

  void OnStart() override;
  void OnHide() override { Release(); }
  void OnTouchDown(const Touch&) override;
  void OnTouchUp(const Touch&) override { Release(); }
  void OnTouchLeave(const Touch&) override { Release(); }

 private:
  bool IsButtonEnabled() const;
  Routine CheckHold();
  Routine OnHoldButton();
  void Release();

  Ref<class Button> button;
  bool startHold = false, isButtonHold = false;
};

}  // namespace kestrune
