#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/base/Decimal.h"
#include "engine/base/Json.h"
#include "engine/scene/Enum.h"
#include "engine/scene/Held.h"
#include "game/data/CustomizeType.h"
#include "game/data/HeroClass.h"
#include "game/data/Item.h"
#include "game/data/Tutorial.h"
#include "game/data/records/QuestData.h"
#include "game/state/Assets.h"
#include "game/state/Cards.h"
#include "game/state/Dragon.h"
#include "game/state/Equipment.h"
#include "game/state/FarmData.h"
#include "game/state/FusionRune.h"
#include "game/state/Lab.h"
#include "game/state/PVPRecord.h"
#include "game/state/QuestRecords.h"
#include "game/state/StateTables.h"

namespace kestrune {

class PVPPlayerData;

// The player's whole saved state. Everything reads it directly and changes it only through SaveManager.
class UserData {
 public:
  // The save topics: each is one document.
  INNER_ENUM(DataType, Property, Equipment, Coworker, HeroSkill, Dragon, Item, Quest, Time, Customize, ContentInit,
             DragonSwordRune, DragonRelic, Farm, Lab, Temple, Store, DragonTrip, Jewel, Fishing, Cook, AD, UserInfo,
             EventQuest, BlockedUser, DailyFree, PVPRecords, DragonSword, DailyQuest, WeeklyQuest, RouletteQuest,
             Account);
  INNER_ENUM(AccountInfoType, NickName, PlayerID, AccountID, LoginType, Channel);

  using ItemType = enum Item;

  // A new player, by the tables and the configuration that the root holds.
  UserData();
  // A state that nobody plays, for tools and servers: it marks nothing for a save.
  explicit UserData(StateTables tables);

  StateTables Tables;

  // The state has been loaded; until then nothing is saved.
  bool DataInit = false;
  // What the loading could not read. Then `DataInit` stays false, so that the stored state is left as it is.
  std::string LoadError;
  // The error is that the server has left out topics; nothing was read. The player may choose to go on without them.
  bool IsLoadIncomplete = false, AcceptsIncompleteLoad = false;
  // The assets whose amounts the server has brought; a new account has none.
  std::vector<enum Item> KnownAssets;
  // What could not be read of the assets; then the loading fails.
  std::string AssetsError;
  // Names the save that the server had when the state was loaded.
  std::string LoadedSave;
  // The amounts in the server's documents count before those in its list.
  bool BringsAssets = false;
  bool AccountInfoInit = false;
  // There was an account file, but no copy of it could be read. The damaged ones have been set aside.
  bool AccountFileDamaged = false;

  // --- The hero and what fights beside him. Places in decks hold ids, -1 when empty.
  int PlayerLevel = 1;
  double Exp = 0;
  enum HeroClass HeroClass = HeroClass::Novice;
  // What other players see: see Root::UpdatePlayerStat.
  std::vector<double> Stat{40, 6500, 12, 5, 0, 0, 0, 10, 100, 0, 0, 0, 0, 0, 0, 0, 0};
  int CurrentStage = 0, CurrentSection = 0;
  int Promotion = 0, TrainingLevel = 1;
  std::vector<int> TrainingStat = Places(3, 0);
  int ProfileIcon = 0, MembershipStar = 0;
  std::vector<int> EquippedList = Places(9);
  std::vector<EquipmentSlotData> EquipmentSlotDatas;
  std::vector<int> CoworkerList = Places(3), PVPCoworkerList = Places(3), GuildCoworkerList = Places(3),
                   GuildBossCoworkerList = Places(3);
  std::vector<int> HeroSkillList = Places(5), PVPSkillList = Places(5), GuildSkillList = Places(5),
                   GuildBossSkillList = Places(5), WorldBossSkillList = Places(5), TowerSkillList = Places(5);
  std::vector<int> WorldBossDragonList = Places(4);
  int CurrDragonIdx = 0, PVPDragonIdx = 0, GuildDragonIdx = 0, GuildBossDragonIdx = 0;
  int DragonLevel = 1, DragonExp = 0;
  std::vector<int> HasEventDragon;
  std::vector<int> DragonRelicList = Places(6);
  int DragonSword = -1, DragonSwordLevel = 1;
  // Ids up to 9999 are runes of the sword, those from 10000 on are fusion runes.
  std::vector<int> DragonSwordRuneList = Places(6);
  std::vector<FusionRune> FusionRunes;
  std::vector<bool> HasSword = std::vector<bool>(4);
  std::vector<int> HasEventSword, DragonSwordStat = Places(5, 0);

  // --- What the player owns, by id.
  std::vector<Held<Equipment>> InvenEquipmentDic;
  std::map<int, Coworker> CoworkerDic;
  std::map<int, HeroSkill> HeroSkillDic;
  std::map<int, DragonRelic> DragonRelicDic;
  // In both lists, a dragon's index is its id.
  std::vector<Dragon> DragonList;
  std::vector<TripDragon> TripDragonList;
  // How many of each.
  std::map<int, int> DragonSwordRuneDict, JewelDict;

  // --- Assets.
#define ASSET(Grant, Name, Field, Type, Start) Type Field = Start;
  ASSETS(ASSET)
#undef ASSET

  // --- Costumes.
  std::map<CustomizeType, int> CustomizeDic;
  std::vector<int> CustomizeSet{1}, CustomizeItems{500000, 500500, 501000, 501500, 501501, 502000, 503000};
  // Costumes that are lent for a time, with the Unix seconds at which they are gone.
  std::map<int, std::int64_t> LimitTimeCustom;
  std::map<int, bool> CustomNewDic;
  std::map<std::string, bool, std::less<>> ContNewDic;

  // --- Progress and options.
  std::string AppVersion = "0.1";
  // The furthest section: stage x 10 + section.
  int MaxStage = 0;
  int RotateStage = 0, ChallengingStage = 4, NewMapIdx = 0;
  bool IsRotatingStage = false, IsChallenging = false, MaxStageRewardGet = false;
  std::vector<int> NewMapQuestDone = Places(5, 0);
  int BoxLevel = 1, BoxLevelExp = 0, CreateCountOpt = 0, CreateGradeOpt = 0;
  bool AutoCreateOpt = false;
  double EquipmentSalesGold = 0;
  bool BaseCustomSet = false, ShowGachaNotice = true, Cheat = false;
  bool CanSetNewArenaSkill = false, CanSetNewArenaCoworker = false, CanSetNewArenaDragon = false;
  std::vector<bool> PromoMissionCleared = std::vector<bool>(3);
  int SkillGachaLevel = 1, CoworkerGachaLevel = 1, RelicGachaLevel = 1;
  int SkillGachaExp = 0, CoworkerGachaExp = 0, RelicGachaExp = 0;
  int DailyKillCount = 0, KillCountDest = 300, KillRubyReward = 0;
  std::int64_t KillCount = 0;
  std::vector<int> JewelBoxOpenCount = Places(4, 0), RuneCreateCount = Places(4, 0);
  int GuildDonate = 0, BestTowerFloor = 0;
  // The best floor of the last season in which one was won, and the end of that season.
  int TowerSeasonFloor = 0;
  std::int64_t TowerSeasonEnd = 0;
  std::vector<int> DungeonLevel = Places(5, 1), DungeonClearStep = Places(5, 1);
  std::vector<bool> TowerPointRewardGet = std::vector<bool>(5);
  std::map<enum Item, int> DroppedItemList;
  // Saved as true when the server's list has the same amounts as this state. Then the list counts, so that an amount
  // can be corrected there.
  bool AreAssetsListed = true;
  // A number that rises with each save of the account, and the device that has made the last one. They tell whether the
  // server's state is the one that an `OpenSave` goes on from.
  std::int64_t SaveCount = 0;
  std::string SavedBy;
  // The last requests of each device whose results are in this state: a mail's goods, the reward of a fight, the price
  // of a new guild.
  std::vector<std::string> SettledClaims;
  // The guild that the player has founded and paid for.
  int PaidGuild = 0;
  // How many new marks and donations for a guild the player has paid for, on all devices.
  int PaidMarks = 0, PaidDonations = 0;
  std::vector<int> NotiReward = Places(3, 0);
  int NickChange = 0, FirstBuyDraogonIdx = 0;

  // --- Passes, funds and memberships: the last step that was taken.
  int StagePassReward = 0, LevelPassReward = 0, BoxPassReward = 0, SkillPassReward = 0, CoworkerPassReward = 0;
  int PremiumStagePassReward = 0, PremiumLevelPassReward = 0, PremiumBoxPassReward = 0, PremiumSkillPassReward = 0,
      PremiumCoworkerPassReward = 0;
  int RubyFundReward = 0, DragonFruitFundReward = 0, BoxFundReward = 0;
  int PremiumRubyFundReward = 0, PremiumDragonFruitFundReward = 0, PremiumBoxFundReward = 0;
  int RubyFundExp = 0, DragonFruitFundExp = 0, BoxFundExp = 0;
  int RubyFundLv = 1, DragonFruitFundLv = 1, BoxFundLv = 1;
  int MemVipGetReward = 0;
  std::vector<int> MemGetReward = Places(4, 0);
  float TotalSpendPoint = 0;
  Decimal TotalSpendPrice;
  std::vector<int> TotalSpendRewardGet = Places(6, 0);

  // --- Times: Unix seconds as text, "0" when unset.
  std::string AccountInitTime = "0", LastDate = "0", LastPlayTime = "0", BoxLevelUpTime = "0", SwordLevelUpTime = "0",
              NextDungeonResetTime = "0", NextWeeklyResetTime = "0", HeroTrainingTime = "0", WorldBossPlayTime = "0",
              PVPPlayTime = "0", OfflineTime = "0", LumberyBoostTime = "0", FarmBoostTime = "0", FishingBoostTime = "0",
              CookBoostTime = "0", Time_Membership2 = "0", Time_Membership3 = "0", Time_FirstBuyChar = "0",
              Time_FirstBuySlot = "0";
  // The ends of events are Korea Standard Time: "yyyyMMddHHmm".
  std::string TotalSpendEndDate = "202505050000";

  // --- Quests.
  int QuestID = 0, QuestProgress = 0;
  enum QuestType QuestType = QuestType::KillEnemy;
  enum Tutorial Tutorial = Tutorial::Start;
  std::map<int, TutorialQuest> TutorialQuestDic;
  std::vector<struct NewMapQuest> NewMapQuest;
  std::map<int, DailyQuest> DailyQuestDic;
  std::vector<bool> DailyQuestPointRewardGet = std::vector<bool>(5);
  // 0 before the first login, then 1 to 7.
  int WeeklyQuestDay = 0;
  std::map<int, WeeklyQuest> WeeklyQuestDic;
  std::map<int, RouletteQuest> RouletteQuestDic;
  int RoulettePlayCount = 0, RouletteStep = 0;
  std::vector<bool> RouletteRewardGet = std::vector<bool>(5);
  std::string RouletteStartDate = "202504280000", RouletteEndDate = "202505050000";
  int EventStep = 1, EventProgress = 0;
  std::string EndDate = "202505050000";
  std::vector<struct EventQuest> EventQuest;

  // --- The town.
  int FarmLevel = 1, FarmHouseLevel = 1, FarmDogLevel = 1, FarmCarriageLevel = 1, FarmExp = 0;
  std::string HouseUpgradeTime = "0", DogUpgradeTime = "0", CarriageUpgradeTime = "0";
  bool IsHouseUpgrading = false, IsDogUpgrading = false, IsCarriageUpgrading = false;
  std::vector<FarmData> FarmDatas;
  std::vector<AnimalData> AnimalDatas;
  int FishingSpotLevel = 1, FishingTicket = 0, FishingPlayCnt = 0;
  std::string SpotUpgradeTime = "0";
  int CookLevel = 1, CookExp = 0, CookTicket = 3;
  std::vector<int> Dishes, Ingredients;
  int UpgradingLab = -1;
  std::string LabUpgradeTime = "0";
  std::map<int, Lab> LabDic;
  int TempleLevel = 1, TempleExp = 0;
  std::vector<int> TempleCard = Places(6), TempleCardGrade = Places(6, 0);
  // 1 for a chained card, 0 for an open one, and -1 where only the device may know it.
  std::vector<int> TempleCardChained = Places(6);

  // --- The shop: how often each thing was bought.
  std::map<int, int> StoreBuyCountDic, PVPStoreBuyCountDic, GuildStoreBuyCountDic, TowerStoreBuyCountDic,
      IAPBuyCountDic;
  std::vector<int> DailyPackBuyCount, WeeklyPackBuyCount, MonthlyPackBuyCount, EPackBuyCount, ConPackBuyCount,
      ConsumePackBuyCount;
  std::string MonthlyPackResetTime = "0";
  int EquipmentStepup = 0;

  // --- Adverts that may still be watched today.
  int OfflineAd = 2, BoxLevelUpAd = 2, FarmAd = 2, FarmStructureAd = 2, HeroTrainingAd = 2, DragonTrainingAd = 2,
      DragonSwordAd = 2, FishingAd = 2, LabAd = 2, DragonTripAd = 2, RuneAd1 = 2, RuneAd2 = 2, JewelAd1 = 2,
      JewelAd2 = 2;
  std::vector<int> DungeonAds = Places(5, 2);

  // --- Free gifts of the day that were taken.
  int SRankFree = 0, KRankFree = 0, FirstCharFree = 0, FirstDragonFree = 0, FirstSlotFree = 0, RPackFree = 0,
      TotalSpendFree = 0, CostumeFree = 0, PackFree = 0, EventPackFree = 0, ConsumeFree = 0, ConsumeRankFree = 0,
      RuneFree = 0, JewelFree = 0, NewMapFree = 0;

  // --- Players whose chat messages are not shown.
  struct BlockChatUserList {
    int accountID = 0;
    std::string nickName;
    int level = 0, heroClass = 0;
    bool operator==(const BlockChatUserList&) const = default;
  };
  std::vector<BlockChatUserList> BlockedUserList;
  void AddBlockedUser(BlockChatUserList user);
  bool RemoveBlockedUser(int accountID);
  bool IsUserBlocked(int accountID) const;

  // --- The last fights in the arena, the newest first; one for each opponent.
  std::vector<PVPRecord> PVPRecords;
  void AddPVPRecord(const PVPPlayerData& PVPEnemyData, bool isWin);
  // An opponent is left in peace for half an hour.
  bool CanPVPBattle(std::string_view accountID) const;
  // Null for one who was not fought.
  const PVPRecord* GetPVPRecord(std::string_view accountID) const;

  // --- What is owned but unknown to the tables on this device. Play never sees it; it is saved again as it came.
  struct {
    std::map<int, Coworker> Coworkers;
    std::map<int, HeroSkill> HeroSkills;
    std::vector<TripDragon> TripDragons;
    std::vector<FusionRune> FusionRunes;
  } Unknown;

  // --- The account.
  std::map<AccountInfoType, std::string> AccountInfoDic = {{AccountInfoType::LoginType, "guest"}};
  void SetAccountInfo(AccountInfoType accountInfo, std::string value) {
    if (accountInfo == AccountInfoType::Channel) ChosenChannel.clear();
    AccountInfoDic[accountInfo] = std::move(value);
  }
  // Stays in the account file while the game runs on another channel, because the server does not list this one.
  std::string ChosenChannel;
  // Empty for an entry that was never set.
  std::string GetAccountInfo(AccountInfoType accountInfo) const;
  // -1 is the default channel.
  int GetChannel() const;
  // Reads the account file and sets `AccountInfoInit`, whatever it finds.
  void LoadAccountData();
  // Writes nothing before the file has been read: it holds a guest's only proof of who he is.
  bool SaveAccountData();
  // Writes a plain text file beside the account file, so nothing secret belongs there.
  static bool WriteAccountInfo(std::string_view value);

  // --- Loading. Each of the two ends, on a later frame, with `DataInit` or with a `LoadError`.
  void LoadUserDataFromServer();
  // From the device's topic files, when the game runs without a server.
  void LoadUserData();
  // Takes the documents as the server keeps them, by the names of its tables; null stands for a new player.
  void LoadSaveData(const Json& saveData);
  // Sets the assets that the login brought; they count as saved.
  void LoadUserItemDataFromServer(const Json& assets);

  // --- The device's topic files. False when one could not be written; the others are written all the same.
  bool SaveAllData();
  bool SaveLocalData(DataType dataType);

  std::int64_t GetAsset(enum Item itemType) const;

  // The document of a topic as JSON text, from the current state.
  std::string GetSaveData(DataType dataType);
  // Reads one document and repairs what it finds; null changes nothing. Throws a DocumentError.
  void SetSaveData(DataType dataType, const Json& document);
  // For repairs that the next save shall bring to the server.
  void MarkRepaired(DataType dataType) const;
  void MarkRepaired(enum Item asset) const;

  // The server's name for a topic; empty for Item and Account, which it does not keep as documents.
  static std::string_view GetSaveTable(DataType dataType);
  // A date, perhaps with a time down to the hour, the minute, the second or seven decimals, and then perhaps a zone.
  static bool IsValidIso8601(std::string_view input);

 private:
  void InitUserData();
  void Load(const std::function<void()>& readTopics);

  bool isPlayed = false;

  static std::vector<int> Places(int count, int value = -1) { return std::vector<int>(count, value); }
};

}  // namespace kestrune
