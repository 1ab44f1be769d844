/*
 * Turns an amount of gray into the camera's saturation: 0.25 leaves 0.75.
 */
#include "game/ui/ApplyGrayscaleEffect.h"

#include "engine/draw/Camera.h"

namespace kestrune {

REGISTER(ApplyGrayscaleEffect);

void ApplyGrayscaleEffect::Tint(float gray) {
  if (const Ref<Camera> camera = Get<Camera>()) camera->Saturation = 1 - gray;
}

}  // namespace kestrune
