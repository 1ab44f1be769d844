#pragma once

#include <vector>

#include "engine/scene/Ref.h"
#include "engine/scene/Routine.h"

namespace kestrune {

class Object;
class Skeleton;

// Swings the hammer; at its blow the targets shake. Ends when they are calm again.
Routine StrikeWithHammer(Ref<Skeleton> hammer, std::vector<Ref<Object>> targets);

}  // namespace kestrune
