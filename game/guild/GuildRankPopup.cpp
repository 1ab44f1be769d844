#include "game/guild/GuildRankPopup.h"

#include "game/app/Pending.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(GuildRankPopup);

void GuildRankPopup::Initialize(Ref<ContentUI> content) {
  contentUI = content;
  PENDING();
  BindUIEventListener();
}

void GuildRankPopup::Close() {
  contentUI->DeactivateGuildRankPopup();
}

}  // namespace kestrune
