#include "game/guild/GuildMap.h"

#include "game/app/Pending.h"

namespace kestrune {

REGISTER(GuildMap);

void GuildMap::Initialize() {
  PENDING();
}
void GuildMap::InitGuildMembers(const GuildData*) {
  PENDING();
}
void GuildMap::ActivateGuildSpeech() {
  PENDING();
}

}  // namespace kestrune
