#include "game/ui/information/AssetDetailInfoContents.h"

#include <span>

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/app/places/SetOut.h"
#include "game/arena/PVPUI.h"
#include "game/data/ContentOpenLevel.h"
#include "game/guild/GuildMap.h"
#include "game/guild/Membership.h"
#include "game/hud/HUD.h"
#include "game/hud/main/RankedModes.h"
#include "game/hud/notices/NewContents.h"
#include "game/modes/DungeonListPopup.h"
#include "game/modes/tower/TowerPopup.h"
#include "game/quests/events/ConsumeEventPopup.h"
#include "game/quests/events/RoulettePopup.h"
#include "game/rules/Dungeon.h"
#include "game/rules/Opening.h"
#include "game/state/UserData.h"
#include "game/town/Village.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Messages.h"
#include "game/ui/RankedLobby.h"
#include "game/ui/Shortcuts.h"
#include "game/ui/UIPopupWindow.h"

namespace kestrune {

REGISTER(AssetDetailInfoContents);

namespace {

constexpr int EventShopTab = 1;

struct RowTexts {
  int name = 0, description = 0;
};

struct Source {
  RowTexts texts;
  std::string_view icon;
  std::function<void()> go;
  // The lock on the main screen's button for this place.
  Ref<Object> HUD::* lock = nullptr;
};

Source SourceOf(AssetDetailInfoPopup::ASSET_CONTENTS type, int sub) {
  using enum AssetDetailInfoPopup::ASSET_CONTENTS;
  using Row = AssetDetailInfoContents;
  static constexpr RowTexts dungeons[] = {{Texts::Dungeons, 14001},
                                          {Texts::Dungeons + 5, 14003},
                                          {Texts::Dungeons + 6, 14004},
                                          {Texts::Dungeons + 7, 14005},
                                          {Texts::Dungeons + 4, 14002}};
  static constexpr RowTexts town[] = {{38021, 14006}, {38024, 14007}, {38033, 14008}};
  const auto oneOf = [sub](std::span<const RowTexts> all) {
    return std::size_t(sub) < all.size() ? all[sub] : RowTexts{};
  };
  switch (type) {
    case DUNGEON:
      return {oneOf(dungeons), "ui_main_bottom_icon_13", [sub] { Row::GoDungeon(sub); }, &HUD::DungeonButtonLock};
    case SHOP: return {{47004, 14009}, "ui_main_bottom_icon_4", [sub] { Row::GoShop(sub); }, &HUD::ShopButtonLock};
    case GUILD_SHOP: return {{70534, 14010}, "ui_main_bottom_icon_5", Row::GoGuildShop, &HUD::GuildButtonLock};
    case ARENA_SHOP: return {{38043, 14011}, "ui_main_bottom_icon_3", Row::GoArenaShop, &HUD::PVPButtonLock};
    case INFINITY_DUNGEON_SHOP:
      return {{63008, 14012}, "ui_main_bottom_icon_29", Row::GoTowerShop, &HUD::TowerButtonLock};
    case TOWN: return {oneOf(town), "ui_main_bottom_icon_14", Row::GoTown, &HUD::TownButtonLock};
    case ROULETTE_SHOP: return {{90913, 90918}, "ui_main_bottom_icon_23", Row::GoRouletteShop};
    case WORLD_BOSS: return {{38027, 36529}, "ui_main_bottom_icon_12", Row::GoWorldBoss, &HUD::WorldBossButtonLock};
    case CONSUME_SHOP: return {{47004, 14009}, "ui_main_bottom_icon_4", Row::GoConsumeEventShop};
    case GUILD_BOSS: return {{70529, 14013}, "ui_main_bottom_icon_67", Row::GoGuildBoss, &HUD::GuildButtonLock};
  }
  return {};
}

HUD& Hud() {
  return *Root::Instance()->HUD;
}

// True for a locked content; the player is then told when it opens.
bool Refuses(bool isLocked, Opening opening) {
  if (!isLocked) return false;
  const std::string when = opening.Message();
  Toast(Localized(Texts::NotOpenYet) + (when.empty() ? "" : " " + when));
  return true;
}

ContentUI& Leave() {
  Hud().ContentUI->CloseAllContent();
  Hud().DeactivateAssetDetailInformationPopup();
  return *Hud().ContentUI;
}

ContentUI& LeaveForWindow() {
  Leave();
  return ShownContentUI();
}

void GoGuild(void (ContentUI::*open)()) {
  Root& root = *Root::Instance();
  // The lock comes first, or a new player would be told to join a guild.
  if (Refuses(Hud().GuildButtonLock->IsShown(), {Tutorial::Guild})) return;
  if (!Membership::HasGuild()) return Hud().ActivateMessage(Localized(Texts::NoGuild));
  if (!MaySetOut()) return;
  Hud().DeactivateAssetDetailInformationPopup();
  Hud().ContentUI->CloseAllContent();
  Hud().GuildNewDot->Show();
  root.SetContentNew("Guild", false);
  Hud().CheckGuildNotice();
  if (const Village* village = Village::Instance(); village && village->GuildMap->object->IsShown())
    return Hud().ActivateMessage(Localized(Texts::AtTheGuild));
  root.LoadVillage(true, Action(&root, [open] {
                     // The guild may have expelled the player on the way.
                     if (Membership::HasGuild()) return (Leave().*open)();
                     Leave();
                     Hud().UIPopupWindow->object->Show();
                     Hud().UIPopupWindow->ShowOneButtonMsgPop({}, Localized(Texts::NoGuild));
                   }));
}

}  // namespace

void AssetDetailInfoContents::Initialize(AssetDetailInfoPopup::ASSET_CONTENTS type, int subType) {
  Source source = SourceOf(type, subType);
  Name->SetText(Localized(source.texts.name));
  Description->SetText(Localized(source.texts.description));
  Icon->Sprite = source.icon.empty() ? nullptr : Sprite::Find(source.icon);
  const bool isShut = type == AssetDetailInfoPopup::ASSET_CONTENTS::DUNGEON && !Dungeon(subType).IsUnlocked();
  const bool isOpen = !isShut && !(source.lock && (Hud().*source.lock)->IsShown());
  GoBtn->Image()->Sprite = Sprite::Find(isOpen ? "ui_cha_blue_btn" : "ui_cha_gray_btn");
  GoBtn->OnClick.Clear();
  if (source.go) GoBtn->OnClick.Add(this, std::move(source.go));
}

void AssetDetailInfoContents::GoDungeon(int idx) {
  const Dungeon dungeon(idx);
  if (Refuses(Hud().DungeonButtonLock->IsShown() || !dungeon.IsUnlocked(), {dungeon.UnlockStep()})) return;
  const ContentUI& content = Leave();
  Hud().DungeonButton->Press();
  content.DungeonListPopup->PointAt(idx);
}

void AssetDetailInfoContents::GoShop(int tab) {
  if (Refuses(Hud().ShopButtonLock->IsShown(), {Tutorial::Pet})) return;
  Leave();
  OpenStoreTab(tab);
}

void AssetDetailInfoContents::GoConsumeEventShop() {
  if (!Root::Instance()->CanAttendConsumeEvent()) return Hud().ActivateMessage(Localized(Texts::NotNow));
  ContentUI& content = LeaveForWindow();
  content.ActivateConsumeEvent();
  PressTab(content.ConsumeEventPopup->CategoryBtn, EventShopTab);
}

void AssetDetailInfoContents::GoGuildShop() {
  GoGuild(&ContentUI::ActivateGuildStore);
}

void AssetDetailInfoContents::GoGuildBoss() {
  GoGuild(&ContentUI::ActivateGuildBossPopup);
}

void AssetDetailInfoContents::GoArenaShop() {
  if (Refuses(Hud().PVPButtonLock->IsShown(), {.level = ContentOpenLevel::PVP}) || AreRanksSettling()) return;
  if (MarkVisited("PVP")) Hud().CheckPVPTimer();
  EnterArena([] {
    ContentUI& content = LeaveForWindow();
    content.ActivatePVP();
    content.PVPUI->ActivateStorePopup();
  });
}

void AssetDetailInfoContents::GoTowerShop() {
  if (Hud().TowerButtonLock->IsShown()) return Toast(Opening{.level = ContentOpenLevel::Tower}.Reason());
  if (AreRanksSettling()) return;
  if (MarkVisited("Tower")) Hud().CheckTowerNotice();
  ContentUI& content = LeaveForWindow();
  content.ActivateTowerPopup();
  content.TowerPopup->ShopBtn->Press();
}

void AssetDetailInfoContents::GoTown() {
  if (Refuses(Hud().TownButtonLock->IsShown(), {Tutorial::Lumbery}) || !MaySetOut()) return;
  Leave();
  Hud().TownButton->Press();
}

void AssetDetailInfoContents::GoRouletteShop() {
  if (!Root::Instance()->CanAttendRouletteEvent()) return Hud().ActivateMessage(Localized(Texts::NotNow));
  const ContentUI& content = Leave();
  Hud().RouletteButton->Press();
  content.RoulettePopup->PackageBtn->Press();
}

void AssetDetailInfoContents::GoWorldBoss() {
  if (Refuses(Hud().WorldBossButtonLock->IsShown(), {.level = ContentOpenLevel::WorldBoss})) return;
  Leave();
  Hud().WorldBossButton->Press();
}

}  // namespace kestrune
