#include "game/guild/GuildDonationPopup.h"

#include "game/app/Pending.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(GuildDonationPopup);

void GuildDonationPopup::Initialize(Ref<ContentUI> content) {
  contentUI = content;
  PENDING();
  BindUIEventListener();
}

void GuildDonationPopup::Close() {
  contentUI->DeactivateGuildDonatePopup();
}

}  // namespace kestrune
