#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// One coin or ruby of a burst, on its way to the top bar.
class UICoinEffect : public Component {
  CONTENT(UICoinEffect);

 public:
  FIELD(Ref<Object>, Particle);

  void SetTarget(Ref<Object> target);
  // After SetTarget, for the last icon of a burst: its arrival shows the gain.
  void SetLastGold(double gain);
  void SetLastRuby(double gain);

 private:
  enum class Gain { None, Gold, Ruby };
  Routine FlightRoutine(Vec3 endPos);

  Gain shows = Gain::None;
  double amount = 0;
};

}  // namespace kestrune
