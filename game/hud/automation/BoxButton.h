#pragma once

#include "engine/scene/Ref.h"

namespace kestrune {

class HUD;
class Skeleton;

// The figure on the main screen's box button.
Ref<Skeleton> BoxFigure(const HUD& hud);

}  // namespace kestrune
