#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// Ends an effect by itself: after its seconds or, without any, when its particles are gone and its figures have played
// through. The object is hidden, which brings it back to its pool, or destroyed.
class AutoEnd : public Component {
  CONTENT(AutoEnd);

 public:
  FIELD(float, Seconds, 0);
  FIELD(bool, RealTime, false);
  FIELD(bool, Destroy, false);

  void OnShow() override;

 private:
  Routine EndWhenOver();
  bool IsOver() const;
};

}  // namespace kestrune
