#pragma once

#include "engine/scene/Enum.h"

namespace kestrune {

// How a value hurries on its way from 0 to 1. In starts slowly, Out ends slowly, InOut does both.
ENUM(Ease, Linear, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic, InQuart,
     OutQuart, InOutQuart, InQuint, OutQuint, InOutQuint, InExpo, OutExpo, InOutExpo, InCirc, OutCirc, InOutCirc,
     InBack, OutBack, InOutBack, InElastic, OutElastic, InOutElastic, InBounce, OutBounce, InOutBounce);

// The place on the way at time t, both from 0 to 1; Back and Elastic pass beyond them meanwhile.
float Eased(Ease ease, float t);

}  // namespace kestrune
