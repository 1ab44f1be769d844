#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// Keeps the whole layout in sight, whatever shape the screen takes.
class DynamicCanvasMatch : public Component {
  CONTENT(DynamicCanvasMatch);

 public:
  // The canvas on the same object, unless it is set.
  OPTIONAL_FIELD(Ref<class Canvas>, scaler);

  void Apply();

  void OnStart() override;
};

}  // namespace kestrune
