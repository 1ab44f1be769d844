#include "game/guild/GuildMemberAnimation.h"

#include "engine/skeleton/Skeleton.h"
#include "game/growth/hero/Dresser.h"

namespace kestrune {

REGISTER(GuildMemberAnimation);

void GuildMemberAnimation::SetCustomAttachment(const std::vector<CustomSetting>& sets) {
  if (sets.empty()) return;
  Dresser dresser(HeroAnim, Dresser::Sheath::With);
  dresser.Put(sets);
  dresser.Show();
}

}  // namespace kestrune
