#include "game/ui/ParticleRotator.h"

#include <cmath>

namespace kestrune {

REGISTER(ParticleRotator);

void ParticleRotator::OnFrame() {
  object->SetLocalTurn(std::fmod(object->LocalTurn() + rotationSpeed * Time::Delta(), 360.0f));
}

}  // namespace kestrune
