#pragma once

#include "engine/draw/DrawScope.h"

namespace kestrune {

// Lets its object grow in a little each time it is shown. Only the picture moves: places and touches are those of the
// object at rest.
class PopIn : public DrawScope {
  CONTENT(PopIn);

 public:
  FIELD(float, From, 0.86f);
  FIELD(float, Seconds, 0.22f);
  FIELD(float, Delay, 0);

  void OnShow() override { since = Time::RealNow(); }
  void Apply(DrawState& state) const override;

 private:
  double since = 0;
};

}  // namespace kestrune
