#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Json.h"

namespace kestrune {

// Times of events are Korea Standard Time: "yyyyMMddHHmm".
struct ConsumeEventInfoData {
  int Type = 0;
  std::string StartTime, EndTime;
  int ConsumeEventStepReward = 0, ConsumeEventStepRewardCount = 0;
};

struct TotalSpendEventInfoData {
  int Type = 0;
  std::string StartTime, EndTime;
};

struct ChannelData {
  int ID = 0;
  // How crowded it is, as the channel window shows it.
  int Complexity = 0;
  int NameID = 0, FinalStage = 1000;
};

// The configuration that the server gives at every start. Until it has come, and where it says nothing, the values
// below hold.
class RemoteData {
 public:
  bool LoadDone = false;

  bool ForceUpdate_AOS = false, ForceUpdate_IOS = false, ForceUpdate_ONE = false;
  std::string CurrentVersion_AOS, CurrentVersion_IOS, CurrentVersion_ONE;
  std::string TestVersion_AOS, TestVersion_IOS, BetaVersion;
  std::string Market_Google, Market_One, Market_Apple;

  int ChangeChannelFromDefault = 1;
  int DefaultAccTicket = 25;
  // Seconds.
  std::int64_t AutoSaveTime = 60;
  int DailyFreeDia = 100, DailyFreeCostumeTicket = 2, DailyFreeJewelKey = 1, DailyFreeDragonTear = 20;
  int GuildDonateDia = 100;
  // From these levels on an upgrade is announced in the chat.
  int BraodCastSlotLevel = 0, BroadCastFusionRuneLevel = 0;
  int FinalStageDia = 3000;
  // Minutes.
  int LumberyBoostTime = 15, CookBoostTime = 30, FishBoostTime = 30, FarmBoostTime = 15;
  std::string ChatServerURL;
  std::int64_t ProbTableKey = 0;
  bool LogOn = false;

  bool ApplyContentLockInLive = false, PVPLock = false, WorldBossLock = false, TowerLock = false, DungeonLock = false,
       GuildDungeonLock = false, GuildBossLock = false, FreeGuildDungeon = true;

  std::string RouletteEventStartTime = "202507290000", RouletteEventEndTime = "202508050000";
  std::vector<ConsumeEventInfoData> ConsumeEventList;
  std::vector<TotalSpendEventInfoData> TotalSpendEventList;
  std::optional<ConsumeEventInfoData> CurrentConsumeEvent;
  std::optional<TotalSpendEventInfoData> CurrentTotalSpendEvent;

  // The last one has the highest ID.
  std::vector<ChannelData> ChannelDatas;

  // Texts by language code.
  std::map<std::string, std::string> MaintenaceMessage, UpdateNotice, UpdateNotice_ONE;
  // "version", "url" and "title", which holds a JSON object of texts by language code.
  std::map<std::string, std::string> UpdateNotice_Info, UpdateNotice_Info_One;
  std::string MaintenaceTime;

  RemoteData();

  // Asks the server and takes over its answer.
  void Load();
  // Takes over the server's "remote" object and the table archives that it lists. A test version on the live server
  // then asks the test server for its own; LoadDone turns true when all that is done.
  void InitRemoteData(const Json& remote);

  // For a game that has run past the events that it knows. Everything else stays as it was at the start.
  void LoadNextEvents();

  bool IsTestVersion() const;
  bool IsAnroidTestVersion() const;

  void SetCurrentConsumeEvent();
  void SetCurrentTotalSpendEvent();
  // 0 while no spend event runs.
  int ConsumeEvent() const { return CurrentConsumeEvent ? CurrentConsumeEvent->Type : 0; }

  // With the place {0} for the time.
  std::string GetMaintenaceMessage() const;

 private:
  void Apply(const Json& remote);
  void ApplyEvents(const Json& remote);
};

}  // namespace kestrune
