#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// Lies across the entrance of a section: the stage advances when the hero walks in.
class SectionTrigger : public Component {
  CONTENT(SectionTrigger);

 public:
  // Seconds from the entry until the enemies that have no target go for the hero.
  FIELD(float, HeroAttackTime, 8);

  bool triggered = false;
  Ref<Object> TutorialAreaFx;

  void OnTriggerEnter(Collider& other) override;
};

}  // namespace kestrune
