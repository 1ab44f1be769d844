#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// The window that holds the screens of the town's buildings. They, not it, take the back key.
class TownPopup : public Component {
  CONTENT(TownPopup);

 public:
  FIELD(Ref<class TownContent>, TownContent);
};

}  // namespace kestrune
