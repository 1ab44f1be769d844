/*
 * Registers the CharacterPrefabLoader component with the engine and defines nothing else.
 */
#include "game/app/CharacterPrefabLoader.h"

namespace kestrune {

REGISTER(CharacterPrefabLoader);

}  // namespace kestrune
