#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "game/data/HeroClass.h"

namespace kestrune {

// A class in the tree.
class ClassTreeItem : public Component {
  CONTENT(ClassTreeItem);

 public:
  FIELD(enum HeroClass, HeroClass);
  // One for each next class, in the table's order; each is drawn from bars and heads.
  OPTIONAL_FIELD(std::vector<Ref<Object>>, Arrows);
  FIELD(Ref<class Skeleton>, CurrentClassFx);
  FIELD(Ref<class Skeleton>, CharacterAnim);
  FIELD(Ref<class Label>, ClassName);

  // Shows the class's name and costume.
  void Initialize();
  void ActivateArrow(int idx);
  void ResetArrows();
  void ActivateCurrClassFx(bool shouldActivate);
  void ChangeHeroClassCostume();
};

}  // namespace kestrune
