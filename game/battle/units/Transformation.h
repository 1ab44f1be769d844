#pragma once

#include "engine/base/Color.h"
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

namespace kestrune {

class Player;
class Template;
struct TransformationDataContainer;

// Turns a hero for a while into the form of its dragon. The stats of that form follow from the unit's IsTransform.
class Transformation : public Component {
  CONTENT(Transformation);

 public:
  // Covers the ground during the change.
  FIELD(Ref<class SpriteRenderer>, TransformField);
  // The skeleton of the other form.
  FIELD(Ref<class Skeleton>, TransformCharacter);
  // Comes when the change is complete, and ends by itself.
  FIELD(Ref<Template>, Effect);

  Event<> OnTransform, OnDeform;
  // It is changing, there or back.
  bool IsTransforming = false;
  // What the other form swings and shoots with.
  Ref<Template> AttackFx, Projectile;
  // The dragon whose form the hero takes next; null for the player's current one.
  const TransformationDataContainer* transformationData = nullptr;

  // False for a hero that is dead, transformed or changing.
  bool TransformPlayer();
  bool HasProjectile() const { return bool(Projectile); }
  void UpdateTransformationData(const TransformationDataContainer* data) { transformationData = data; }
  void SetSkeletonColor(Color color);
  void SetSkeletonEmission(Color color, float power);
  // The flash with which the dragon's skill begins.
  void DoDragonSkillDirection();

 private:
  Routine Change(Ref<Player> hero);
  Routine Revert(Ref<Player> hero);
  Routine DragonSkillDirection();
  // From white to black.
  Routine Flash();
  void SwitchForm(Player& hero, bool transformed);
  void ShowEffect();
};

}  // namespace kestrune
