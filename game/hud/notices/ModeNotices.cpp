// The dots of dungeons, tower, world boss, arena, ranks and guild.
#include "engine/draw/Sprite.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Root.h"
#include "game/arena/PVPUI.h"
#include "game/data/ContentOpenLevel.h"
#include "game/data/GameData.h"
#include "game/data/records/TowerStoreData.h"
#include "game/guild/GuildDeeds.h"
#include "game/guild/GuildMap.h"
#include "game/hud/HUD.h"
#include "game/hud/notices/Dots.h"
#include "game/modes/tower/TowerPopup.h"
#include "game/net/RemoteData.h"
#include "game/net/requests/GuildInfo.h"
#include "game/rules/PlayerFacts.h"
#include "game/town/Village.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

using PlayerFacts::IsNew;

namespace {

// Some offer is affordable and not sold out.
bool CanBuyInTower(const UserData& user) {
  return std::ranges::any_of(Root::Instance()->GameData->TableDataDic<TowerStoreData>(), [&](const auto& offer) {
    const auto count = user.TowerStoreBuyCountDic.find(offer.ID);
    return user.TowerCoin >= offer.Price &&
           (count == user.TowerStoreBuyCountDic.end() ? 0 : count->second) < offer.Limit;
  });
}

bool HasDungeonTicket(const UserData& user) {
  const auto has = [&](int tickets, Tutorial opens) { return tickets >= 1 && user.Tutorial >= opens; };
  return has(user.DungeonTicket1, Tutorial::DragonFruitDungeon) || has(user.DungeonTicket5, Tutorial::GoblinDungeon) ||
         has(user.DungeonTicket2, Tutorial::DragonPieDungeon) ||
         has(user.DungeonTicket3, Tutorial::DragonSkinDungeon) || has(user.DungeonTicket4, Tutorial::DragonEyeDungeon);
}

bool HasGuildTask(const Root& root, const UserData& user) {
  if (root.GuildInfo->MyGuildData->id == 0) return false;
  return (user.GuildDonate < GuildDeeds::DonationsADay && user.Dia >= root.RemoteData->GuildDonateDia) ||
         user.GuildDungeonTicket >= 1 || GuildMap::HasOfferWithinReach();
}

}  // namespace

void HUD::CheckDungeonNotice() {
  RefreshLater([](HUD& hud) {
    const UserData& user = *Root::Instance()->UserData;
    ShowDots(*hud.DungeonNewDot, IsNew(user, {"Dungeon"}), *hud.DungeonNotice, [&] { return HasDungeonTicket(user); });
  });
}

void HUD::CheckTowerNotice() {
  RefreshLater([](HUD& hud) {
    const UserData& user = *Root::Instance()->UserData;
    const bool canBuy = user.PlayerLevel >= ContentOpenLevel::Tower && CanBuyInTower(user);
    ShowDots(*hud.TowerNewDot, IsNew(user, {"Tower"}), *hud.TowerNotice, [&] { return canBuy; });
    if (IsOpen(hud.ContentUI->TowerPopup)) hud.ContentUI->TowerPopup->ShopDot->SetShown(canBuy);
  });
}

void HUD::CheckWorldBossNotice() {
  RefreshLater([](HUD& hud) {
    const UserData& user = *Root::Instance()->UserData;
    const bool isOpen = user.PlayerLevel >= ContentOpenLevel::WorldBoss;
    ShowDots(*hud.WorldBossNewDot, isOpen && IsNew(user, {"WorldBoss"}), *hud.WorldBossNotice,
             [&] { return isOpen && user.WorldBossTicket >= 1; });
  });
}

void HUD::CheckGuildNotice() {
  RefreshLater([](HUD& hud) {
    const Root& root = *Root::Instance();
    const UserData& user = *root.UserData;
    const bool isOpen = user.Tutorial >= Tutorial::Guild;
    ShowDots(*hud.GuildNewDot, isOpen && IsNew(user, {"Guild"}), *hud.GuildNotice,
             [&] { return isOpen && HasGuildTask(root, user); });
    if (const Village* village = Village::Instance(); village && IsOpen(village->GuildMap))
      village->GuildMap->UpdateNotice();
  });
}

void HUD::CheckStageRankRubyNotice() {
  RefreshLater([](HUD& hud) {
    const UserData& user = *Root::Instance()->UserData;
    hud.StageRankRubyNotice->SetShown(user.SRankFree < 1 || user.KRankFree < 1);
  });
}

void HUD::CheckPVPTimer() {
  const UserData& user = *Root::Instance()->UserData;
  const bool isOpen = user.PlayerLevel >= ContentOpenLevel::PVP, canFight = isOpen && user.PVPTicket > 0;
  ShowDots(*ArenaNewDot, isOpen && IsNew(user, {"PVP"}), *PVPNotice, [&] { return canFight; });
  if (canFight) PVPIconTimer->object->Hide();

  const Ref<PVPUI> lobby = ContentUI->PVPUI;
  if (!lobby) return;
  lobby->ChangePVPTicket(user.PVPTicket);
  if (!canFight) return;
  lobby->PVPTimerObj->Hide();
  lobby->TicketObj->Show();
  lobby->BattleButton->Image()->Sprite = Sprite::Find("ui_cha_red_btn");
}

}  // namespace kestrune
