#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"
#include "engine/tween/Tween.h"
#include "game/ui/UIEventListenerBinder.h"

namespace kestrune {

struct DishData;
class GuildData;
struct MessengerData;

// The main screen: currencies, level, content buttons with locks and notice dots, auto combat, timed rewards.
class HUD : public Component {
  CONTENT(HUD);

 public:
  // --- Layers and shared windows.
  FIELD(Ref<class UIPopupWindow>, UIPopupWindow);
  FIELD(Ref<class ConnectionLostPopup>, ConnectionLost);
  FIELD(Ref<class ContentUI>, ContentUI);
  FIELD(Ref<class StageUI>, StageUI);
  FIELD(Ref<class RewardWindow>, RewardWindow);
  FIELD(Ref<class InformationPopup>, InformationPopup);
  FIELD(Ref<class AssetDetailInfoPopup>, AssetDetailInfoPopup);
  FIELD(Ref<class DefeatWindow>, DefeatWindow);
  FIELD(Ref<class TowerFloorResult>, TowerFloorResult);
  FIELD(Ref<class MailPopup>, MailPopup);
  FIELD(Ref<class MembershipLevelUpPopup>, MembershipLevelUpPopup);
  FIELD(Ref<class PlatformSelectWindow>, PlatformSelectWindow);
  FIELD(Ref<class PolicyPopup>, PolicyPopup);
  FIELD(Ref<class MessageWindow>, MessageWindow);
  FIELD(Ref<class UIPopupMessage>, UIPopupMessage);
  FIELD(Ref<class CombatPowerAlert>, CombatPowerAlert);
  FIELD(Ref<class UISavingMode>, UISavingMode);
  FIELD(Ref<class WorldChatMsg>, WorldChatMsg);
  FIELD(Ref<class NavigatorHand>, NavigatorHand);
  FIELD(Ref<class Quest>, Quest);
  FIELD(Ref<class ContentAlertWindow>, ContentAlert);
  // The veil that takes every touch while the player has to wait.
  FIELD(Ref<class ColorArea>, Loading);
  FIELD(Ref<Object>, HUDObj);
  FIELD(Ref<Object>, AllContent);
  FIELD(Ref<Object>, StageContent);
  FIELD(Ref<Object>, TopUI);
  FIELD(Ref<Object>, BottomUI);
  FIELD(Ref<Object>, TopUIGroup);
  // The columns of buttons on the left and on the right.
  FIELD(Ref<Object>, Offers);
  FIELD(Ref<Object>, Goals);
  FIELD(Ref<Object>, SkillUI);
  FIELD(Ref<class WidgetGroup>, GeneralUI);
  FIELD(Ref<class WidgetGroup>, EquipmentUI);
  // The black bands of the first fight.
  FIELD(Ref<Object>, BlackUIBG);
  FIELD(Ref<Object>, TopBlackUI);
  FIELD(Ref<Object>, BottomBlackUI);
  FIELD(Ref<class Template>, ItemInfoButtnPrefab);
  FIELD(Ref<class Template>, SideMessengerObj);
  FIELD(Ref<class Template>, BtnAppearFx);

  // --- Buttons.
  FIELD(Ref<class Button>, CharacterInfoButton);
  FIELD(Ref<class Button>, HeroButton);
  FIELD(Ref<class Button>, DragonButton);
  FIELD(Ref<class Button>, SummonButton);
  FIELD(Ref<class Button>, DungeonButton);
  FIELD(Ref<class Button>, TownButton);
  FIELD(Ref<class Button>, GuildButton);
  FIELD(Ref<class Button>, ShopButton);
  FIELD(Ref<class Button>, EquipmentBoxButton);
  FIELD(Ref<class Button>, GetEquipmentsButton);
  FIELD(Ref<class Button>, FarmingItemBtn);
  FIELD(Ref<class Button>, PVPButton);
  FIELD(Ref<class Button>, TowerButton);
  FIELD(Ref<class Button>, WorldBossButton);
  FIELD(Ref<class Button>, OfflineButton);
  FIELD(Ref<class Button>, SideMenuButton);
  FIELD(Ref<class Button>, DailyQuestButton);
  FIELD(Ref<class Button>, TutorialQuestButton);
  FIELD(Ref<class Button>, WeeklyQuestButton);
  FIELD(Ref<class Button>, NewMapQuestButton);
  FIELD(Ref<class Button>, StageRankBtn);
  FIELD(Ref<class Button>, PassBtn);
  FIELD(Ref<class Button>, FundBtn);
  FIELD(Ref<class Button>, MembershiopBtn);
  FIELD(Ref<class Button>, RouletteButton);
  FIELD(Ref<class Button>, ConsumeEventButton);
  FIELD(Ref<class Button>, TotalSpendBtn);
  FIELD(Ref<class Button>, FirstBuyCharBtn);
  FIELD(Ref<class Button>, EquipmentStepupBtn);
  FIELD(Ref<class Button>, DeactivateAllUIBtn);
  OPTIONAL_FIELD(Ref<class Button>, LinkAccountBtn);
  FIELD(Ref<Object>, VillageExitBtn);

  // --- Locks. A content is locked while its lock is shown.
  FIELD(Ref<Object>, HeroButtonLock);
  FIELD(Ref<Object>, HeroButtonUnLock);
  FIELD(Ref<class Skeleton>, HeroButtonUnlockAnim);
  FIELD(Ref<Object>, FarmingButtonLock);
  FIELD(Ref<Object>, FarmingButtonUnLock);
  FIELD(Ref<class Skeleton>, FarmingButtonUnlockAnim);
  FIELD(Ref<Object>, ShopButtonLock);
  FIELD(Ref<Object>, ShopButtonUnLock);
  FIELD(Ref<class Skeleton>, ShopButtonUnlockAnim);
  FIELD(Ref<Object>, SummonButtonLock);
  FIELD(Ref<Object>, SummonButtonUnlock);
  FIELD(Ref<class Skeleton>, SummonButtonUnlockAnim);
  FIELD(Ref<Object>, DragonButtonLock);
  FIELD(Ref<Object>, DragonButtonUnlock);
  FIELD(Ref<class Skeleton>, DragonButtonUnlockAnim);
  FIELD(Ref<Object>, DungeonButtonLock);
  FIELD(Ref<Object>, DungeonButtonUnLock);
  FIELD(Ref<class Skeleton>, DungeonButtonUnlockAnim);
  FIELD(Ref<Object>, TownButtonLock);
  FIELD(Ref<Object>, TownButtonUnLock);
  FIELD(Ref<class Skeleton>, TownButtonUnlockAnim);
  FIELD(Ref<Object>, OfflineButtonLock);
  FIELD(Ref<Object>, OfflineButtonUnlock);
  FIELD(Ref<class Skeleton>, OfflineButtonUnLockAnim);
  FIELD(Ref<Object>, WorldBossButtonLock);
  FIELD(Ref<Object>, WorldBossButtonUnlock);
  FIELD(Ref<class Skeleton>, WorldBossButtonUnlockAnim);
  FIELD(Ref<Object>, GuildButtonLock);
  FIELD(Ref<Object>, GuildButtonUnLock);
  FIELD(Ref<class Skeleton>, GuildButtonUnlockAnim);
  FIELD(Ref<Object>, PVPButtonLock);
  FIELD(Ref<Object>, PVPButtonUnlock);
  FIELD(Ref<class Skeleton>, PVPButtonUnlockAnim);
  FIELD(Ref<Object>, TowerButtonLock);
  FIELD(Ref<Object>, TowerButtonUnlock);
  FIELD(Ref<class Skeleton>, TowerButtonUnlockAnim);
  FIELD(Ref<Object>, EquipmentBoxLock);
  FIELD(Ref<Object>, EquipmentBoxUnlock);
  FIELD(Ref<class Skeleton>, EquipmentBoxUnlockAnim);

  // --- Red dots: there is something to do. New dots: it has opened and was not visited yet.
  FIELD(Ref<Object>, HeroNotice);
  FIELD(Ref<Object>, SummonNotice);
  FIELD(Ref<Object>, GuildNotice);
  FIELD(Ref<Object>, DragonNotice);
  FIELD(Ref<Object>, DungeonNotice);
  FIELD(Ref<Object>, TownNotice);
  FIELD(Ref<Object>, TowerNotice);
  FIELD(Ref<Object>, WorldBossNotice);
  FIELD(Ref<Object>, PVPNotice);
  FIELD(Ref<Object>, ShopNotice);
  FIELD(Ref<Object>, EquipmentBoxNotice);
  FIELD(Ref<Object>, FarmingNotice);
  FIELD(Ref<Object>, DailyQuestNotice);
  FIELD(Ref<Object>, WeeklyQuestNotice);
  FIELD(Ref<Object>, TutorialQuestNotice);
  FIELD(Ref<Object>, NewMapQuestNotice);
  FIELD(Ref<Object>, RouletteNotice);
  FIELD(Ref<Object>, ConsumeEventNotice);
  FIELD(Ref<Object>, TotalSpendNotice);
  FIELD(Ref<Object>, FirstBuyCharNotice);
  FIELD(Ref<Object>, PassNotice);
  FIELD(Ref<Object>, FundNotice);
  FIELD(Ref<Object>, MembershipNotice);
  FIELD(Ref<Object>, StageRankRubyNotice);
  FIELD(Ref<Object>, SideMenuNotice);
  FIELD(Ref<Object>, EquipmentStepupDot);
  FIELD(Ref<Object>, OfflineNotice);
  FIELD(Ref<Object>, HeroNewDot);
  FIELD(Ref<Object>, SummonNewDot);
  FIELD(Ref<Object>, GuildNewDot);
  FIELD(Ref<Object>, DragonNewDot);
  FIELD(Ref<Object>, DungeonNewDot);
  FIELD(Ref<Object>, VillageNewDot);
  FIELD(Ref<Object>, TowerNewDot);
  FIELD(Ref<Object>, WorldBossNewDot);
  FIELD(Ref<Object>, ArenaNewDot);
  FIELD(Ref<class Label>, PVPIconTimer);
  // The dots inside the side menu, handed over when that window has been made.
  Ref<Object> UpdateNoteNotice, MailNotice, NewProfileNotice;

  // --- The top bar.
  FIELD(Ref<Object>, OriginProfile);
  FIELD(Ref<Object>, GoldIcon);
  FIELD(Ref<Object>, DiaIcon);
  FIELD(Ref<class Label>, Nickname);
  FIELD(Ref<class Label>, PromotionName);
  FIELD(Ref<class Label>, PlayerLevelText);
  FIELD(Ref<class Label>, CombatPower);
  FIELD(Ref<class Label>, Gold);
  FIELD(Ref<class Label>, Dia);
  FIELD(Ref<class Label>, ExpText);
  FIELD(Ref<class Image>, CurrProfileIcon);
  FIELD(Ref<class Image>, PromotionIcon);
  FIELD(Ref<class Image>, ExpGauge);
  FIELD(Ref<class Skeleton>, MembershipMedal);
  // What takes the place of the profile on the guild's map.
  FIELD(Ref<Object>, GuildProfile);
  FIELD(Ref<Object>, NoGuild);
  FIELD(Ref<Object>, HasGuild);
  FIELD(Ref<class Label>, GuildName);
  FIELD(Ref<class Label>, GuildGold);
  FIELD(Ref<class Label>, GuildDia);
  FIELD(Ref<class Label>, GuildNickname);
  FIELD(Ref<class Label>, GuildPlayerLevel);
  FIELD(Ref<class Label>, GuildLevel);
  FIELD(Ref<class Label>, GuildExp);
  FIELD(Ref<class Image>, GuildSymbol);
  FIELD(Ref<class Image>, GuildFlag);
  FIELD(Ref<class Image>, GuildMyProfile);
  FIELD(Ref<class Image>, GuildExpFill);

  // --- The equipment box, and the panel above it with the newest piece that beats a worn one.
  FIELD(Ref<class Label>, BoxCount);
  FIELD(Ref<class Label>, BoxLevelText);
  FIELD(Ref<class Label>, RecentGetEquipmentLevel);
  FIELD(Ref<class Label>, GetEquipmentCount);
  FIELD(Ref<class Label>, EquipmentSellGoldText);
  FIELD(Ref<Object>, BoxLevelUpEffect);
  FIELD(Ref<Object>, EquipmentBoxButtonNotice);
  FIELD(Ref<class Image>, RecentGetEquipment);
  FIELD(Ref<class Image>, RecentGetEquipmentIcon);
  FIELD(Ref<class Skeleton>, EquipmentGetFx1);
  FIELD(Ref<class Skeleton>, EquipmentGetFx2);
  FIELD(Ref<class WidgetGroup>, EquipmentSellGoldIcon);
  // Seconds between two batches of boxes that open by themselves.
  FIELD(float, AutoCreateWaitTime, 2);

  // --- The battle.
  FIELD(std::vector<Ref<class SkillSocket>>, SkillSockets);
  FIELD(Ref<class Button>, AutoCombatButton);
  FIELD(Ref<class Button>, DragonSkillButton);
  FIELD(Ref<class Button>, AutoDragonSkillButton);
  FIELD(Ref<Object>, AutoButtonLock);
  FIELD(Ref<Object>, DishGroup);
  FIELD(Ref<class WidgetGroup>, AutoCombatWarning);
  FIELD(Ref<class Label>, AutoCombatWarningText);
  FIELD(Ref<class Label>, KillCountText);
  FIELD(Ref<class Label>, DishStat);
  FIELD(Ref<class Image>, DragonButtonIcon);
  FIELD(Ref<class Image>, DishIcon);
  FIELD(Ref<class Image>, DishBG);
  FIELD(Ref<class KillEvent>, EnemyKillEvent);

  // --- Effects.
  FIELD(Ref<Object>, CoinEffectTransform);
  FIELD(Ref<class Template>, CoinEffect);
  FIELD(Ref<class Template>, RubyEffect);
  FIELD(Ref<class Label>, GoldPlus);
  FIELD(Ref<class Label>, RubyPlus);
  FIELD(Ref<class Skeleton>, GoldPlusEffect);
  FIELD(Ref<class Skeleton>, RubyPlusEffect);
  FIELD(Ref<class Skeleton>, LevelUpUIFx);
  FIELD(Ref<class Skeleton>, LevelUpTextFx);
  // The flying icons that are out of their pool.
  std::vector<Ref<Object>> PersistentEffectList;
  // The side messages on the screen, the newest first.
  std::vector<Ref<class SideMessenger>> MessengerList;
  // True until side messages have been shown once. Until then, they list the temple's buffs when a stage loads or the
  // dungeon list closes.
  FIELD(bool, EnableMessenger, true);

  bool InitialPopupLoad = false;
  bool AutoCombat = false, IsAutoSkill = false, AutoDragonSkill = false;
  // The power-save screen is up.
  bool IsSaveMode = false;
  // Nobody has touched the screen for the time of power saving, also where the player has switched that off. Idle time
  // grows only in the scenes "Stage" and "Village"; in the others it keeps its value until the next touch.
  bool IsUnattended() const;
  // Ends when nobody has touched the screen for the time of power saving, counted from this call; at once while the
  // power-save screen is up. For whatever holds up the hero until the player has seen it.
  Routine UntilUnattended();

  void Initialize();
  // Only the first call binds.
  void BindUIEventListener() { buttons.BindUIEventListener(); }
  // No window covers the main screen. Information cards, banners and toasts do not count.
  bool IsAllPopupClosed();
  // True while the player looks at a normal stage, without windows or guides: the moment for news that can wait.
  bool IsStageInSight();

  // --- What is shown over everything.
  // The veil darkens to `color`, an alpha, when that is above 0.
  void ActivateLoading(bool shouldActivate, float color = 0);
  void ActivateMessage(std::string str, float pos = 0, bool activateWarning = false, float fadeTime = 0.5f);
  void ActivateCombatPowerAlert(std::int64_t prevPower, std::int64_t currPower);
  void ActivateCombatPowerAlert(std::string_view statTitle, std::string_view stat);
  // `content` is what has opened. The banner is left out when the player has visited that before the banner's turn. For
  // a tab of the hero or dragon window, and without `content`, it always shows.
  void ActivateContentAlert(std::string icon, std::string str, Action action = {}, std::string_view content = {});
  void ActivateWorldChatMsg(std::string str, float pos, float fadeTime);
  void ActivateTempleMessenger();
  void ActivateMessenger(std::vector<MessengerData> messages);
  void ActivatePolicyPopup();
  void ActivatePlatformSelect();
  void DeactivatePlatformSelect();
  void ActivateMailPopup();
  void DeactivateMailPopup();
  void ActivateMembershipLevelUp(int membershipLevel);

  // --- What an item is. A key that stands for nothing shows nothing.
  void ShowItemInfo(int itemKey);
  // Makes a tap on `parent` show the item's card, or run `callback` instead. A later call for the same widget replaces
  // the earlier one.
  void AddItemInfo(Ref<Object> parent, int itemKey, std::function<void()> callback = {});
  void ActivateInformationPopup();
  void DeactivateInformationPopup();
  void ActivateAssetDetailInformationPopup();
  void DeactivateAssetDetailInformationPopup();

  // --- Layouts.
  void SetGameUIPlayMod();
  void SetGameUIDungeonMod();
  void SetGameUIPVPMod();
  void ActivateStageContent(bool shouldActivate);
  void ActivateAllUI(bool shouldActivate);
  void TransparentGameUI(bool isTransparent);
  void TransparentGeneralUI(bool isTransparent);
  void TransparentEquipmentUI(bool isTransparent);
  void TransParentStageUI(bool isTransparent);
  void CheatTransparentGameUI(bool isTransparent);

  // --- The top bar. However often a balance changes, its label is written once, at the end of the frame.
  void ChangeGold(double gold);
  void ChangeDia(std::int64_t dia);
  void ChangeBoxCount(int value);
  // One level at most; the surplus is kept.
  void UpdateExp(double add);
  int GetMaxExp();
  void SetExp();
  void UpdatePlayerLevel();
  void UpdateCombatPower();
  void UpdatePromotion();
  void UpdateProfileIcon();
  void UpdateMembershipMedal();
  // Null for a player without a guild.
  void SetGuildProfile(const GuildData* data);
  void DeactivateGuildProfile();
  void ActivateDishUI(const DishData& dishData);
  void DeactivateDishUI();

  // --- Effects. They only show what has been granted already.
  void ActivateLevelUpEffect();
  void SetLevelUpEffectSize();
  void RestoreUIEffectToPool();
  void ActivateCoinEffect(double amount);
  void ActivateGoldPlus(double amount);
  void ActivateRubyPlus(double amount);
  void ActivateDiaEffect(std::int64_t dia);

  // --- The battle.
  void CheckAutoCombat();
  void SetAutoCombatAnim();
  void ActivateAutoCombatWarning(std::string_view str);
  void CheckUnlockDragonAuto();
  void SetAutoDragonSkillButtonAnim();
  void UpdateDragonButtonIcon();
  void ActivateDragonSkillButton();
  void SetDragonSkillButton();
  void DeactivateDragonSkillButton(bool animation);
  void ActivateAutoDragonSkillButton(bool shouldActivate);
  void TransformPlayer();
  METHOD(TransformPlayer);
  void UpdateSkillSocket(const std::vector<int>& skillList);
  void UpdateDailyKillCount(int add);
  void SetKillCountText();
  // In game time. A countdown that is stopped or replaced does not run its action.
  void StartStageTimer(double time, Action timeOutAction);
  void StopStageTimer();
  void CheckPowerSaveMode();
  void ActivatePowerSaveMode();

  // --- The equipment box.
  void ActivateAutoCreateEquipment();
  void StopAutoCreateEquipment();
  void UpdateLastAddedEquipment();
  void SetEquipmentBoxButtonAnim();
  void CheckEquipmentBoxNoticeState();
  void CheckBoxLevelUp();
  void SetBoxLevel();

  // --- Unlocks: at once, or with the animation and what follows it.
  void CheckTutorial();
  void CheckLevelContentOpen();
  void UnlockHero(bool anim);
  void UnlockFarming(bool anim);
  void UnlockShop(bool anim);
  void UnlockSummon(bool anim);
  void UnlockDragon(bool anim);
  void UnlockDungeon(bool anim);
  void UnlockTown(bool anim);
  void UnlockOfflineReward(bool anim);
  void UnlockWorldBoss(bool anim);
  void UnlockGuild(bool anim);
  void UnlockPVP(bool anim);
  void UnlockTower(bool anim);
  void UnlockEquipmentBox(bool anim);
  void CheckDefaultChannel(bool anim);
  void SetChannelContentButtons(bool shouldActivate);
  void CheckNotiReward();

  // --- Notice dots. However often one of these is asked for, it is worked out once, at the end of the frame.
  void CheckHeroNotice();
  void CheckDragonNotice();
  void CheckDragonRelicNotice();
  void CheckEquipmentBoxNotice();
  void CheckShopNotice();
  void CheckPassNotice();
  void CheckFundNotice();
  void CheckMembershipNotice();
  void CheckDailyQuestNotice();
  void CheckWeeklyQuestNotice();
  void CheckNewMapQuestNotice();
  void CheckTutorialQuestNotice();
  void CheckDungeonNotice();
  void CheckTowerNotice();
  void CheckWorldBossNotice();
  void CheckStageRankRubyNotice();
  void CheckTownNotice();
  void CheckCanHarvest();
  void CheckGuildNotice();
  // These work at once: they write state, ask the server, or decide what others read.
  void CheckSummonNotice();
  void CheckTotalSpendNotice();
  void CheckFirstBuyCharNotice();
  void CheckRouletteNotice();
  void CheckConsumeEventQuestNotice();
  void CheckEquipmentStepUpNotice();
  void CheckFarmingNotice();
  void ActivateFarmingNotice();
  void DeactivateFarmingNotice();
  void CheckPVPTimer();
  void CheckMailNotice();
  void CheckUpdateNotice();
  void CheckSideMenuNotice();
  void CheckLinkAccountNotice();
  void CheckLinkAccountButton();
  void CheckNewProfileNotice();
  void CheckNewProfileIconOpen();

  void OnStart() override;
  void OnFrame() override;
  void OnLateFrame() override;

  // Runs `refresh` at the end of the frame, once however often it has been asked for.
  using Refresh = void (*)(HUD&);
  void RefreshLater(Refresh refresh);

 private:
  void BindButtons();
  void BindCombatButtons();
  void ToggleAutoCombat();

  UIEventListenerBinder buttons{[this] { BindButtons(); }};
  std::vector<Refresh> outdated;
  double latestGold = 0;
  std::int64_t latestDia = 0;
  int latestBoxes = 0;
  float autoCombatWaitTime = 0, powerSaveTime = 0;
  bool wasOnTutorial = false;
  bool canLinkAccountNotice = false;
  RoutineHandle autoCreateEquipmentRoutine, stageTimerRoutine, messengerRoutine, appearRoutine;
  Tween sec;
};

}  // namespace kestrune
