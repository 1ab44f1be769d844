#include "game/social/channels/CharacterSlot.h"

#include "engine/ui/Image.h"

namespace kestrune {

REGISTER(CharacterSlot);
REGISTER(ServerListIItem);

}  // namespace kestrune
