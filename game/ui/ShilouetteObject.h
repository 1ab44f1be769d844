#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// Scenery that turns see-through while a unit of the player's side walks behind it.
class ShilouetteObject : public Component {
  CONTENT(ShilouetteObject);

 public:
  FIELD(bool, DontFadeTriggerExit, false);

  void OnCreate() override;
  void OnTriggerEnter(Collider& other) override;
  void OnTriggerExit(Collider& other) override;

 private:
  void FadeFor(const Collider& other, float alpha);

  Ref<class SpriteRenderer> spr;
};

}  // namespace kestrune
