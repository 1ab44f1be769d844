#include "engine/ui/Toggle.h"

namespace kestrune {

REGISTER(Toggle);
REGISTER(ToggleGroup);

void Toggle::OnCreate() {
  SetOnSilently(isOn);
}

void Toggle::SetOnSilently(bool on) {
  isOn = on;
  if (On) On->SetShown(on);
  if (Off) Off->SetShown(!on);
}

void Toggle::SetOn(bool on) {
  if (isOn == on) return;
  SetOnSilently(on);
  if (const Ref<ToggleGroup> group = object->GetInParents<ToggleGroup>(); on && group)
    group->object->ForEachInChildren<Toggle>([this](Toggle& other) {
      if (&other != this) other.SetOn(false);
    });
  OnChange(on);
}

void Toggle::Press() {
  const Ref<ToggleGroup> group = object->GetInParents<ToggleGroup>();
  if (!isOn || !group || group->AllowsNone) SetOn(!isOn);
  Button::Press();
}

}  // namespace kestrune
