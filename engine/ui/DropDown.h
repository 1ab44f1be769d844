#pragma once

#include <string>
#include <vector>

#include "engine/scene/Template.h"
#include "engine/ui/Button.h"

namespace kestrune {

class Label;

// A button that opens a list of options to choose from. List and rows are made anew at each opening; components on them
// find all rows there when they are created.
class DropDown : public Button {
  CONTENT(DropDown);

 public:
  FIELD(std::vector<std::string>, Options);
  // Shows the chosen option.
  FIELD(Ref<Label>, Text);
  // The rows go into its object "Content", if it has one.
  FIELD(Ref<Template>, ListTemplate);
  // Has a Toggle, which is on for the chosen option, and a Label.
  FIELD(Ref<Template>, RowTemplate);

  int Value() const { return value; }
  // Raises OnChange when the value is another.
  void SetValue(int newValue);
  void SetValueSilently(int newValue);
  // Shows the present option again, after the options have changed.
  void RefreshShownValue();
  Event<int> OnChange;

  bool IsOpen() const { return bool(screen); }
  void Open();
  void Close();

  void Press() override { Open(); }
  void OnCreate() override { RefreshShownValue(); }
  void OnHide() override;

 private:
  FIELD_AS(Value, int, value);
  // Covers everything while the list is open: a tap beside the list closes it.
  Ref<Object> screen;
};

}  // namespace kestrune
