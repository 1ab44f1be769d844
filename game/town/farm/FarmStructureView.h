#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// A structure as it stands on the farm.
class FarmStructureView : public Component {
  CONTENT(FarmStructureView);

 public:
  FIELD(Ref<class Button>, Button);
  FIELD(Ref<class Skeleton>, Anim);
  FIELD(Ref<class Skeleton>, HammerAnim);
  FIELD(Ref<class Label>, Level);
  FIELD(Ref<Object>, Notice);

  void Show(const class FarmStructure& structure);
};

}  // namespace kestrune
