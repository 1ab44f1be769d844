#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// The shop's tab of rune boxes.
class RuneStore : public Component {
  CONTENT(RuneStore);

 public:
  void Initialize();
  // True when the result window or the view of chances is open, and so keeps the back key from closing the shop.
  bool TakeBackKey();
};

}  // namespace kestrune
