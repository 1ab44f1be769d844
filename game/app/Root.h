#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "engine/base/Tasks.h"
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"
#include "engine/scene/Held.h"
#include "engine/ui/TouchSwitch.h"
#include "game/data/Item.h"
#include "game/rules/AssetLog.h"
#include "game/rules/Contents.h"
#include "game/rules/ItemData.h"
#include "game/state/Assets.h"

namespace kestrune {

enum class CustomizeType : int;
enum class DailyQuestType : int;
enum class DragonTrainingStat : int;
enum class LabStat : int;
enum class NewMapQuestType : int;
enum class RelicType : int;
enum class RouletteQuestType : int;
enum class StatType : int;
enum class WeeklyQuestType : int;

ENUM(VersionInfoType, ResVersion, PolicyAgree, ReviewShown);

// The application object: made once by the boot, kept across every scene change, and the way by which everything finds
// the managers, the tables, the player's state and the events of the whole game.
class Root : public Component {
  CONTENT(Root);

 public:
  // Null before the boot has made it; a second root is an error.
  static Root* Instance();

  // --- Parts of the "Root" template.
  FIELD(Ref<class CamController>, CamController);
  FIELD(Ref<class Camera>, MainCam);
  FIELD(Ref<class Camera>, UICam);
  FIELD(Ref<class UIFader>, UIFader);
  FIELD(Ref<class HUD>, HUD);
  FIELD(Ref<class TimeManager>, TimeManager);
  FIELD(Ref<class SceneLoadManager>, SceneLoadManager);
  FIELD(Ref<class SkeletonLoader>, SkeletonLoader);
  FIELD(Ref<class CharacterPrefabLoader>, CharacterPrefabLoader);
  FIELD(Ref<class AttackFxLoader>, AttackFxLoader);
  FIELD(Ref<class HeroSkillLoader>, HeroSkillLoader);
  FIELD(Ref<class SFXManager>, SFXManager);
  FIELD(Ref<Object>, JoyStickCanvas);
  FIELD(Ref<class VirtualJoyStick>, JoyStick);
  FIELD(Ref<class TutorialSystem>, TutorialSystem);
  FIELD(Ref<class UIGuideTutorial>, TutorialUI);
  FIELD(Ref<class Atlas>, UIAtlas);
  FIELD(Ref<class Atlas>, CustomizeAtlas);
  FIELD(Ref<class HttpRequest>, HttpRequest);
  FIELD(Ref<class InAppPurchase>, InApp);
  FIELD(Ref<class AnalyticsManager>, TD);
  FIELD(Ref<class ATTManager>, ATT);
  FIELD(Ref<class InAppReviewManager>, ReviewManager);
  FIELD(Ref<class PushTokenManager>, PushToken);
  FIELD(Ref<class ChatManager>, ChatManager);
  FIELD(Ref<class CDNManager>, CDNManager);
  FIELD(Ref<class SaveManager>, SaveManger);
  FIELD(Ref<class LocalNotificationManager>, localNotification);
  FIELD(Ref<class TransformationData>, TransformationData);
  FIELD(Ref<class DragonSwordData>, DragonSwordData);
  FIELD(bool, TestServerSet, false);
  FIELD(bool, serverData, true);

  // --- Data objects, made by the boot.
  Held<class UserData> UserData;
  Held<class GameData> GameData;
  Held<class RemoteData> RemoteData;
  Held<class GuildInfo> GuildInfo;
  Held<class UserInfo> UserInfo;
  Held<class Ranking> Ranking;
  Held<class MailInfo> Mail;
  Held<class PVPPlayerData> PVPEnemyData;

  // --- What the boot waits for.
  // New tables replace the old ones only when all of them are sound; otherwise TableFaults says what is wrong.
  Routine LoadGameData();
  std::vector<std::string> TableFaults;
  // A failure is only logged.
  static Routine WaitForTask(Task<> task);
  Routine LoadAccountInfo();
  // Ends with the state's `DataInit` or its `LoadError`.
  Routine LoadUserData();

  // A guess by names, which also takes some folding phones for emulators.
  static bool IsEmulator();
  static bool IsEmulator(std::string model, std::string name, std::string system);

  void OnCreate() override;

  // --- Assets. Each adds, or spends when the number is below 0: then false tells that there is not enough, and nothing
  // has changed. `subContents` goes to the server's report only.
#define ASSET(Grant, Name, Field, Type, Start) \
  bool Grant(Type add, Contents contents = {}, std::string_view subContents = {}, bool log = true);
  CURRENCIES(ASSET)
#undef ASSET
  // Purchases can only be added, never spent.
#define ASSET(Grant, Name, Field, Type, Start) \
  void Grant(Type add, Contents contents = {}, std::string_view subContents = {}, bool log = true);
  PURCHASES(ASSET)
#undef ASSET
  void AddRubyFundExp(std::int64_t add);
  void AddBoxFundExp(int add);
  void AddDragonFruitFundExp(int add);
  // 0 to 4, by the stars of all memberships ever bought.
  int GetMembershipLevel() const;
  static int GetMembershipLevel(int stars);

  // --- Rewards by key: assets, costumes, dragons, cards. Each brings one line for the reward window, and none when
  // nothing was given.
  void SetRewardItemDatas(int key, int count, std::vector<ItemData>& rewards, Contents contents = {},
                          std::string_view subContents = {}, bool log = true);
  // Opens the reward window.
  void AddRewardByItemKey(int key, int count, Contents contents = {});
  // Assets only. The ID of the line is 0 when there is no such thing to give.
  ItemData AddRewardByID(Item itemType, int count, Contents contents = {}, std::string_view subContents = {},
                         bool log = true);
  // Only makes the line for the reward window, and grants nothing.
  ItemData GetItemData(const struct ItemTableData& row, int count) const;
  void AddDroppedItem(Item itemType, int count);
  void AddCookIngredient(int id, int count);

  // --- Cards, costumes and dragon levels. Further copies of a card are its experience.
  void AddCoworkerCard(int id, int count = 1);
  void AddHeroSkillCard(int id, int count = 1);
  void AddDragonRelicCard(int id);
  void AddDragonSwordRune(int id);
  void AddJewel(int id);
  void AddInitialCard();
  void AddInitialCustom();
  void AddCustomizeItems(int id);
  void AddCustomNewDic(int id);
  // Dresses the hero as his class does; the caller redraws him.
  void SaveHeroCostume();
  void SaveCustomizeAttachment(CustomizeType type, int id);
  void SaveCustomizeInfo(CustomizeType type, int id);
  void UpgradeDragonLevel();

  // --- Chance. Grades count from 0.
  int GetRandomGachaGrade(int level) const;
  int GetRandomDragonRelicGrade() const;
  int GetHighestEquipmentCreateGrade() const;
  int GetRandomTempleBuffGrade() const;
  int GetRandomDishGrade() const;
  // These count the draws without a good grade: the tenth always brings one. In the last box the sixtieth draw without
  // a very good grade brings one, unless it is also such a tenth.
  int GetRandomJewelGrade(int box);
  int GetRandomRuneGrade(int box);

  // --- Equipment.
  int GetEquipmentEID() const;
  // Null when the bag cannot take more.
  Held<struct Equipment> AddEquipment(int eid);
  bool IsUsableEquipmentID(int id) const;
  std::vector<Held<struct Equipment>> GetEquipmentsExceptSlot() const;
  bool IsInvenEquipmentFull() const;
  double GetBoxLevelUpGoldAmount() const;

  // --- The ends of battle modes. Each pays and returns what is to be shown.
  std::vector<ItemData> AddDungeonReward();
  std::vector<ItemData> GetGuildBossReward();
  std::vector<ItemData> GetGuildDungeonReward(int idx);
  std::vector<ItemData> AddWorldBossPlayReward();

  // --- What comes back with time.
  void RefreshDailyData();
  void RefreshCustomHourData();
  void RefreshWeeklyData();
  int GetDungeonMaxTicket() const;
  int GetLumberyMaxTicket() const;
  int GetFishingMaxTicket() const;
  int GetCookMaxTicket() const;

  // --- Quests. `Add...` counts deeds, `Set...` takes a level that has been reached.
  void AddDailyQuestProgress(DailyQuestType type, int add);
  void AddWeeklyQuestProgress(WeeklyQuestType type, int add);
  void SetWeeklyQuestProgress(WeeklyQuestType type, int value);
  void AddWeeklyAllClearedProgress(int day, int add);
  void AddRouletteQuestProgress(RouletteQuestType type, int add);
  void SetNewMapQuestProgress(NewMapQuestType type, int value);
  void InitNewMapQuestProgress();
  // `type` names the tickets that were spent: 0 skill, 1 coworker, 2 relic.
  void AddEventQuestProgress(int type, int add);
  bool CanClearEventQuestStep(int step) const;
  bool CanAttendConsumeEvent() const;
  bool CanAttendTotalSpend() const;
  bool CanAttendRouletteEvent() const;

  // --- The way through the stages. Progress counts stage x 10 + section.
  void SetCurrentStage(int stage);
  void SetCurrentSection(int section);
  void UpdateMaxStage(int progress);
  // The last map that is open on the player's channel.
  int GetMaxMapIdx() const;
  // Ranks are closed for ten minutes before and after a day or a week ends.
  bool IsDailyRankResetTime() const;
  bool IsWeeklyRankResetTime() const;
  void SetContentNew(std::string_view name, bool isNew);

  // --- The hero's stats, with everything that raises them. Chances and bonuses are in percent.
  double GetHeroAtk() const;
  double GetHeroHP() const;
  double GetHeroDEF() const;
  double GetHeroCRI() const;
  double GetHeroCriDmg() const;
  double GetHeroAvoidance() const;
  double GetHeroAccuracy() const;
  double GetHeroBonusSkillDmg() const;
  double GetHeroMoveSpeed() const;
  float GetBonusBossDamagePercent() const;
  // What counts only where players are compared.
  float GetHeroPVPStat(StatType stat) const;
  // The combat power: all stats as one number.
  std::int64_t GetAllCombatPower() const;
  // Writes down what other players see.
  void UpdatePlayerStat();

  // --- What raises the stats. The numbers 0, 1, 2 stand for attack, hit points and defence.
  float GetTrainedStat(int idx) const;
  // -1 stands for the present dragon.
  float GetTrainedDragonStat(DragonTrainingStat stat, int dragon) const;
  float GetDragonStatPercentFromRelic(RelicType type) const;
  float GetLabBonusStat(LabStat stat) const;
  float GetEquippedCoworkerBonusPercent(StatType stat) const;
  float GetJewelBonusPercent(StatType stat) const;
  float GetTempleBonusAtkStat() const;
  float GetTempleBonusHPStat() const;
  float GetTempleBonusDEFStat() const;
  float GetTempleBonusCriStat() const;
  float GetTempleBonusCriDmgStat() const;
  float GetTempleBonusSkillDmgStat() const;
  float GetTempleBonusCoworkerDmgStat() const;
  float GetTempleBonusGoldStat() const;
  float GetTempleBonusSpeedStat() const;
  float GetTempleBonusAccuracyStat() const;
  float GetTempleBonusAvoidanceStat() const;
  float GetBonusDamageByDragonLevel() const;
  float GetBonusHPByDragonLevel() const;
  float GetBonusDEFByDragonLevel() const;
  float GetBonusDamageByDragonSword() const;
  float GetBonusHPByDragonSword() const;
  float GetBonusDEFByDragonSword() const;
  float GetCustomizeBonus(int idx) const;
  float GetAllBonusStatPercent() const;
  float GetSkillHeroStatPercent() const;
  float GetCoworkerHeroStatPercent() const;
  float GetRelicHeroStatPercent() const;
  float GetSwordRuneHeroStatPercent() const;

  // --- What the notice dots ask.
  bool CanPlantFarm() const;
  bool CanHarvestFarm() const;
  bool HasUpgradableLab() const;
  bool HasEmptyDragonTripRegion() const;
  bool HasDragon(int idx) const;
  bool HasUpgradableStat() const;
  bool IsCharacterMaxTrained() const;
  bool HasUpgradableSkill() const;
  bool HasUpgradableCoworker() const;
  bool HasEmptySkillSlot() const;
  bool HasEmptyCoworkerSlot() const;
  bool HasClearablePromotion() const;
  bool HasNewCustomSet() const;
  bool HasNewCustomizeItem(CustomizeType type) const;
  // Of any kind but shields, because the costume window has no tab in which the player could see them.
  bool HasNewCustomizeItem() const;
  // Of a kind that the slot still takes.
  bool HasUnEquippedSlotJewel(int slot) const;
  int GetSameStatJewelCountInSlot(int jewel, int slot) const;
  bool HasUpgradableDragonStat() const;
  bool HasUpgradableDragonSwordStat() const;
  bool HasUpgradableDragonRelic() const;
  bool HasUpgradableDragonSwordRune() const;
  bool HasEmptyRelicSlot() const;
  bool HasEmptyRuneSlot() const;
  int GetUnlockedDragonCount() const;
  std::vector<struct Dragon> GetAllUnlockedDragons() const;
  bool CanGetWeeklyMissionCustom() const;
  bool CanGetNewMapQuestCustom() const;
  bool CanGetStagePassReward() const;
  bool CanGetLevelPassReward() const;
  bool CanGetBoxPassReward() const;
  bool CanGetSkillPassReward() const;
  bool CanGetCoworkerPassReward() const;
  bool CanGetRubyFundReward() const;
  bool CanGetBoxFundReward() const;
  bool CangetDragonFruitFundReward() const;
  bool CanGetMemVipReward() const;
  bool CanGetDailyMemberShipReward() const;
  bool CanGetTotalSpendReward() const;
  // Whether bought goods with this asset still wait in the mailbox.
  bool IsIAPAssetInMail(int asset) const;

  // --- Changes of place, behind a veil. All battles but the world boss take place in the scene "Stage".
  // The dungeon is that of DungeonIdx and DungeonLevel; `isPrevStage` only changes the picture on the veil.
  void LoadStage(bool isDungeon, bool isPrevStage);
  void LoadDungeon(int idx, int dungeonLevel);
  void LoadTower(int floor);
  void LoadGuildBoss();
  void LoadGuildDungeon();
  void LoadPVPStage();
  void LoadStageFromPVP();
  // These wait in game time, and do nothing while another change is under way.
  void LoadPlayStageAfterTime(Action dungeonClearAction, float timeCount);
  void LoadNextStageAfterTime();
  void LoadPrevStageAfterTime();
  void LoadTowerAfterTime(int tower, float time);
  void LoadPVPStageAfterTime(float time);
  // The town or, in the same scene, the guild's map. The action runs when the player is there.
  void LoadVillage(bool loadGuild, Action sceneChangeAction = {});
  void LoadVillageAfterTime(float time, bool loadGuild, Action sceneChangeAction = {});
  // Cancels the latest LoadVillageAfterTime if it still waits.
  void StopLoadVillage();
  void LoadLumbery();
  void LoadWorldBoss();
  void LoadCustomize();
  void LoadStageSelect();
  // Starts the game anew. The action runs when the screen is covered.
  void LoadSplash(Action fadeOutAction = {});
  void LoadSplashImmediate(Action fadeOutAction = {});
  // Switched off, it lets no touch through but to dialogs.
  TouchSwitch EventSystem;

  // --- Popups: windows that are made from a template while frames go on, and belong to the content windows. The caller
  // gets null when there is no such template.
  template <class T>
  void CreatePopup(std::string path, Ref<Object> parent, std::function<void(Ref<T>)> onCompleted = {}) {
    CreatePopup(std::move(path), parent, [onCompleted](Ref<Object> made) -> Ref<Component> {
      const Ref<T> popup = made ? made->Get<T>() : Ref<T>();
      if (onCompleted) onCompleted(popup);
      return popup ? Ref<Component>(popup.Get()) : Ref<Component>();
    });
  }
  // Forgets and destroys a window that was made by CreatePopup.
  void RemovePopup(Ref<Component> comp);
  void ReorderPopups();

  // --- The whole picture turns grey when a fight is lost; every place change brings its colours back.
  void DowngradeVolumeColor();
  void ResetVolumeColor();
  // The only way to change the pace of the game.
  void SetTimeScale(float timeScale);
  // Gives unused memory back in the background; the first one only while ClearAtlasCache is set.
  void CleanAtlases();
  void CleanAtlasCache();

  // --- What the device remembers apart from the account. An entry reaches the file with the next SaveVersionData.
  Routine LoadVersionInfo();
  void SetVersionInfo(VersionInfoType info, std::string value);
  void SaveVersionData();

  // --- Automatic saves. The application calls the two hooks, and waits for them.
  void StartAutoSave();
  void OnApplicationPause(bool pause);
  void OnApplicationQuit();

  // --- Raised with the new balance after every change.
  Event<double> OnChangeGold;
  Event<std::int64_t> OnChangeDia, OnChangeWood, OnChangeRock;
  Event<int> OnChangeTrainingCoin, OnChangeBox, OnChangeSkillTicket, OnChangeCoworkerTicket, OnChangeAccelerateTicket,
      OnChangeLumberyTicket, OnChangeDragonFruit, OnChangeDragonTear, OnChangeDragonSoul, OnChangeDragonPie,
      OnChangeDragonSkin, OnChangeDungeonTicket1, OnChangeDungeonTicket2, OnChangeDungeonTicket3,
      OnChangeDungeonTicket4, OnChangeDungeonTicket5, OnChangeRelicTicket, OnChangeRuneTicket, OnChangeDragonCrops,
      OnChangeFertBasic, OnChangeFertPro, OnChangeSeedBasic, OnChangeSeedMid, OnChangeSeedHigh, OnChangeFarmHammer,
      OnChangeAnimalCoin, OnChangeRouletteCoin, OnChangePVPTicket, OnChangePVPCoin, OnChangeGuildDungeonTicket,
      OnChangeGuildBossTicket, OnChangeFishingHammer, OnChangeCostumeTicket, OnChangeTowerCoin, OnChangeWorldBossTicket,
      OnChangeGuildCoin, OnChangeEquipmentDia, OnChangeJewelKey1, OnChangeJewelKey2, OnChangeJewelKey3,
      OnChangeEventCoin;

  // --- Raised when a content opens while the game runs, so that windows update their locks.
  Event<> OnOpenContent;

  // --- Where the player is, and what the next battle is.
  Action OnSceneStageActiveAction;
  bool IsLoadingStage = false, IsLoadingSplash = false, IsLoadingChallengeStage = false;
  std::string LoadingLocation;
  int DungeonIdx = 0, DungeonLevel = 0, GuildDungeonIdx = 0, GuildDungeonLevel = 0, GuildBossLevel = 0;
  int StageClearCount = 0;
  bool IsOnTutorial = false, MoveStageFromVillage = false, StageAutoCombat = false;
  bool ClearAtlasCache = true;
  bool disableDamageText = false;
  bool LoadFromUserJson = false;
  std::string DataJson;
  int DeviceLanguage = 10;
  bool PlayfromDefaultChannel = false;
  double DefaultCriDmg = 150;
  std::map<VersionInfoType, std::string> VersionInfoDic;
  bool VersionInfoInit = false;
  bool AppPause = false;
  std::int64_t AppPauseTime = 0;

 private:
  template <class Amount>
  bool ChangeAsset(Item asset, Amount& balance, const Event<Amount>& onChange, Amount add, Contents contents,
                   std::string_view subContents, bool log);
  void AddPurchase(Item asset, int& owned, int add, Contents contents, std::string_view subContents, bool log);
  // False for a name that stands for no asset.
  bool CallMethodByString(std::string_view name, int count, Contents contents, std::string_view subContents, bool log);
  void AddCostumeReward(int id, int count, std::vector<ItemData>& rewards);
  void AddDragonReward(int idx, std::vector<ItemData>& rewards);
  void MoveWeeklyQuests(WeeklyQuestType type, const std::function<int(int)>& next);
  bool HasNewCustomize(const std::function<bool(CustomizeType)>& isAsked) const;
  bool IsDragonOwned(const struct TransformationDataContainer& dragon) const;
  bool IsDragonUnlocked(int place) const;

  AssetLog assetLog;
  // Windows that live for the whole run may still hold their rows.
  std::vector<Held<class GameData>> formerTables;

  void CreatePopup(std::string path, Ref<Object> parent, std::function<Ref<Component>(Ref<Object>)> take);
  Routine LoadAndInstantiate(std::string path, Ref<Object> parent, std::function<Ref<Component>(Ref<Object>)> take);
  Routine SaturationRoutine();

  RoutineHandle volumeRoutine, stopLoadVillageRoutine;

  Routine AutoSaveRoutine();
  void SaveBeforeLeaving();

  RoutineHandle autoSaveRoutine;
};

}  // namespace kestrune
