#include "game/guild/GuildOfficePopup.h"

#include "game/app/Pending.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(GuildOfficePopup);

void GuildOfficePopup::Initialize(Ref<ContentUI> content) {
  contentUI = content;
  PENDING();
  BindUIEventListener();
}

void GuildOfficePopup::Close() {
  contentUI->DeActivateGuildOfficePopup();
}

}  // namespace kestrune
