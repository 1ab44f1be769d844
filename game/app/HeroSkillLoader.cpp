/*
 * Registers the HeroSkillLoader component with the engine and defines nothing else.
 */
#include "game/app/HeroSkillLoader.h"

namespace kestrune {

REGISTER(HeroSkillLoader);

}  // namespace kestrune
