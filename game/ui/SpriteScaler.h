#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// Scales its object so that a sprite spans the width of what the camera sees.
class SpriteScaler : public Component {
  CONTENT(SpriteScaler);

 public:
  // The one on the same object, unless it is set.
  OPTIONAL_FIELD(Ref<class SpriteRenderer>, spriteRenderer);

  void AdjustSpriteScale();

  void OnStart() override { AdjustSpriteScale(); }
  void OnFrame() override { AdjustSpriteScale(); }
};

}  // namespace kestrune
