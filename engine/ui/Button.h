#pragma once

#include <vector>

#include "engine/draw/DrawScope.h"
#include "engine/scene/Event.h"
#include "engine/scene/MethodCall.h"
#include "engine/ui/TouchHandler.h"

namespace kestrune {

class Image;

// Calls its listeners when it is tapped. It gives way under the finger, with all that lies on it.
class Button : public DrawScope, public TouchHandler {
  CONTENT(Button);

 public:
  // What content wires to it; the calls come before those of the listeners.
  FIELD(std::vector<MethodCall>, Click);
  FIELD(bool, Interactable, true);
  // Gives way under the finger; off for large areas that should lie still.
  FIELD(bool, Springs, true);
  // For a way out, and whatever else costs nothing.
  FIELD(bool, Harmless);
  // Otherwise the second half of a double tap is left out.
  FIELD(bool, TakesDoubleTaps, true);
  // Looks faded while it is not interactable.
  FIELD(bool, Fades, true);

  Event<> OnClick;

  // The same as a tap, also while it is hidden or not interactable.
  virtual void Press();
  METHOD(Press);
  // For checks that watch every press: this is called in place of the press, and makes it by calling `press`.
  static inline void (*AroundPress)(const std::function<void()>& press) = nullptr;

  Button();

  // The picture on the same object.
  Ref<class Image> Image() const;

  void OnTouchDown(const Touch& touch) override;
  void OnTouchUp(const Touch& touch) override;
  void OnTouchLeave(const Touch& touch) override;
  void OnTap(const Touch& touch) override;
  bool IsHarmless() const override { return Harmless; }
  // In real seconds.
  double ShownSince() const { return shownSince; }
  void OnShow() override;
  void OnHide() override;
  void Apply(DrawState& state) const override;

 private:
  float PressedShare() const;
  void SetHeld(bool nowHeld);

  double shownSince = 0, hiddenAt = -1, tappedAt = -1;
  bool held = false;
  double heldSince = -1;
  float heldFrom = 0;
};

}  // namespace kestrune
