#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// The wood-chopping run of the "Lumberyard" scene.
class Lumberyard : public Component {
  CONTENT(Lumberyard);

 public:
  // Fills the texts and starts the run, which uncovers the screen itself.
  void Initialize();
};

}  // namespace kestrune
