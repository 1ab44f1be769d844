#include "game/app/loaders/HeroSkillLoader.h"

namespace kestrune {

REGISTER(HeroSkillLoader);

}  // namespace kestrune
