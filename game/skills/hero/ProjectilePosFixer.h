#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// Holds a projectile on a ring around a moving target until it is released.
class ProjectilePosFixer : public Component {
  CONTENT(ProjectilePosFixer);

 public:
  static constexpr float StartRange = 4.5f;

  // The radius that the ring eases to.
  FIELD(float, targetRange, StartRange);

  // At angle * fixIdx + 11.5 * fixIdx2 degrees.
  void FixPosition(Ref<Object> fixTarget, int fixIdx, int fixIdx2, float angle);
  void SetRange(float range) { targetRange = range; }
  void ReleaseFix() { fixTarget = nullptr; }

  void OnHide() override { ReleaseFix(); }
  void OnFrame() override;

 private:
  Ref<Object> fixTarget;
  float degrees = 0, range = StartRange;
};

}  // namespace kestrune
