#pragma once

#include "engine/scene/Event.h"
#include "engine/ui/Rect.h"
#include "engine/ui/TouchHandler.h"

namespace kestrune {

class Image;

// A value that follows the finger along its rectangle.
class Slider : public Component, public TouchHandler, public DragHandler {
  CONTENT(Slider);

 public:
  float Value() const { return value; }
  // Raises OnChange like a finger, when the value is another.
  void SetValue(float newValue);
  void SetValueSilently(float newValue);
  Event<float> OnChange;

 private:
  FIELD_AS(Value, float, value);

 public:
  FIELD(float, Min, 0);
  FIELD(float, Max, 1);
  // Only whole numbers.
  FIELD(bool, Whole, false);
  FIELD(bool, Interactable, true);
  // Both show the value: the bar by its filled share, the knob by its place.
  OPTIONAL_FIELD(Ref<class Image>, Bar);
  OPTIONAL_FIELD(Ref<Rect>, Knob);

  void OnCreate() override { SetValueSilently(value); }
  void OnTouchDown(const Touch& touch) override { Follow(touch); }
  bool WantsDrag(const Touch& touch) override;
  void OnDragStart(const Touch& touch) override { Follow(touch); }
  void OnDrag(const Touch& touch) override { Follow(touch); }

 private:
  void Follow(const Touch& touch);
};

}  // namespace kestrune
