#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Json.h"
#include "engine/net/HttpTransport.h"
#include "engine/scene/Component.h"
#include "engine/scene/Held.h"
#include "game/data/Item.h"
#include "game/net/ServerCall.h"
#include "game/net/ServerDialogs.h"
#include "game/state/UserData.h"

namespace kestrune {

class GuildData;
enum class GameLog;

struct AccountData {
  int AccountID = 0, Channel = 0;
};

// The client's only door to the game server. Every operation returns at once; its callback comes later and may be left
// out. An operation that may not be sent now (no server data, no loaded state, the default channel) does nothing.
// Lists are handed over as the server sent them; the screens that asked read them.
class HttpRequest : public Component {
  CONTENT(HttpRequest);

 public:
  HttpRequest();

  // --- The two servers that the game knows, and the one that it talks to.
  std::string LIVE_URL, LIVE_X_API_KEY, TEST_URL, TEST_X_API_KEY;
  std::string URL, X_API_KEY;
  std::string login_token;
  static constexpr std::string_view accept_encoding = "gzip,compress,br";
  void SetServerToLive();
  void SetServerToTest();
  bool IsTestURL() const { return URL == TEST_URL; }

  // Empty until the first login.
  std::string accessToken;
  // The server has told that the account was logged in elsewhere.
  bool OverLappedLogin = false;
  // True while the account still plays where no ranks and teams are shown.
  bool IsDefaultChannel() const;

  std::unique_ptr<HttpTransport> Transport;
  std::unique_ptr<ServerDialogs> Dialogs;

  void Send(ServerCall call);
  // Some call has not come to its end yet.
  bool IsBusy() const { return calls > 0; }
  // What the game does about a refusal that no caller handles.
  void DoErrorRoutine(int result, const Json& reply);
  std::string GetErrorMsg(int errorCode, std::string dataMsg) const;

  // --- Start, login and account.
  void GetRemoteData(std::function<void(bool ok, const Json& remote)> callback, bool showLoading);
  void CheckAccount(std::string playerID,
                    std::function<void(bool ok, bool hasAccount, std::vector<AccountData> accounts)> callback);
  void Login(std::string playerID, std::string loginType, std::string nickname,
             std::function<void(bool ok, int code)> callback, int channel);
  void RefreshToken(std::function<void(bool ok)> callback);
  void PingCheck(std::function<void(bool ok, std::int64_t time)> callback);
  void LinkAccount(std::string changeID, std::string loginType, std::function<void(bool ok, int code)> callback);
  void DeleteAccount(std::function<void(bool ok, int code)> callback);
  void ChangeChannel(std::function<void(bool ok, int channel)> callback, int channel);
  // A refusal brings the server's reason, if it names one. `unreachable` takes the place of the message that the server
  // can't be reached.
  void ChangeNickname(std::string nickname, std::function<void(bool ok, std::string message)> callback,
                      std::function<void()> unreachable = {});

  // --- The player's state. Uploads call back only once the server has accepted the state as it was at their call, or a
  // newer one.
  void GetSaveData(std::function<void(const Json& data)> callback);
  // At a start. `settled` runs when the server has taken the upload, or it is given up.
  void SendOpenSave(std::string body, std::function<void()> settled);
  void UpdateSaveData(std::function<void()> callback, std::vector<UserData::DataType> dataTypes, bool showLoading);
  void UpdateAssetData(std::function<void()> callback, std::vector<Item> itemTypes, bool showLoading);
  // These hold the game for a few seconds at most and take the place of uploads under way. Without a connection they
  // fail quietly: the next save brings what is still marked.
  void UpdateSaveDatasSynchronously(std::function<void()> callback, std::vector<UserData::DataType> dataTypes,
                                    int repeatCount = 3);
  void UpdateAssetDataSynchronously(std::function<void()> callback, std::vector<Item> itemTypes, int repeatCount = 3);
  void SendLog(std::string title, const Json& value, std::int64_t logTime, GameLog logType,
               std::function<void()> callback = {});

  // --- Ranks and other players. Scores and teams that do not get through are dropped: the next report brings them.
  // What a fight has won is kept, and sent again at the next start or before its list is asked for.
  void UpdateMyRank(std::string type, double score, std::function<void(int rank, int league)> action);
  // Each reports a score together with the team that stands beside it.
  void UpdatePVPRank(double score, std::function<void(int rank, int league)> action);
  void UpdateStageRank();
  void UpdateKillRank();
  void UpdateConsumeEventRank();
  void UpdateTowerRank(int floor);
  // Sends the reports of earlier fights that the server has not answered yet.
  void SendOpenReports();
  // Without a callback it only settles the open reports, and may fail silently.
  void GetTopRankers(std::string type,
                     std::function<void(const Json& topRankers, const Json& topRankersPerLeague, int myRank,
                                        std::int64_t myScore, int myLeague)>
                         callback,
                     bool showLoading);
  void GetEnemies(std::string type, std::function<void(const Json& enemies)> callback);
  void GetOtherPlayerData(std::vector<int> accountIDs, std::function<void(const Json& profiles)> callback);

  // --- The teams that other players see and fight. The lists hold ids, -1 for an empty place.
  using Slots = std::vector<int>;
  void UpdateStageDeck(const Slots& skillList, const Slots& coworkerList, int dragon, std::function<void()> callback);
  void UpdateKillDeck(const Slots& skillList, const Slots& coworkerList, int dragon, std::function<void()> callback);
  void UpdatePVPDeck(const Slots& skillList, const Slots& coworkerList, int dragon, std::function<void()> callback);
  // For the list of the day, and for that of the week.
  void UpdateWorldBossDeck(const Slots& skillList, const Slots& coworkerList, int dragon,
                           std::function<void()> callback);
  void UpdateWorldBossDeck2(const Slots& skillList, const Slots& coworkerList, int dragon,
                            std::function<void()> callback);
  void UpdateMyPVPDeck();
  // An empty tower team first becomes a copy of the main one.
  void UpdateTowerDeck();

  // --- World boss. The id is the one that the last EnterWorldBoss brought.
  int WorldBossId = 0;
  void EnterWorldBoss(
      std::function<void(const Json& rankers, std::int64_t score, int rank, std::int64_t totalDamage, int result)>
          callback);
  void UpdateWorldBossDamage(std::function<void()> callback, double damage);
  // The damage of a fight with both teams; the week's score is the caller's to report.
  void UpdateWorldBossRank(double score);

  // --- Mail and purchases.
  void CheckUnreadMailExist(std::function<void(int count)> callback);
  void RefreshMail(std::function<void()> callback, bool showLoading);
  void AcquireMailRewards(std::function<void(const Json& assets, const std::vector<int>& successIds)> callback,
                          std::vector<int> mailIds);
  void CheckBeforePurchase(std::function<void(bool ok, std::string uniqueId, std::string purchaseToken)> callback,
                           std::string store, std::string index, std::string productID);

  // --- Guilds.
  void LoadMyGuildInfo(int guildID, std::function<void(int result, Held<GuildData> guild)> callback);
  void LoadRecommendedGuildList(std::function<void(const Json& guilds)> callback);
  void SearchGuild(std::string guildName, std::function<void(bool ok, const Json& guilds)> callback);
  void CreateGuild(std::string name, int flag, int emblem,
                   std::function<void(bool ok, int result, Held<GuildData> guild)> callback);
  void JoinGuild(int guildID, std::function<void(bool ok, int result, int guildID)> callback);
  void LeaveGuild(int guildID, std::function<void(int result)> callback);
  void DelegateGuildMaster(int guildID, int guildMemberID, std::function<void()> callback);
  void WithdrawGuildMember(int guildID, int guildMemberID, std::function<void(int result)> callback);
  void EditGuild(int guildID, int flag, int emblem, std::string notice, std::function<void(bool ok)> callback);
  void UpdateGuildExp(int guildID, int exp, std::function<void(bool ok, int guildExp)> callback);
  void GetGuildDungeonInfo(int guildID, std::function<void(int result, int index, int level, double hp)> callback);
  void UpdateGuildDungeonDamage(double damage, int guildID, std::function<void(bool ok)> callback);
  void GetGuildDungeonRankers(int guildID, bool isGuildRank,
                              std::function<void(const Json& rankers, bool ok)> callback);
  void UpdateGuildBossDamage(double damage, int guildID, std::function<void(bool ok)> callback);
  void GetGuildBossRankers(int guildID, bool isGuildRank, std::function<void(const Json& rankers, bool ok)> callback);

  void OnFrame() override;

 private:
  bool IsPlaying() const;
  bool IsRanked() const { return IsPlaying() && !IsDefaultChannel(); }
  Routine Run(ServerCall call);
  // A long body is packed here unless that has been done.
  HttpCall MakeHttpCall(const ServerCall& call, std::string_view encodings, std::string packed = {}) const;
  void Finish(const ServerCall& call, int result, const Json& reply);
  void GiveUp(const ServerCall& call);
  struct UnderWay;
  void BeginLoading(bool show);
  void EndLoading();
  // The player is told of an outage while at least one call has failed for long.
  void BeginOutage();
  void EndOutage();

  bool ShowLoginNotices(const Json& data);
  void ApplyLogin(const Json& data, int channel);
  // Takes over the token record that some replies bring.
  void StoreToken(const Json& data);

  // Uploads of one kind. Those that are asked for while one is under way leave together after it, so that an older
  // state never reaches the server after a newer one.
  template <class Type>
  struct UploadLine {
    std::vector<Type> waiting;
    std::vector<std::function<void()>> callbacks;
    RoutineHandle upload;
    // The id of the last upload until it has been answered, and what it brings. The server may yet carry it out, though
    // it was cut.
    std::string open;
    std::vector<Type> openTypes;
  };
  template <class Type>
  void Upload(UploadLine<Type>& line, std::function<void()> callback, std::vector<Type> types, bool showLoading);
  template <class Type>
  Routine UploadAll(UploadLine<Type>* line, bool showLoading);
  template <class Type>
  void UploadNow(UploadLine<Type>& line, std::function<void()> callback, std::vector<Type> types, int repeatCount);
  // For when the game may end before a save gets through: the next start goes on from here.
  void KeepUnsaved();
  // The reply's "result"; nothing when no reply could be read.
  std::optional<int> SendDataSync(const std::string& jsonData, const std::string& api, const std::string& requestId,
                                  double timeLimit);
  // After a long rest the game may end before the token has been renewed in the usual way.
  bool RefreshTokenSync(double timeLimit);
  // Drops all calls under way: they belong to a login that has ended.
  void Forget();

  // Reports the result of a fight. To be called right after the player has got the rewards: the report leaves once they
  // are saved, and the device remembers it until the server has answered.
  void ReportFight(ServerCall call, std::optional<double> formerScore = {});
  // Sends the open reports of that rank list, one after the other, and drops those that no longer count. `score` is the
  // player's score there, as the server has just told it.
  void SettleRanks(std::string type, std::int64_t score, std::function<void()> settled);
  void ReportDamage(std::string path, std::string body, std::function<void(bool ok)> callback);
  void LoadRankers(std::string path, std::string body, std::function<void(const Json& rankers, bool ok)> callback);

  int calls = 0, loadings = 0, outages = 0;
  // When the server last answered any call, on the real clock.
  double lastAnswer = 0;
  RoutineHandle renewal;
  // The renewal has failed on its way and will be sent again. Only calls that the server has refused for their old
  // token still wait for it, so that the player hears in time when there is no connection.
  bool isRenewalHeldUp = false;
  UploadLine<UserData::DataType> saves;
  UploadLine<Item> assets;
};

}  // namespace kestrune
