#include "game/app/Root.h"
#include "game/guild/GuildMap.h"
#include "game/guild/GuildOfficePopup.h"
#include "game/guild/MyGuildInfo.h"
#include "game/hud/HUD.h"
#include "game/net/requests/GuildData.h"
#include "game/rules/OnScreen.h"
#include "game/town/Village.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

void OnScreen::ShowGuildMembers(const GuildData& guild) {
  const Ref<ContentUI> windows = Root::Instance()->HUD->ContentUI;
  if (windows && IsOpen(windows->GuildOfficePopup))
    windows->GuildOfficePopup->MyGuildInfo->SetMemberCount(guild.MemberCount);
  if (const Village* village = Village::Instance()) {
    village->GuildMap->InitGuildMembers(&guild);
    village->GuildMap->ActivateGuildSpeech();
  }
}

}  // namespace kestrune
