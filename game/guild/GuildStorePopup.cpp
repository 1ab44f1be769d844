#include "game/guild/GuildStorePopup.h"

#include "game/app/Pending.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(GuildStorePopup);

void GuildStorePopup::Initialize(Ref<ContentUI> content) {
  contentUI = content;
  PENDING();
  BindUIEventListener();
}

void GuildStorePopup::InitializeStoreItems() {
  PENDING();
}

void GuildStorePopup::Close() {
  contentUI->DeactivateGuildStore();
}

}  // namespace kestrune
