#include "game/skills/kit/Gates.h"

#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/StageSection.h"

namespace kestrune {

Vec3 InsideGates(Vec3 place) {
  const StageManager* stage = StageManager::Instance();
  const Ref<StageSection> section = stage ? stage->CurrentSection() : nullptr;
  return section ? section->BetweenGates(place) : place;
}

}  // namespace kestrune
