#pragma once

#include "engine/ui/Button.h"

namespace kestrune {

class ToggleGroup;

// A button that is on or off. It shows "On" or "Off" below its object, where there are such, accordingly.
class Toggle : public Button {
  CONTENT(Toggle);

 public:
  bool IsOn() const { return isOn; }
  // Raises OnChange like a tap, when the value is another.
  void SetOn(bool on);
  void SetOnSilently(bool on);
  Event<bool> OnChange;

 private:
  FIELD_AS(IsOn, bool, isOn);

 public:
  OPTIONAL_FIELD(Ref<Object>, On);
  OPTIONAL_FIELD(Ref<Object>, Off);

  void Press() override;
  void OnCreate() override;
};

// Of the toggles below its object only one is on.
class ToggleGroup : public Component {
  CONTENT(ToggleGroup);

 public:
  // A tap on the one that is on switches it off.
  FIELD(bool, AllowsNone, false);
};

}  // namespace kestrune
