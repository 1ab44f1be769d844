#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// The icon of a card skill that pops up over its caster in the arena.
class UsingSkillObject : public Component {
  CONTENT(UsingSkillObject);

 public:
  FIELD(Ref<class WidgetGroup>, CanvasGroup);
  FIELD(Ref<class Image>, SkillIcon);

  void Activate(Ref<class Sprite> sprite);
};

}  // namespace kestrune
