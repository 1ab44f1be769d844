#pragma once

#include "engine/scene/Component.h"
#include "engine/skeleton/PlayedAnimation.h"

namespace kestrune {

struct GridItem;

// One of the two material slots of the altar.
class SwordRuneFusionSlot : public Component {
  CONTENT(SwordRuneFusionSlot);

 public:
  // The part that shakes when a rune falls in, and at the hammer's blow.
  FIELD(Ref<Object>, Body);
  FIELD(Ref<Object>, Empty);
  FIELD(Ref<class Image>, RuneBG);
  FIELD(Ref<class Image>, RuneImage);
  FIELD(Ref<class Skeleton>, DecomposeEffect);
  FIELD(Ref<class Skeleton>, EquipEffect);

  void ClearSlot();
  void SetRune(const GridItem& rune);
  void ActivateEquipEffect();
  PlayedAnimation ActivateDecomposeEffect();
};

}  // namespace kestrune
