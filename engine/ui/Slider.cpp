#include "engine/ui/Slider.h"

#include <algorithm>
#include <cmath>

#include "engine/ui/Image.h"

namespace kestrune {

REGISTER(Slider);

void Slider::SetValueSilently(float newValue) {
  value = std::clamp(Whole ? std::nearbyint(newValue) : newValue, Min, std::max(Min, Max));
  const float share = Max > Min ? (value - Min) / (Max - Min) : 0;
  if (Bar) Bar->Fill = share;
  if (Knob) Knob->SetAnchor(Spot{share, 0.5f});
}

void Slider::SetValue(float newValue) {
  const float before = value;
  SetValueSilently(newValue);
  if (value != before) OnChange(value);
}

bool Slider::WantsDrag(const Touch& touch) {
  const Vec2 way = touch.position - touch.start;
  return Interactable && std::abs(way.x) >= std::abs(way.y);
}

void Slider::Follow(const Touch& touch) {
  if (!Interactable) return;
  const Rectangle area = object->GetRect()->Area();
  const float along = (object->ToWorld().Inverse() * touch.position).x - area.min.x;
  if (area.Size().x > 0) SetValue(std::lerp(Min, Max, along / area.Size().x));
}

}  // namespace kestrune
