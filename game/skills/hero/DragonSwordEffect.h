#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// Draws the shine of a dragon sword over a hero who stands idle, in step with the hero's own animation.
class DragonSwordEffect : public Component {
  CONTENT(DragonSwordEffect);

 public:
  FIELD(Ref<class Skeleton>, CharacterAnim);
  FIELD(Ref<class Skeleton>, SwordAnim);

  // Loads the overlay of a sword. Null removes it, for a hero who holds another weapon now.
  void SetAnimation(Ref<class SkeletonData> data);
  // Hero and overlay begin "idle" in the same frame.
  void SyncAnimations();
  void SyncCharacterAnimWithSwordAnim();

  void OnLateFrame() override { SyncCharacterAnimWithSwordAnim(); }

 private:
  void HideOverlay();

  bool initialized = false;
};

}  // namespace kestrune
