#include "game/guild/GuildDungeonPopup.h"

#include "game/app/Pending.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(GuildDungeonPopup);

void GuildDungeonPopup::Initialize(Ref<ContentUI> content) {
  contentUI = content;
  PENDING();
  BindUIEventListener();
}

void GuildDungeonPopup::DeactivateDungeonInfoPopup() {
  PENDING();
}

void GuildDungeonPopup::Close() {
  contentUI->DeactivateGuildDungeonPopup();
}

}  // namespace kestrune
