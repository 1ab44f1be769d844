#include "engine/scene/World.h"

namespace kestrune {

void AddSystems(World&) {}

}  // namespace kestrune
