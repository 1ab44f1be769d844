#include "game/growth/hero/CustomizeCharacter.h"

#include "engine/skeleton/Skeleton.h"
#include "game/growth/hero/Dresser.h"

namespace kestrune {

REGISTER(CustomizeCharacter);

void CustomizeCharacter::SetCustomAttachment(const std::vector<CustomSetting>& customSets) {
  Dress(CharacterAnim, customSets);
}

}  // namespace kestrune
