#include "game/town/VillagePlayer.h"

#include "game/app/Pending.h"

namespace kestrune {

REGISTER(VillagePlayer);

void VillagePlayer::SetAttachment(Ref<Sprite>, std::string_view) {
  PENDING();
}

void VillagePlayer::RepackAtlas() {
  PENDING();
}

}  // namespace kestrune
