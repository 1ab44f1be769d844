#include "game/app/Root.h"
#include "game/guild/GuildMap.h"
#include "game/guild/GuildOfficePopup.h"
#include "game/guild/Membership.h"
#include "game/guild/office/MyGuildInfo.h"
#include "game/hud/HUD.h"
#include "game/rules/OnScreen.h"
#include "game/town/Village.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

void OnScreen::ShowGuildMembers(const GuildData& guild) {
  // The members of an earlier record may arrive after the player has left that guild.
  if (&guild != &Membership::Guild()) return;
  const Ref<ContentUI> windows = Root::Instance()->HUD->ContentUI;
  if (windows && IsOpen(windows->GuildOfficePopup)) {
    windows->GuildOfficePopup->MyGuildInfo->SetMemberCount(guild.MemberCount);
    windows->GuildOfficePopup->MyGuildInfo->UpdateGuildMemberItems();
  }
  if (const Village* village = Village::Instance()) {
    village->GuildMap->InitGuildMembers(&guild);
    village->GuildMap->ActivateGuildSpeech();
  }
}

}  // namespace kestrune
