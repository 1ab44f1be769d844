#pragma once

#include <string_view>

#include "engine/scene/Ref.h"
#include "engine/skeleton/PlayedAnimation.h"

namespace kestrune {

class Skeleton;

// How windows and the main screen play their figures and effects.

// Shows the figure and plays the animation from the rest pose.
PlayedAnimation Restart(Skeleton& figure, std::string_view animation);
// The same, and hides it at the end.
PlayedAnimation PlayOnce(Ref<Skeleton> effect, std::string_view animation);
// "on", and then "idle" in a loop.
void PlayEntrance(Skeleton& figure);
// A loop that already runs is not started again.
void KeepLooping(Skeleton& figure, std::string_view animation);
// The dragon's figure in "idle"; hidden for -1.
void ShowDragonFigure(Skeleton& figure, int dragonIdx);

}  // namespace kestrune
