#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// Keeps what floats over a boss, its bar and its words, out from under the buttons, and as large for
// a giant as for a thief.
class BossSigns : public Component {
  CONTENT(BossSigns);

 public:
  void OnLateFrame() override;
};

}  // namespace kestrune
