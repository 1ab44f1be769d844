#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// Takes the colour out of what the camera on its object shows.
class ApplyGrayscaleEffect : public Component {
  CONTENT(ApplyGrayscaleEffect);

 public:
  // From 0, natural, to 1.
  FIELD(float, Gray, 1);

  void OnLateFrame() override { Tint(Gray); }
  void OnEnabledChanged() override { Tint(0); }

 private:
  void Tint(float gray);
};

}  // namespace kestrune
