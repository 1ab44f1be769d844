#include "game/app/Root.h"
#include "game/guild/GuildBossPopup.h"
#include "game/guild/GuildDonationPopup.h"
#include "game/guild/GuildDungeonPopup.h"
#include "game/guild/GuildOfficePopup.h"
#include "game/guild/GuildRankPopup.h"
#include "game/guild/GuildStorePopup.h"
#include "game/guild/Membership.h"
#include "game/net/ContentLocks.h"
#include "game/net/HttpRequest.h"
#include "game/net/requests/GuildInfo.h"
#include "game/rules/Period.h"
#include "game/rules/TimeManager.h"
#include "game/town/Village.h"
#include "game/ui/ContentUI.h"
#include "game/ui/ContentUIOpening.h"
#include "game/ui/RankedLobby.h"

namespace kestrune {

namespace {

// Tells the player why not, unless the server has locked the raid.
bool MayEnterRaid(bool RemoteData::* lock) {
  if (IsLockedByServer(lock)) return false;
  return Membership::Require() && !AreRanksSettling();
}

}  // namespace

void ContentUI::ActivateGuildOffice() {
  DeactivateAllGuildPopup();
  object->Show();
  Open(GuildOfficePopup);
}
void ContentUI::DeActivateGuildOfficePopup() {
  Close(GuildOfficePopup, Container::Hide);
}

void ContentUI::ActivateGuildRankPopup() {
  DeactivateAllGuildPopup();
  object->Show();
  Open(GuildRankPopup);
}
void ContentUI::DeactivateGuildRankPopup() {
  Close(GuildRankPopup, Container::Hide);
}

void ContentUI::ActivateGuildStore() {
  DeactivateAllGuildPopup();
  PlayOpeningSound();
  object->Show();
  OpenOnFirstUse(GuildStorePopup);
}
void ContentUI::DeactivateGuildStore() {
  Close(GuildStorePopup, Container::Hide);
}

void ContentUI::ActivateGuildDonatePopup() {
  DeactivateAllGuildPopup();
  object->Show();
  Open(GuildDonationPopup);
}
void ContentUI::DeactivateGuildDonatePopup() {
  Close(GuildDonationPopup, Container::Hide);
}

void ContentUI::ActivateGuildBossPopup() {
  DeactivateAllGuildPopup();
  if (!MayEnterRaid(&RemoteData::GuildBossLock)) return;
  object->Show();
  OpenOnFirstUse(GuildBossPopup);
}
void ContentUI::DeactivateGuildBossPopup() {
  Close(GuildBossPopup, Container::Hide);
}

void ContentUI::ActivateGuildDungeonPopup(bool loadFromDungeon) {
  const Root& root = *Root::Instance();
  if (!MayEnterRaid(&RemoteData::GuildDungeonLock)) return;
  DeactivateAllGuildPopup();
  const Ref<Village> map = Village::Instance();
  const auto open = [this, map, wasOnMap = bool(map), loadFromDungeon, asked = root.TimeManager->NowTime](
                        int result, int dayOfWeek, int level, double hp) {
    if (result != 0) {
      Membership::TakeReply(result, {});
      Membership::Require();
      return;
    }
    // No veil covers this wait: the player may have left the map.
    if (wasOnMap && (!map || Root::Instance()->IsLoadingStage)) return;
    // When the day has changed since the request, as during a pause, the answer is about yesterday's dungeon.
    if (!IsToday(asked)) return ActivateGuildDungeonPopup(loadFromDungeon);
    object->Show();
    GuildDungeonPopup->BossHP = hp;
    GuildDungeonPopup->LoadFromDungeon = loadFromDungeon;
    GuildDungeonPopup->BossLevel = level;
    GuildDungeonPopup->DOW = dayOfWeek;
    Open(GuildDungeonPopup);
  };
  root.HttpRequest->GetGuildDungeonInfo(root.GuildInfo->MyGuildData->id, open);
}
void ContentUI::DeactivateGuildDungeonPopup() {
  Close(GuildDungeonPopup, Container::Hide);
}
void ContentUI::DeactivateAllGuildPopup() {
  const Ref<Component> windows[] = {GuildDonationPopup, GuildOfficePopup, GuildDungeonPopup,
                                    GuildRankPopup,     GuildStorePopup,  GuildBossPopup};
  for (const Ref<Component>& window : windows)
    if (window) window->object->Hide();
}

}  // namespace kestrune
