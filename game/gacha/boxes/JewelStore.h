#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// The shop's tab of jewel boxes.
class JewelStore : public Component {
  CONTENT(JewelStore);

 public:
  void Initialize();
  // True when the result window or the view of chances is open, and so keeps the back key from closing the shop.
  bool TakeBackKey();
};

}  // namespace kestrune
