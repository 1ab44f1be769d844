#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// A figure that shows what a class looks like.
class HeroClassAnim : public Component {
  CONTENT(HeroClassAnim);

 public:
  FIELD(Ref<class Skeleton>, CharacterAnim);

  void ChangeHeroClassCostume(int heroClass);
};

}  // namespace kestrune
