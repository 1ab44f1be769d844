#include "game/guild/GuildBossPopup.h"

#include "game/app/Pending.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(GuildBossPopup);

void GuildBossPopup::Initialize(Ref<ContentUI> content) {
  contentUI = content;
  PENDING();
  BindUIEventListener();
}

void GuildBossPopup::Close() {
  contentUI->DeactivateGuildBossPopup();
}

}  // namespace kestrune
