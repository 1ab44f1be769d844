#include "engine/base/Numbers.h"
#include "game/app/Root.h"
#include "game/net/HttpRequest.h"
#include "game/net/ServerValue.h"
#include "game/state/UserData.h"

namespace kestrune {

void HttpRequest::UpdateMyRank(std::string type, double score, std::function<void(int rank, int league)> action) {
  Send({.path = "/ranking/update",
        .offDefaultChannel = true,
        .body = Json::MakeObject({{"type", type}, {"score", double(ToInt64(score))}}).Write(),
        .dispensable = true,
        .OnData = [action](const Json& data) {
          Answer(action, ServerNumber<int>(data["my_rank"], -1), ServerNumber<int>(data["my_league"], 0));
        }});
}

void HttpRequest::GetTopRankers(std::string type,
                                std::function<void(const Json& topRankers, const Json& topRankersPerLeague, int myRank,
                                                   std::int64_t myScore, int myLeague)>
                                    callback,
                                bool showLoading) {
  Send({.path = "/ranking/get/toprankers",
        .offDefaultChannel = true,
        .body = Json::MakeObject({{"type", type}}).Write(),
        .showLoading = showLoading,
        .OnData = [callback](const Json& data) {
          Answer(callback, data["top_rankers"], data["top_rankers_per_league"], ServerNumber<int>(data["my_rank"], -1),
                 ServerNumber<std::int64_t>(data["my_score"], 0), ServerNumber<int>(data["my_league"], 0));
        }});
}

void HttpRequest::GetEnemies(std::string type, std::function<void(const Json& enemies)> callback) {
  Send({.path = "/ranking/get/enemy",
        .body = Json::MakeObject({{"type", type}}).Write(),
        .OnData = [callback](const Json& data) { Answer(callback, data["enemies"]); }});
}

void HttpRequest::GetOtherPlayerData(std::vector<int> accountIDs, std::function<void(const Json& profiles)> callback) {
  Send({.path = "/user/get/player_data",
        .body = Json::MakeObject({{"account_id_arr", Json::MakeList({accountIDs.begin(), accountIDs.end()})}}).Write(),
        .OnData = callback});
}

void HttpRequest::EnterWorldBoss(
    std::function<void(const Json& rankers, std::int64_t score, int rank, std::int64_t damage, int result)> callback) {
  Send({.path = "/ranking/worldboss/enter",
        .offDefaultChannel = true,
        .OnData =
            [this, callback](const Json& data) {
              WorldBossId = ServerNumber<int>(data["worldboss_id"], 0);
              Answer(callback, data["rankers"], ServerNumber<std::int64_t>(data["my_score"], 0),
                     ServerNumber<int>(data["my_rank"], -1) + 1,
                     ServerNumber<std::int64_t>(data["worldboss_damage"], 0), 0);
            },
        .OnRefusal = [callback](int result, const Json&) { Answer(callback, Json(), -1, -1, -1, result); }});
}

void HttpRequest::UpdateWorldBossDamage(std::function<void()> callback, double damage) {
  Send({.path = "/ranking/worldboss/update_damage",
        .body = Json::MakeObject({{"worldboss_id", WorldBossId}, {"damage", damage}}).Write(),
        .OnDone = callback});
}

}  // namespace kestrune
