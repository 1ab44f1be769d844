#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// One trained stat of the hero.
class TrainingItems : public Component {
  CONTENT(TrainingItems);

 public:
  OPTIONAL_FIELD(Ref<class Button>, LevelUpBtn);

  void Initialize();
};

}  // namespace kestrune
