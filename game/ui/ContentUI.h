#pragma once

#include <cstdint>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"
#include "engine/scene/Held.h"

namespace kestrune {

enum class AccerateTimeType : int;
struct AccountData;
struct DragonStats;
struct Equipment;
struct NewMapQuestData;
struct UpgradeData;

// What sets the opening of a rarely used window apart from that of the others.
struct WindowOpening {
  // Empty for the usual one: "Popup/" and the class.
  std::string_view path{};
  bool stacked = true, replacesMenu = false;
};

// Opens and closes the content windows, which are children of its object, the container. A new window needs nothing
// here: OpenWindow makes it by its class. The others have an Activate method each, before which the container must be
// shown; their subjects define them, as in game/shop/ShopWindows.cpp. Rarely used windows are made at their first
// opening, open a few frames later, and are destroyed when they close.
class ContentUI : public Component {
  CONTENT(ContentUI);

 public:
  // The main screen's ContentUI.
  static ContentUI& Instance();

  struct PopupOrder {
    RECORD(PopupOrder);
    // The path that the window is made from.
    FIELD(std::string, Address);
    // Higher ones are drawn above lower ones. Without it, the place in the list counts.
    FIELD(int, Order, -1);
  };
  FIELD(std::vector<PopupOrder>, PopupOrders);

  // What Root::CreatePopup has made: every window once, and the latest one of each path.
  std::vector<Ref<Component>> AllPopups;
  std::map<std::string, Ref<Object>, std::less<>> activePopups;

  // --- Each is empty until its window has been made.
  Ref<class HeroPopup> HeroPopup;
  Ref<class DragonPopup> DragonPopup;
  Ref<class UpgradeAllPopup> UpgradeAllPopup;
  Ref<class DungeonListPopup> DungeonListPopup;
  Ref<class TownPopup> TownPopup;
  Ref<class AcceleratePopup> AcceleratePopup;
  Ref<class ProfilePopup> ProfilePopup;
  Ref<class ClassUpPopup> ClassUpPopup;
  Ref<class FarmingPopup> FarmingPopup;
  Ref<class DailyQuestPopup> DailyQuestPopup;
  Ref<class TutorialQuestPopup> TutorialQuestPopup;
  Ref<class WeeklyQuestPopup> WeeklyQuestPopup;
  Ref<class UpdateNotePopup> UpdateNotePopup;
  Ref<class GuildOfficePopup> GuildOfficePopup;
  Ref<class RoulettePopup> RoulettePopup;
  Ref<class EquipInfoPopup> EquipInfoPopup;
  Ref<class PVPUI> PVPUI;
  Ref<class GetEffectPopup> GetEffectPopup;
  Ref<class GuildDungeonPopup> GuildDungeonPopup;
  Ref<class StageUISwordRuneInfo> StageUISwordRuneInfo;
  Ref<class TowerPopup> TowerPopup;
  Ref<class GuildBossPopup> GuildBossPopup;
  Ref<class GuildRankPopup> GuildRankPopup;
  Ref<class StageRankPopup> StageRankPopup;
  Ref<class GuildStorePopup> GuildStorePopup;
  Ref<class GuildDonationPopup> GuildDonationPopup;
  Ref<class DishSelectPopup> DishSelectPopup;
  Ref<class StageUIFusionRuneInfo> StageUIFusionRuneInfo;
  Ref<class LinkAccountPopup> LinkAccountPopup;
  Ref<class ProfileLoadPopup> ProfileLoadPopup;
  Ref<class OfflinePopup> OfflinePopup;
  Ref<class SideMenu> SideMenu;
  Ref<class WorldBossSettingPopup> WorldBossSettingPopup;
  Ref<class NewMapQuestPopup> NewMapQuestPopup;
  Ref<class OptionSettingPopup> OptionSettingPopup;
  Ref<class EquipmentInfoPopup> EquipmentInfoPopup;
  Ref<class EquipmentBoxRewardWindow> EquipmentBoxRewardWindow;
  Ref<class ConsumeEventPopup> ConsumeEventPopup;
  Ref<class ADPopup> ADPopup;
  Ref<class ChannelSelectPopup> ChannelSelectPopup;
  Ref<class ChatPopup> ChatPopup;
  Ref<class NewMapEffectPopup> NewMapEffectPopup;
  Ref<class PassContentPopup> PassContentPopup;
  Ref<class FundContentPopup> FundContentPopup;
  Ref<class MembershipPopup> MembershipPopup;
  Ref<class TotalSpendPopup> TotalSpendPopup;
  Ref<class UserInfoPopup> UserInfoPopup;
  Ref<class HeroStatPopup> HeroStatPopup;
  Ref<class FirstBuyPopup> FirstBuyPopup;
  Ref<class SummonPopup> SummonPopup;
  Ref<class GachaPopup> GachaPopup;
  Ref<class StorePopup> StorePopup;
  Ref<class GachaNoticePopup> GachaNoticePopup;
  Ref<class FinalStageRewardPopup> FinalStageRewardPopup;
  Ref<class NotiRewardPopup> NotiRewardPopup;

  // --- The windows that live for the whole run. They arrive on later frames; `each` hears of every one.
  using OnMade = std::function<void(bool made, std::string_view path)>;
  void CreateMainWindows(OnMade each = {});
  // These make only what is missing.
  void CreateTownWindow(OnMade each = {});
  void CreateGuildWindows(OnMade each = {});
  // Some window is still on its way.
  bool IsMakingWindows() const { return !loading.empty(); }
  int CountWindowsBeingMade() const { return int(loading.size()); }

  // Shows the loading veil and blocks the back key while a window is being made.
  void SetCreating(bool creating);
  // Hides all windows, and lets every stacked popup take its own way out.
  void CloseAllContent();

  // Opens a window by its class, whose template is "Popup/" and its name; the values go to its Initialize. It is made
  // now, and destroyed by CloseWindow, which its Close calls. Include ContentUIOpening.h.
  template <class Window, class... Values>
  void OpenWindow(Values... values);
  void CloseWindow(class ContentWindow& window);

  // --- The hero, his equipment and his dragons.
  void ActivateHero();
  void DeactivateHero();
  void ActivateHeroStat();
  void ActivateOtherHeroStat(std::vector<double> stats, const DragonStats& dragon);
  void DeactivateHeroStat();
  void ActivateClassUp();
  void DeactivateClassUp();
  void ActivateClassTree();
  void ActivateUpgradeAll(const std::vector<UpgradeData>& upgradeDatas);
  void ActivateEquipmentInfoPopup(Held<Equipment> selected);
  void DeactivateEquipmentInfoPopup();
  void ActivateEquipmentBoxReward(double equipmentGold, double salesGold);
  void DeactivateEquipmentBoxReward();
  void ActivateDragon(int idx);
  void DeactivateDragon();
  void ActivateEquipInfo(int idx);
  void DeactivateEquipInfo();
  void ActivateAcceleratePopup(std::function<void(int)> callback, AccerateTimeType timeType);
  void DeactivateAcceleratePopup();
  void ActivateClassUpGetEffect(Action closeAction);
  void ActivateDragonSwordGetEffect(int swordIdx, Action closeAction);
  void ActivateDragonGetEffect(int dragonIdx, Action closeAction);

  // --- Summons, the shop and its offers.
  void ActivateSummonPopup();
  void DeactivateSummonPopup();
  void ActivateGacha(int gacha);
  void DeactivateGacha();
  void ActivateGachaNotice(Action okAction);
  void ActivateStore(Action backAction);
  void DeactivateStore();
  void ActivatePassContent();
  void DeactivatePassContent();
  void ActivateFundContent();
  void DeactivateFundContent();
  void ActivateMemberShip();
  void DeactivateMemberShip();
  void ActivateTotalSpend();
  void DeactivateTotalSpend();
  void ActivateFirstBuyPopup(int kind, int productID);
  void DeactivateFirstBuyPopup();
  void ActivateOfflinePopup();
  void DeactivateOfflinePopup();
  void ActivateNotiRewardPopup(int step);
  void DeactivateNotiRewardPopup();
  void ActivateAd(Action rewardAction);
  void DeactivateAd();

  // --- Quests and events.
  void ActivateDailyQuest();
  void DeactivateDailyQuest();
  void ActivateWeeklyQuest();
  void DeactivateWeeklyQuest();
  void ActivateTutorialQuest();
  void DeactivateTutorialQuest();
  void ActivateNewMap();
  void DeactivateNewMap();
  void ActivateRoulettePopup();
  void DeactivateRoulettePopup();
  void ActivateConsumeEvent();
  void DeactivateConsumeEvent();

  // --- The ways into battles, and what is shown during them.
  void ActivateDungeon(Action backAction, bool loadFromDungeon);
  void DeactivateDungeon();
  void ActivateTowerPopup();
  void DeactivateTowerPopup();
  void ActivateWorldBoss(std::int64_t totalDamage);
  void DeactivateWorldBoss();
  void ActivatePVP();
  void DeactivatePVP();
  void ActivateStageRankPopup();
  void DeactivateStageRankPopup();
  void ActivateUserInfoPopup(std::string accountID, int type);
  void DeactivateUserInfoPopup();
  void ActivateFarmingPopup();
  void DeactivateFarmingPopup();
  void ActivateDishSelect();
  void DeactivateDishSelect();
  void ActivateFinalStageReward(Action okAction);
  void DeactivateFinalStageReward();
  void ActivateNewMapEffectPopup(const NewMapQuestData& data);
  void DeactiateNewMapEffectPopup();
  void ActivateSwordRuneInfo(int runeID);
  void DeactivateSwordRuneInfo();
  void ActivateFusionRuneInfo(int runeID, int level);
  void DeactivateFusionRuneInfo();

  // --- The town and the guild.
  void ActivateTown();
  void DeactivateTown();
  void ActivateGuildOffice();
  void DeActivateGuildOfficePopup();
  void ActivateGuildRankPopup();
  void DeactivateGuildRankPopup();
  void ActivateGuildStore();
  void DeactivateGuildStore();
  void ActivateGuildDonatePopup();
  void DeactivateGuildDonatePopup();
  void ActivateGuildBossPopup();
  void DeactivateGuildBossPopup();
  void ActivateGuildDungeonPopup(bool loadFromDungeon);
  void DeactivateGuildDungeonPopup();
  // Only hides them: the popup stack and the container stay as they are.
  void DeactivateAllGuildPopup();

  // --- The side menu and what it leads to.
  void ActivateSideMenu();
  void DeactivateSideMenu();
  void ActivateProfilePopup();
  void DeactivateProfilePopup();
  void ActivateOptionSetting();
  void DeactivateOptionSetting();
  void ActivateUpdateNote();
  void DeactivateUpdateNote();
  void ActivateChatPopup();
  void DeactivateChatPopup();
  void ActivateChannelPopup();
  void DeactivateChannelPopup();
  void ActivateLinkAccount();
  void DeactivateLinkAccount();
  void ActivateProfileLoad(std::string playerID, const std::vector<AccountData>& accounts, int type);
  void DeactivateProfileLoad();

 private:
  enum class Container { Keep, Hide };

  template <class Window>
  void Create(Ref<Window>& window, std::string_view path, const OnMade& each);
  template <class Window>
  void Open(Ref<Window> window);
  template <class Window, std::invocable<Window&> Fill>
  void Open(Ref<Window> window, Fill fill);
  template <class Window>
  void OpenOnFirstUse(Ref<Window>& window, WindowOpening how = {});
  template <class Window, std::invocable<Window&> Fill>
  void OpenOnFirstUse(Ref<Window>& window, Fill fill, WindowOpening how = {});
  template <class Window>
  void Close(Ref<Window> window, Container container);
  template <class Window>
  void Discard(Ref<Window> window, Container container);

  static void PlayOpeningSound();
  void OnLoadFailed();
  bool ShowsAWindow() const;
  void HideIfEmpty();
  void OpenChannels(const std::vector<AccountData>& accounts);
  void CloseSideMenu();

  // The paths of the windows that are being made, and how many of them somebody waits for behind the veil.
  std::set<std::string, std::less<>> loading;
  int awaited = 0;
};

}  // namespace kestrune
