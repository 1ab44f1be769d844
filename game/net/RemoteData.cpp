#include "game/net/RemoteData.h"

#include "engine/base/Log.h"
#include "game/app/Root.h"
#include "game/app/device/AppInfo.h"
#include "game/data/Deployment.h"
#include "game/net/CDNManager.h"
#include "game/net/HttpRequest.h"
#include "game/net/ServerLanguage.h"
#include "game/net/ServerValue.h"
#include "game/rules/TimeManager.h"

namespace kestrune {
namespace {

void Read(const Json& value, bool& field) {
  field = value.AsBool(field);
}
void Read(const Json& value, int& field) {
  field = ServerNumber(value, field);
}
void Read(const Json& value, std::int64_t& field) {
  field = ServerNumber(value, field);
}
void Read(const Json& value, std::string& field) {
  field = ServerText(value);
}
void Read(const Json& value, std::map<std::string, std::string>& field) {
  field.clear();
  const Json texts = ServerJson(value);
  for (const auto& [key, text] : texts.Members()) field[key] = ServerText(text);
}
void Read(const Json& value, ConsumeEventInfoData& event) {
  Read(value["TYPE"], event.Type);
  Read(value["START"], event.StartTime);
  Read(value["END"], event.EndTime);
  Read(value["STEPREWARD"], event.ConsumeEventStepReward);
  Read(value["STEPREWARDCOUNT"], event.ConsumeEventStepRewardCount);
}
void Read(const Json& value, TotalSpendEventInfoData& event) {
  Read(value["TYPE"], event.Type);
  Read(value["START"], event.StartTime);
  Read(value["END"], event.EndTime);
}
void Read(const Json& value, ChannelData& channel) {
  Read(value["ID"], channel.ID);
  Read(value["COMPLEX"], channel.Complexity);
  Read(value["NAME"], channel.NameID);
  Read(value["FINAL_STAGE"], channel.FinalStage);
}
template <class T>
void Read(const Json& value, std::vector<T>& list) {
  list.clear();
  const Json items = ServerJson(value);
  for (const Json& item : items.Items()) Read(item, list.emplace_back());
}

// A missing or unfit value leaves the field as it is.
template <class T>
void Read(const Json& remote, const char* key, T& field) {
  if (const Json* value = remote.Find(key); value && !value->IsNull()) Read(*value, field);
}

// Null when no event covers the present.
template <class Event>
const Event* FindRunning(const std::vector<Event>& events) {
  const std::int64_t now = Root::Instance()->TimeManager->NowTime;
  for (const Event& event : events)
    if (TimeManager::ConvertKoreanDateToUnix(event.StartTime) <= now &&
        now < TimeManager::ConvertKoreanDateToUnix(event.EndTime))
      return &event;
  return nullptr;
}

}  // namespace

RemoteData::RemoteData() : ChatServerURL(Deployment::Get("CHAT_SERVER_URL")) {}

void RemoteData::Apply(const Json& remote) {
  *this = RemoteData();
  const auto read = [&remote](const char* key, auto& field) { Read(remote, key, field); };
  read("FORCEUPDATE_AOS", ForceUpdate_AOS);
  read("FORCEUPDATE_IOS", ForceUpdate_IOS);
  read("FORCEUPDATE_ONE", ForceUpdate_ONE);
  read("CHANGE_CHANNEL_FROM_DEFAULT", ChangeChannelFromDefault);
  read("ANDROID_CURR_VERSION", CurrentVersion_AOS);
  read("IOS_CURR_VERSION", CurrentVersion_IOS);
  read("ONE_CURR_VERSION", CurrentVersion_ONE);
  read("AOS_TEST_VERSION", TestVersion_AOS);
  read("IOS_TEST_VERSION", TestVersion_IOS);
  read("BETA_VERSION", BetaVersion);
  read("UPDATAURL_GOOGLE", Market_Google);
  read("UPDATAURL_ONESTORE", Market_One);
  read("UPDATAURL_IOS", Market_Apple);

  read("DEFAULT_ACC_TICKET", DefaultAccTicket);
  read("AUTOSAVETIME", AutoSaveTime);
  read("DAILY_FREE_DIA", DailyFreeDia);
  read("DAILY_FREE_COSTUMETICKET", DailyFreeCostumeTicket);
  read("DAILY_FREE_JEWELKEY", DailyFreeJewelKey);
  read("DAILY_FREE_DRAGONTEAR", DailyFreeDragonTear);
  read("GUILD_DONATE_DIA", GuildDonateDia);
  read("BROADCAST_SLOT_LEVEL", BraodCastSlotLevel);
  read("BROADCAST_FUSIONRUNE_LEVEL", BroadCastFusionRuneLevel);
  read("FINAL_STAGE_DIA", FinalStageDia);
  read("LUMBERY_BOOST_TIME", LumberyBoostTime);
  read("COOK_BOOST_TIME", CookBoostTime);
  read("FISH_BOOST_TIME", FishBoostTime);
  read("FARM_BOOST_TIME", FarmBoostTime);
  read("CHAT_SERVER_URL", ChatServerURL);
  read("PROB_TABLE_KEY", ProbTableKey);
  read("LOG_ON", LogOn);

  FreeGuildDungeon = false;
  read("LIVE_CONTENT_LOCK", ApplyContentLockInLive);
  read("PVP_LOCK", PVPLock);
  read("WORLDBOSS_LOCK", WorldBossLock);
  read("TOWER_LOCK", TowerLock);
  read("DUNGEON_LOCK", DungeonLock);
  read("GUILDDUNGEON_LOCK", GuildDungeonLock);
  read("GUILDBOSS_LOCK", GuildBossLock);
  read("FREE_GUILDDUNGEON", FreeGuildDungeon);

  ApplyEvents(remote);
  read("CHANNEL", ChannelDatas);

  read("MAINTENANCE_MESSAGE", MaintenaceMessage);
  read("MAINTENANCE_TIME", MaintenaceTime);
  read("UPDATE_NOTICE", UpdateNotice);
  read("UPDATE_NOTICE_ONE", UpdateNotice_ONE);
  read("UPDATE_NOTICE_INFO", UpdateNotice_Info);
  read("UPDATE_NOTICE_INFO_ONE", UpdateNotice_Info_One);
}

void RemoteData::ApplyEvents(const Json& remote) {
  Read(remote, "ROULETTE_EVENT_START", RouletteEventStartTime);
  Read(remote, "ROULETTE_EVENT_END", RouletteEventEndTime);
  Read(remote, "CONSUMEEVENT_SET", ConsumeEventList);
  Read(remote, "TOTALSPEND_EVENT_SET", TotalSpendEventList);
}

void RemoteData::InitRemoteData(const Json& remote) {
  Apply(remote);
  Root& root = *Root::Instance();
  if (const Json* archives = remote.Find("CDN")) root.CDNManager->ParseCDNJson(*archives);

  HttpRequest& http = *root.HttpRequest;
  if (!http.IsTestURL() && IsTestVersion()) {
    http.SetServerToTest();
    Load();
    return;
  }
  LoadDone = true;
}

void RemoteData::Load() {
  HttpRequest& http = *Root::Instance()->HttpRequest;
  http.GetRemoteData(
      [&http](bool ok, const Json& remote) {
        if (ok) return Root::Instance()->RemoteData->InitRemoteData(remote);
        http.Dialogs->ShowMessage("Error Load Remote Data", [&http] { http.Dialogs->Quit(); });
      },
      true);
}

void RemoteData::LoadNextEvents() {
  const auto take = [](const Json& data) {
    const Root& root = *Root::Instance();
    const Json remote = ServerJson(data["remote"]);
    // Newer tables come with the next start, and so do the events that may need them.
    root.CDNManager->ParseCDNJson(remote["CDN"]);
    if (root.CDNManager->downloadItems.empty()) root.RemoteData->ApplyEvents(remote);
  };
  Root::Instance()->HttpRequest->Send({.path = "/auth/remote_data",
                                       .get = true,
                                       .contentType = false,
                                       .authorization = false,
                                       .dispensable = true,
                                       .OnData = take});
}

bool RemoteData::IsTestVersion() const {
  return Root::Instance()->TestServerSet || IsAnroidTestVersion();
}

bool RemoteData::IsAnroidTestVersion() const {
  return TestVersion_AOS == AppInfo::Version;
}

void RemoteData::SetCurrentConsumeEvent() {
  if (!Root::Instance()->TimeManager->timeInit || ConsumeEventList.empty()) {
    CurrentConsumeEvent.reset();
  } else if (const auto* running = FindRunning(ConsumeEventList)) {
    CurrentConsumeEvent = *running;
  }
}

void RemoteData::SetCurrentTotalSpendEvent() {
  if (!Root::Instance()->TimeManager->timeInit || TotalSpendEventList.empty()) {
    CurrentTotalSpendEvent.reset();
  } else {
    const auto* running = FindRunning(TotalSpendEventList);
    CurrentTotalSpendEvent = running ? *running : TotalSpendEventList.front();
  }
}

std::string RemoteData::GetMaintenaceMessage() const {
  if (MaintenaceMessage.empty()) return "Server is under maintenance.\\n\\nMaintenance time: {0}";
  const auto own = MaintenaceMessage.find(std::string(ServerLanguage()));
  if (own != MaintenaceMessage.end()) return own->second;
  const auto english = MaintenaceMessage.find("en");
  return english != MaintenaceMessage.end() ? english->second : MaintenaceMessage.begin()->second;
}

}  // namespace kestrune
