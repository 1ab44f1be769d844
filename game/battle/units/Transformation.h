#pragma once

#include "engine/base/Color.h"
#include "engine/scene/Component.h"

namespace kestrune {

// Turns a hero for a while into the form of its dragon.
class Transformation : public Component {
  CONTENT(Transformation);

 public:
  // The skeleton of the other form.
  FIELD(Ref<class Skeleton>, TransformCharacter);
  // The dragon whose form the hero takes next.
  const struct TransformationDataContainer* transformationData = nullptr;
  // It is changing, there or back.
  bool IsTransforming = false;
  // What the other form swings and shoots with, and the swing that is shown at the moment.
  Ref<class Template> AttackFx, Projectile;
  Ref<Object> AttackFxRef;

  bool TransformPlayer();
  void SetSkeletonColor(Color color);
  void SetSkeletonEmission(Color color, float power);
  void DoDragonSkillDirection();
};

}  // namespace kestrune
