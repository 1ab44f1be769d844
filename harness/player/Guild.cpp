// The guild's map and its buildings.
#include "game/guild/GuildBossPopup.h"
#include "game/guild/GuildDonationPopup.h"
#include "game/guild/GuildDungeonPopup.h"
#include "game/guild/GuildMap.h"
#include "game/guild/GuildOfficePopup.h"
#include "game/guild/GuildStorePopup.h"
#include "game/guild/Membership.h"
#include "game/guild/office/GuildInfoPopup.h"
#include "game/guild/office/GuildList.h"
#include "game/guild/office/GuildListItem.h"
#include "game/guild/raid/GuildDungeonInfoPopup.h"
#include "game/guild/raid/GuildDungeonItem.h"
#include "game/guild/raid/RaidLobby.h"
#include "game/net/RemoteData.h"
#include "harness/GuildPlay.h"
#include "harness/player/Errands.h"
#include "harness/player/Screen.h"

namespace kestrune::autoplay {

using GuildPlay::Map;

// Goes down a copy of the rows, so the popup may change its own list while a tap is awaited. It
// ends with the first guild that asks for consent, and if none of them asks, it ends without an
// error.
Routine JoinGuild(Hand& hand) {
  co_await Enter(hand, Map().GuildOfficeBtn);
  const GuildOfficePopup& office = GuildOfficePopup::Instance();
  const auto& rows = office.GuildList->GuildListItems;
  co_await hand.Wait("the list of guilds", [&rows] { return !rows.empty() && Sees(rows.front()); });
  // Each in turn, since one may be full.
  for (const Ref<GuildListItem>& row : std::vector(rows)) {
    co_await hand.Tap(row->JoinBtn);
    co_await hand.Tap(office.GuildInfoPopup->JoinBtn);
    // The pause inside Tap has given the question time to appear. Without a question this guild is
    // given up, and its window must be closed before the next row can be reached.
    if (Consent()) co_return co_await hand.Use("guild", Consent(), Membership::HasGuild);
    co_await hand.Tap(office.GuildInfoPopup->CloseBtn);
  }
}

Routine Donate(Hand& hand) {
  co_await Enter(hand, Map().GuildDonateBtn);
  const GuildDonationPopup& window = *Windows().GuildDonationPopup;
  co_await hand.Claim("donation", window.FreeDonationBtn);
  // Both conditions are read anew after each claim, so the loop ends as soon as the popup no
  // longer looks affordable or Dia falls below GuildDonateDia.
  while (GuildDonationPopup::LooksAffordable() && User().Dia >= Root::Instance()->RemoteData->GuildDonateDia)
    co_await hand.Claim("donation", window.DonationBtn);
}

Routine RaidGuildBoss(Hand& hand) {
  co_await Enter(hand, Map().GuildBossBtn);
  // Changes copies the ticket count before the tap and keeps a reference to the live one, so Use
  // ends once the two differ.
  co_await hand.Use("guild boss", Windows().GuildBossPopup->Lobby->StartBtn, Changes(User().GuildBossTicket));
  co_await Fight(hand);
}

Routine RaidGuildDungeon(Hand& hand) {
  const Ref<GuildDungeonPopup> list = Windows().GuildDungeonPopup;
  co_await Enter(hand, Map().GuildDungeonBtn);
  co_await hand.Wait("the dungeons", [list] { return Sees(list); });
  // Picks the first dungeon in list order whose Locked mark is not shown. With none, the errand
  // ends as a failure and no ticket is touched.
  const auto open = std::ranges::find_if(list->GuildDungeonItems, [](const auto& item) { return !Sees(item->Locked); });
  if (open == list->GuildDungeonItems.end()) throw std::runtime_error("no dungeon is open today");
  co_await hand.Tap((*open)->Button);
  co_await hand.Use("guild dungeon", list->GuildDungeonInfoPopup->Lobby->StartBtn, Changes(User().GuildDungeonTicket));
  co_await Fight(hand);
}

Routine ShopInGuild(Hand& hand) {
  co_await Enter(hand, Map().GuildShopBtn);
  co_await SpendCoins(hand, "guild shop", Windows().GuildStorePopup, User().GuildCoin);
}

}  // namespace kestrune::autoplay
