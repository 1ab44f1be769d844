#pragma once

#include <string_view>
#include <vector>

#include "engine/scene/Component.h"

namespace kestrune {

struct BoxOptions;

// A row of a list of box options.
class OptionDropdownItem : public Component {
  CONTENT(OptionDropdownItem);

 public:
  FIELD(Ref<class Toggle>, Toggle);
  FIELD(Ref<Object>, Locked);
  FIELD(Ref<Object>, Unlocked);
  FIELD(Ref<class Label>, UnlockLevel);
  FIELD(Ref<class Label>, ItemLabel);
  FIELD(Ref<class Label>, Probability);
  FIELD(Ref<Object>, Dot);

  void SetOption(int unlockLevel);
  void SetProbability(std::string_view str);
  void ActivateDot() { Dot->Show(); }
};

// Sits on the list of a drop-down and, each time that opens, locks the rows that the box level has not reached.
class OptionDropdownController : public Component {
  CONTENT(OptionDropdownController);

 public:
  std::vector<int> UnlockLevels{1, 2, 5, 7, 9, 10, 11, 12, 13, 14, 15, 16};

  void OnCreate() override;

 protected:
  std::vector<Ref<OptionDropdownItem>> Rows() const;
  // Takes the rows' unlock levels from the table, and puts dots on the new rows.
  void Decorate(const BoxOptions& options);
};

class CountDropdownController : public OptionDropdownController {
  CONTENT(CountDropdownController);

 public:
  void OnCreate() override;
};

// Also shows the chance of each grade.
class GradeDropdownController : public OptionDropdownController {
  CONTENT(GradeDropdownController);

 public:
  void OnCreate() override;
};

}  // namespace kestrune
