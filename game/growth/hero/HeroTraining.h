#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// The training panel of the hero.
class HeroTraining : public Component {
  CONTENT(HeroTraining);

 public:
  OPTIONAL_FIELD(std::vector<Ref<class TrainingItems>>, Items);

  void Initialize();
};

}  // namespace kestrune
