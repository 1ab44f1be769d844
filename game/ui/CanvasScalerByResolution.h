#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// Lets the canvas on its object keep its height on screens that are almost square, such as tablets.
class CanvasScalerByResolution : public Component {
  CONTENT(CanvasScalerByResolution);

 public:
  FIELD(bool, StartManually, false);

  void SetCanvasScale();

  void OnStart() override;
};

}  // namespace kestrune
