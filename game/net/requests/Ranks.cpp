#include <algorithm>

#include "engine/base/Numbers.h"
#include "game/app/Root.h"
#include "game/app/services/AnalyticsManager.h"
#include "game/net/HttpRequest.h"
#include "game/net/ServerValue.h"
#include "game/net/requests/OpenReport.h"
#include "game/net/requests/Ranking.h"
#include "game/rules/OnScreen.h"
#include "game/state/SaveManager.h"
#include "game/state/UserData.h"

namespace kestrune {
namespace {

std::string MakeBody(const std::string& type, double score) {
  return Json::MakeObject({{"type", type}, {"score", double(ToInt64(score))}}).Write();
}

// Scores that are won in single fights. No later report is sure to bring them, so the fight's own must not get lost.
bool ComesFromFights(std::string_view type) {
  return type == "herowar" || type == "infinity_tower" || type == "worldboss2";
}

}  // namespace

void HttpRequest::UpdateMyRank(std::string type, double score, std::function<void(int rank, int league)> action) {
  if (!IsRanked()) return;
  const Held<Ranking>& lists = Root::Instance()->Ranking;
  std::optional<double> formerScore;
  if (type == "herowar" && lists) formerScore = std::exchange(lists->PVPRankInfo.myData->Score, score);
  ServerCall call{.path = std::string(OpenReport::RankPath),
                  .body = MakeBody(type, score),
                  .dispensable = true,
                  .IsComplete = Has("my_rank"),
                  .OnData = [type, action](const Json& data) {
                    const int rank = ServerNumber<int>(data["my_rank"], -1);
                    if (AnalyticsManager* analytics = AnalyticsManager::Instance(); analytics && type == "stage")
                      analytics->UserSet("current_stage_rank", rank + std::int64_t{1});
                    Answer(action, rank, ServerNumber<int>(data["my_league"], 0));
                  }};
  ComesFromFights(type) ? ReportFight(std::move(call), formerScore) : Send(std::move(call));
}

void HttpRequest::UpdatePVPRank(double score, std::function<void(int rank, int league)> action) {
  if (!IsRanked() || Root::Instance()->IsWeeklyRankResetTime()) return;
  UpdateMyPVPDeck();
  UpdateMyRank("herowar", score, std::move(action));
}

void HttpRequest::UpdateStageRank() {
  if (!IsRanked()) return;
  const UserData& user = *Root::Instance()->UserData;
  UpdateStageDeck(user.HeroSkillList, user.CoworkerList, user.CurrDragonIdx, nullptr);
  UpdateMyRank("stage", user.CurrentStage * 10.0 + user.CurrentSection, nullptr);
  OnScreen::OutdateStageRanks();
}

void HttpRequest::UpdateKillRank() {
  if (!IsPlaying()) return;
  const UserData& user = *Root::Instance()->UserData;
  UpdateKillDeck(user.HeroSkillList, user.CoworkerList, user.CurrDragonIdx, nullptr);
  UpdateMyRank("battlepower", double(user.KillCount), nullptr);
  OnScreen::OutdateKillRanks();
}

void HttpRequest::UpdateConsumeEventRank() {
  if (!IsRanked() || Root::Instance()->IsWeeklyRankResetTime()) return;
  UpdateMyRank("consume", Root::Instance()->UserData->EventProgress, nullptr);
  OnScreen::OutdateSpendRanks();
}

void HttpRequest::UpdateTowerRank(int floor) {
  UpdateMyRank("infinity_tower", floor, nullptr);
  UpdateTowerDeck();
}

void HttpRequest::GetTopRankers(std::string type,
                                std::function<void(const Json& topRankers, const Json& topRankersPerLeague, int myRank,
                                                   std::int64_t myScore, int myLeague)>
                                    callback,
                                bool showLoading) {
  const auto ask = [=, this](std::function<void(const Json&)> take) {
    Send({.path = "/ranking/get/toprankers",
          .offDefaultChannel = true,
          .body = Json::MakeObject({{"type", type}}).Write(),
          .showLoading = showLoading,
          // Without the veil, a window shows what is known until the answer comes.
          .unasked = !showLoading,
          .dispensable = !callback,
          .IsComplete = Has("top_rankers"),
          .OnData = std::move(take)});
  };
  const auto answer = [callback](const Json& data) {
    Answer(callback, data["top_rankers"], data["top_rankers_per_league"], ServerNumber<int>(data["my_rank"], -1),
           ServerNumber<std::int64_t>(data["my_score"], 0), ServerNumber<int>(data["my_league"], 0));
  };
  const std::vector<OpenReport> open = IsRanked() ? OpenReport::LoadAll() : std::vector<OpenReport>();
  if (!std::ranges::count(open, type, &OpenReport::Ranks)) return ask(answer);
  // The list shall know the last fight, whose save may still be under way. Asking comes first, so that the player soon
  // hears when there is no connection.
  ask([=, this](const Json& data) {
    Root::Instance()->SaveManger->SaveDatas(false, [=, this, score = ServerNumber<std::int64_t>(data["my_score"], 0)] {
      SettleRanks(type, score, [=] {
        if (callback) ask(answer);
      });
    });
  });
}

void HttpRequest::GetEnemies(std::string type, std::function<void(const Json& enemies)> callback) {
  Send({.path = "/ranking/get/enemy",
        .body = Json::MakeObject({{"type", type}}).Write(),
        .IsComplete = Has("enemies"),
        .OnData = [callback](const Json& data) { Answer(callback, data["enemies"]); }});
}

void HttpRequest::GetOtherPlayerData(std::vector<int> accountIDs, std::function<void(const Json& profiles)> callback) {
  Send({.path = "/user/get/player_data",
        .body = Json::MakeObject({{"account_id_arr", Json::MakeList({accountIDs.begin(), accountIDs.end()})}}).Write(),
        // Until the answer comes, the lists do without figures.
        .unasked = true,
        .IsComplete = [](const Json& data) { return data.IsList(); },
        .OnData = callback});
}

void HttpRequest::EnterWorldBoss(
    std::function<void(const Json& rankers, std::int64_t score, int rank, std::int64_t damage, int result)> callback) {
  Send({.path = "/ranking/worldboss/enter",
        .offDefaultChannel = true,
        .showLoading = true,
        .IsComplete = Has("worldboss_id"),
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
  ReportFight({.path = "/ranking/worldboss/update_damage",
               .body = Json::MakeObject({{"worldboss_id", WorldBossId}, {"damage", damage}}).Write(),
               .unasked = true,
               .OnDone = callback});
}

void HttpRequest::UpdateWorldBossRank(double score) {
  if (!IsRanked()) return;
  const UserData& user = *Root::Instance()->UserData;
  UpdateWorldBossDeck(user.HeroSkillList, user.CoworkerList, user.CurrDragonIdx, nullptr);
  UpdateWorldBossDeck2(user.HeroSkillList, user.CoworkerList, user.CurrDragonIdx, nullptr);
  UpdateWorldBossDamage(nullptr, score);
}

}  // namespace kestrune
