#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// The way out of a map, back to the battle.
class VillagePortal : public Component {
  CONTENT(VillagePortal);

 public:
  void OnTriggerEnter(Collider&) override;
};

}  // namespace kestrune
