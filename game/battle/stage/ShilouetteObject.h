#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace kestrune {

// Scenery with a single picture that turns see-through while a unit of the player's side walks behind it.
class ShilouetteObject : public Component {
  CONTENT(ShilouetteObject);

 public:
  FIELD(bool, DontFadeTriggerExit, false);

  void OnCreate() override;
  void OnTriggerEnter(Collider& other) override;
  void OnTriggerExit(Collider& other) override;

 private:
  void FadeTo(float opacity);

  Ref<class Scenery> scenery;
  // The units behind it.
  std::vector<const Collider*> hidden;
};

}  // namespace kestrune
