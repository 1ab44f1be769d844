#include "game/app/Root.h"
#include "game/arena/PVPUI.h"
#include "game/battle/stage/FarmingPopup.h"
#include "game/gacha/GachaNoticePopup.h"
#include "game/gacha/GachaPopup.h"
#include "game/gacha/GetEffectPopup.h"
#include "game/gacha/SummonPopup.h"
#include "game/growth/dragons/DragonPopup.h"
#include "game/growth/dragons/EquipInfoPopup.h"
#include "game/growth/equipment/EquipmentFrame.h"
#include "game/growth/equipment/EquipmentInfoPopup.h"
#include "game/growth/hero/ClassUpPopup.h"
#include "game/growth/hero/HeroPopup.h"
#include "game/growth/hero/UpgradeAllPopup.h"
#include "game/guild/GuildBossPopup.h"
#include "game/guild/GuildDonationPopup.h"
#include "game/guild/GuildDungeonPopup.h"
#include "game/guild/GuildOfficePopup.h"
#include "game/guild/GuildRankPopup.h"
#include "game/guild/GuildStorePopup.h"
#include "game/hud/HUD.h"
#include "game/modes/DungeonListPopup.h"
#include "game/modes/tower/TowerPopup.h"
#include "game/quests/DailyQuestPopup.h"
#include "game/quests/WeeklyQuestPopup.h"
#include "game/quests/events/ConsumeEventPopup.h"
#include "game/quests/events/RoulettePopup.h"
#include "game/rules/TimeManager.h"
#include "game/shop/StorePopup.h"
#include "game/shop/gifts/NotiRewardPopup.h"
#include "game/shop/gifts/OfflinePopup.h"
#include "game/shop/membership/MembershipPopup.h"
#include "game/shop/offers/FirstBuyPopup.h"
#include "game/shop/tracks/FundContentPopup.h"
#include "game/shop/tracks/PassContentPopup.h"
#include "game/social/SideMenu.h"
#include "game/social/account/ProfileLoadPopup.h"
#include "game/social/channels/ChannelSelectPopup.h"
#include "game/social/chat/ChatManager.h"
#include "game/social/chat/ChatPopup.h"
#include "game/town/DishSelectPopup.h"
#include "game/town/TownPopup.h"
#include "game/ui/AcceleratePopup.h"
#include "game/ui/ContentUI.h"
#include "game/ui/ContentUIOpening.h"

namespace kestrune {

void ContentUI::CreateMainWindows(OnMade each) {
  const auto then = [&each](std::function<void()> wire) -> OnMade {
    return [wire, each](bool made, std::string_view path) {
      if (made) Guarded(nullptr, "a new window", wire);
      if (each) each(made, path);
    };
  };
  Create(HeroPopup, "Popup/HeroPopup", then([this] {
           HeroPopup->LoadAttachment();
           // The level of the box must also rise when the player has not opened the equipment tab yet.
           Root::Instance()->TimeManager->OnChangeTime.Add(HeroPopup->EquipmentFrame.Get(),
                                                           &EquipmentFrame::UpdateBoxLevelTimer);
         }));
  Create(DragonPopup, "Popup/DragonPopup", each);
  Create(SideMenu, "Popup/SideMenu", then([this] {
           HUD& hud = *Root::Instance()->HUD;
           hud.UpdateNoteNotice = SideMenu->UpdateNoteNotice;
           hud.MailNotice = SideMenu->MailNotice;
           hud.NewProfileNotice = SideMenu->NewProfileNotice;
         }));
  Create(ChatPopup, "Popup/ChatPopup", then([this] { Root::Instance()->ChatManager->ChatPopup = ChatPopup; }));
  Create(DungeonListPopup, "Popup/DungeonPopup", each);
  Create(AcceleratePopup, "Popup/AccelerationPopup", each);
  Create(ClassUpPopup, "Popup/ClassUpPopup", each);
  Create(FarmingPopup, "Popup/FarmingPopup", each);
  Create(DailyQuestPopup, "Popup/DailyQuestPopup", each);
  Create(WeeklyQuestPopup, "Popup/WeeklyQuestPopup", each);
  Create(RoulettePopup, "Popup/RoulettePopup", each);
  Create(EquipInfoPopup, "Popup/EquipInfoPopup", each);
  Create(PVPUI, "Popup/PVPUI", each);
  Create(GetEffectPopup, "Popup/GetEffectPopup", each);
  Create(TowerPopup, "Popup/TowerPopup", each);
  Create(DishSelectPopup, "Popup/DishSelectPopup", each);
  Create(ProfileLoadPopup, "Popup/ProfileLoadPopup", each);
  Create(UpgradeAllPopup, "Popup/UpgradePopup", each);
  Create(EquipmentInfoPopup, "Popup/EquipmentInfoPopup", each);
  Create(ConsumeEventPopup, "Popup/ConsumeEventPopup", each);
  Create(ChannelSelectPopup, "Popup/ChannelSelectPopup", each);
  Create(OfflinePopup, "Popup/OfflinePopup", each);
  Create(PassContentPopup, "Popup/PassContentPopup", each);
  Create(FundContentPopup, "Popup/FundContentPopup", each);
  Create(MembershipPopup, "Popup/MembershipPopup", each);
  Create(FirstBuyPopup, "Popup/FirstBuyPopup", each);
  Create(SummonPopup, "Popup/SummonPopup", each);
  Create(GachaPopup, "Popup/GachaPopup", each);
  Create(GachaNoticePopup, "Popup/GachaNoticePopup", each);
  Create(StorePopup, "Popup/StorePopup", each);
  Create(NotiRewardPopup, "Popup/NotiRewardPopup", each);
}

void ContentUI::CreateTownWindow(OnMade each) {
  Create(TownPopup, "Popup/TownPopup", each);
}

void ContentUI::CreateGuildWindows(OnMade each) {
  Create(GuildOfficePopup, "Popup/GuildOfficePopup", each);
  Create(GuildBossPopup, "Popup/GuildBossPopup", each);
  Create(GuildRankPopup, "Popup/GuildRankPopup", each);
  Create(GuildStorePopup, "Popup/GuildStorePopup", each);
  Create(GuildDonationPopup, "Popup/GuildDonationPopup", each);
  Create(GuildDungeonPopup, "Popup/GuildDungeonPopup", each);
}

}  // namespace kestrune
