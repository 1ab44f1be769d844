#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// The window that holds the screens of the town's buildings. The screens take the back key, not this window.
class TownPopup : public Component {
  CONTENT(TownPopup);

 public:
  FIELD(Ref<class TownContent>, TownContent);
};

}  // namespace kestrune
