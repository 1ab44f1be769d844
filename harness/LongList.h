#pragma once

#include "engine/ui/ListView.h"

namespace kestrune {

// A window with a ranking of any length, to look at a ListView and to measure it.
class LongList : public ListView {
  CONTENT(LongList);

 public:
  static Ref<LongList> Make(Object* screen, int rows);
  void UpdateElement(ListViewItem& item) override;
};

}  // namespace kestrune
