#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// Spins an effect. Effects lie flat in the picture, so their own up axis points at the player.
class ParticleRotator : public Component {
  CONTENT(ParticleRotator);

 public:
  // Degrees in a second of game time.
  FIELD(float, rotationSpeed, 30);

  void OnFrame() override;
};

}  // namespace kestrune
