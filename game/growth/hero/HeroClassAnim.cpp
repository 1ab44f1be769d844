#include "game/growth/hero/HeroClassAnim.h"

#include "engine/skeleton/Skeleton.h"
#include "game/growth/hero/Dresser.h"
#include "game/growth/hero/HeroClasses.h"

namespace kestrune {

REGISTER(HeroClassAnim);

void HeroClassAnim::ChangeHeroClassCostume(int heroClass) {
  Dress(CharacterAnim, ClassOutfit(HeroClass(heroClass)));
  CharacterAnim->Set("idle", true);
}

}  // namespace kestrune
