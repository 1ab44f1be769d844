#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

namespace kestrune {

struct DishData;
class GuildData;

// The main screen: currencies, level, content buttons with locks and notice dots, auto combat, timed rewards.
class HUD : public Component {
  CONTENT(HUD);

 public:
  // --- Layers and shared windows.
  FIELD(Ref<class UIPopupWindow>, UIPopupWindow);
  FIELD(Ref<class ContentUI>, ContentUI);
  FIELD(Ref<class StageUI>, StageUI);
  FIELD(Ref<class RewardWindow>, RewardWindow);
  FIELD(Ref<class InformationPopup>, InformationPopup);
  FIELD(Ref<class AssetDetailInfoPopup>, AssetDetailInfoPopup);
  FIELD(Ref<class Template>, ItemInfoButtnPrefab);
  FIELD(Ref<class DefeatWindow>, DefeatWindow);
  FIELD(Ref<class TowerFloorResult>, TowerFloorResult);
  FIELD(Ref<class MailPopup>, MailPopup);
  FIELD(Ref<class MembershipLevelUpPopup>, MembershipLevelUpPopup);
  FIELD(Ref<class PlatformSelectWindow>, PlatformSelectWindow);
  FIELD(Ref<class PolicyPopup>, PolicyPopup);
  FIELD(Ref<class MessageWindow>, MessageWindow);
  FIELD(Ref<class UIPopupMessage>, UIPopupMessage);
  FIELD(Ref<class CombatPowerAlert>, CombatPowerAlert);
  FIELD(Ref<class ContentAlertWindow>, ContentAlert);
  // The veil that takes every touch while the player has to wait.
  FIELD(Ref<class ColorArea>, Loading);
  FIELD(Ref<Object>, AllContent);
  FIELD(Ref<Object>, StageContent);
  FIELD(Ref<Object>, SkillUI);
  FIELD(Ref<Object>, DishGroup);
  FIELD(Ref<Object>, TopUI);
  FIELD(Ref<Object>, BottomUI);
  FIELD(Ref<Object>, TopUIGroup);
  FIELD(Ref<Object>, HUDObj);
  FIELD(Ref<class Label>, Gold);
  FIELD(Ref<class Label>, Dia);
  FIELD(Ref<Object>, GoldIcon);
  FIELD(Ref<Object>, DiaIcon);
  FIELD(Ref<Object>, VillageExitBtn);
  FIELD(Ref<class NavigatorHand>, NavigatorHand);
  FIELD(Ref<class Quest>, Quest);
  // Notice dots of the side menu, handed over when that window has been made.
  Ref<Object> UpdateNoteNotice, MailNotice, NewProfileNotice;

  // --- Content buttons.
  FIELD(Ref<class Button>, HeroButton);
  FIELD(Ref<class Button>, DragonButton);
  FIELD(Ref<class Button>, EquipmentBoxButton);
  FIELD(Ref<class Button>, SummonButton);
  FIELD(Ref<class Button>, ShopButton);
  FIELD(Ref<class Button>, TownButton);
  FIELD(Ref<class Button>, DungeonButton);
  FIELD(Ref<class Button>, FarmingItemBtn);
  FIELD(Ref<class Button>, PVPButton);
  FIELD(Ref<class Button>, GuildButton);
  FIELD(Ref<class Button>, TowerButton);
  FIELD(Ref<class Button>, WorldBossButton);
  FIELD(Ref<class Button>, RouletteButton);
  FIELD(Ref<class Button>, OfflineButton);
  FIELD(Ref<class Button>, PassBtn);
  FIELD(Ref<class Button>, FundBtn);
  FIELD(Ref<class Button>, MembershiopBtn);
  FIELD(Ref<class Button>, SideMenuButton);
  FIELD(Ref<class Button>, DailyQuestButton);
  FIELD(Ref<class Button>, WeeklyQuestButton);
  FIELD(Ref<class Button>, StageRankBtn);
  FIELD(Ref<class Button>, AutoCombatButton);
  FIELD(Ref<class Button>, DragonSkillButton);
  // Shown only while the spend event runs.
  FIELD(Ref<class Button>, ConsumeEventButton);
  FIELD(Ref<Object>, OfflineNotice);
  FIELD(Ref<Object>, HeroNotice);
  FIELD(Ref<Object>, HeroNewDot);
  FIELD(Ref<Object>, GuildNewDot);
  // Shown while the content is locked.
  FIELD(Ref<Object>, ShopButtonLock);
  FIELD(Ref<Object>, DungeonButtonLock);
  FIELD(Ref<Object>, GuildButtonLock);
  FIELD(Ref<Object>, PVPButtonLock);
  FIELD(Ref<Object>, TowerButtonLock);
  FIELD(Ref<Object>, TownButtonLock);
  FIELD(Ref<Object>, WorldBossButtonLock);

  bool InitialPopupLoad = false, EnableMessenger = false;
  bool AutoCombat = false, IsAutoSkill = false, AutoDragonSkill = false;
  bool IsSaveMode = false;

  void Initialize();
  // Only the first call binds.
  void BindUIEventListener();
  // No window covers the main screen. Information cards, banners and toasts do not count.
  bool IsAllPopupClosed();

  // --- What is shown over everything.
  // The veil darkens to `color`, an alpha, when that is above 0.
  void ActivateLoading(bool shouldActivate, float color = 0);
  void ActivateMessage(std::string str, float pos = 0, bool activateWarning = false, float fadeTime = 0.5f);
  void ActivateCombatPowerAlert(int prevPower, int currPower);
  void ActivateCombatPowerAlert(std::string_view statTitle, std::string_view stat);
  void ActivateContentAlert(std::string icon, std::string str, Action action = {});
  void ActivateWorldChatMsg(std::string text, float position, float fadeTime);
  void ActivatePolicyPopup();
  void ActivatePlatformSelect();
  void DeactivatePlatformSelect();
  void ActivateMailPopup();
  void ActivateLevelUpEffect();
  void ActivateMembershipLevelUp(int level);
  void ActivateTempleMessenger();
  void ActivateDishUI(const DishData& dish);
  void DeactivateDishUI();

  // --- What an item is. A key that stands for nothing shows nothing.
  void ShowItemInfo(int itemKey);
  // Makes a tap on the widget show that, or make the call in its place. Used again, it forgets the earlier item.
  void AddItemInfo(Ref<Object> parent, int itemKey, std::function<void()> callback = {});
  void ActivateInformationPopup();
  void DeactivateInformationPopup();
  void ActivateAssetDetailInformationPopup();
  void DeactivateAssetDetailInformationPopup();

  // --- Layouts.
  void ActivateStageContent(bool show);
  void TransparentEquipmentUI(bool transparent);
  void TransparentGameUI(bool transparent);
  void SetGameUIPlayMod();
  void SetGameUIDungeonMod();
  void SetGameUIPVPMod();
  void RestoreUIEffectToPool();
  void SetGuildProfile(const GuildData* guild);
  void DeactivateGuildProfile();

  // --- Combat switches.
  void CheckAutoCombat();
  void SetAutoCombatAnim();
  void CheckUnlockDragonAuto();
  void ActivateDragonSkillButton();
  void DeactivateDragonSkillButton(bool animate);
  void SetDragonSkillButton();
  void TransformPlayer();
  void UpdateSkillSocket(const std::vector<int>& skillList);
  void CheckPowerSaveMode();

  // --- Texts and pictures that follow the player's state.
  // However often a balance changes, its label is written once, at the end of the frame.
  void ChangeGold(double gold);
  void ChangeDia(std::int64_t dia);
  void UpdateExp(double exp);
  int GetMaxExp();
  void UpdatePlayerLevel();
  void UpdateCombatPower();
  void UpdatePromotion();
  void UpdateProfileIcon();
  void UpdateMembershipMedal();
  void UpdateDragonButtonIcon();
  void UpdateDailyKillCount(int kills);
  void UpdateLastAddedEquipment();
  void SetBoxLevel();
  void SetEquipmentBoxButtonAnim();
  void ActivateAutoCreateEquipment();
  void ActivateGoldPlus(double amount);
  void ActivateFarmingNotice();
  void DeactivateFarmingNotice();

  // --- Unlocks.
  void CheckTutorial();
  void CheckLevelContentOpen();
  void CheckDefaultChannel(bool anim);
  void UnlockHero(bool anim);
  void UnlockFarming(bool anim);
  void UnlockShop(bool anim);
  void UnlockSummon(bool anim);
  void UnlockDragon(bool anim);
  void UnlockDungeon(bool anim);
  void UnlockTown(bool anim);
  void UnlockGuild(bool anim);
  void UnlockEquipmentBox(bool anim);

  // --- Notice dots. However often one is asked for, it is worked out once, at the end of the frame.
  void CheckHeroNotice();
  void CheckDragonNotice();
  void CheckDragonRelicNotice();
  void CheckEquipmentBoxNotice();
  void CheckEquipmentBoxNoticeState();
  void CheckEquipmentStepUpNotice();
  void CheckSummonNotice();
  void CheckShopNotice();
  void CheckPassNotice();
  void CheckFundNotice();
  void CheckMembershipNotice();
  void CheckTotalSpendNotice();
  void CheckFirstBuyCharNotice();
  void CheckNotiReward();
  void CheckDailyQuestNotice();
  void CheckWeeklyQuestNotice();
  void CheckNewMapQuestNotice();
  void CheckTutorialQuestNotice();
  void CheckRouletteNotice();
  void CheckConsumeEventQuestNotice();
  void CheckDungeonNotice();
  void CheckTowerNotice();
  void CheckWorldBossNotice();
  void CheckPVPTimer();
  void CheckStageRankRubyNotice();
  void CheckTownNotice();
  void CheckGuildNotice();
  void CheckMailNotice();
  void CheckUpdateNotice();
  void CheckNewProfileNotice();

  void OnStart() override;
  void OnLateFrame() override;

 private:
  using Refresh = void (HUD::*)();
  void RefreshLater(Refresh refresh);
  void RefreshHeroNotice();
  void RefreshGold();
  void RefreshDia();

  std::vector<Refresh> outdated;
  double latestGold = 0;
  std::int64_t latestDia = 0;
  bool bind = false;
};

}  // namespace kestrune
