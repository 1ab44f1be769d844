#include "game/app/loaders/CharacterPrefabLoader.h"

namespace kestrune {

REGISTER(CharacterPrefabLoader);

}  // namespace kestrune
