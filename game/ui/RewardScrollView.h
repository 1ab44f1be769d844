#pragma once

#include "engine/ui/ListView.h"

namespace kestrune {

// A list whose items need no filling.
class RewardScrollView : public ListView {
  CONTENT(RewardScrollView);

 public:
  void UpdateElement(ListViewItem&) override {}
};

}  // namespace kestrune
