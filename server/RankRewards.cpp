#include "server/RankRewards.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>

#include "game/data/GameData.h"
#include "game/data/records/RankRewardData.h"
#include "server/Call.h"
#include "server/Database.h"
#include "server/DesignData.h"
#include "server/endpoints/GuildRaid.h"
#include "server/endpoints/Mail.h"
#include "server/endpoints/Ranking.h"

namespace kestrune {
namespace {

// The last place of each bracket; one more bracket holds everybody behind.
constexpr std::array brackets = {1, 2, 3, 10, 50, 100, 500};

int BracketOf(int rank) {
  return static_cast<int>(std::ranges::lower_bound(brackets, rank + 1) - brackets.begin());
}

std::vector<Reward> Read(const RankRewardData& row) {
  std::vector<Reward> rewards;
  for (int i = 0; i < row.ItemList.size(); i++) rewards.push_back({row.ItemList[i], row.ItemCnt[i]});
  return rewards;
}

// The rewards of the rank's bracket. The rows for which `counts` is true belong to the brackets, in their order; when
// there are fewer, the last row serves all ranks below.
template <class Row, class Condition>
std::vector<Reward> FindRewards(int rank, Condition counts) {
  const Row* found = nullptr;
  int left = BracketOf(rank);
  for (const Row& row : DesignData().TableDataDic<Row>())
    if (counts(row) && left-- >= 0) found = &row;
  return found ? Read(*found) : std::vector<Reward>();
}
template <class Row>
std::vector<Reward> FindRewards(int rank) {
  return FindRewards<Row>(rank, [](const Row&) { return true; });
}

std::vector<Reward> GuildRewards(int rank) {
  constexpr std::array worth = {10, 8, 6, 4, 3};
  return {{static_cast<int>(Item::GuildCoin), 10 * worth[std::min<std::size_t>(BracketOf(rank), worth.size() - 1)]}};
}

void Post(Call& call, int title, int rank, std::vector<Reward> rewards) {
  constexpr int description = 96101;
  if (rank < 0 || rewards.empty()) return;
  PostMail(call.database, call.account, call.now,
           {.texts = Mail::Texts::Numbered,
            .title = fmt::format(R"({{"index":{}}})", title),
            .description = fmt::format(R"({{"index":{},"arg":[{}]}})", description, rank + 1),
            .rewards = std::move(rewards)});
}

}  // namespace

void PostArenaReward(Call& call, const Standing& arena) {
  Post(call, 96002, arena.rank, FindRewards<PVPDailyRewardData>(arena.rank, [&](const PVPDailyRewardData& row) {
         return row.LeagueID == arena.league;
       }));
}

void PayRankRewards(Call& call) {
  const auto known =
      call.database.SelectFirst<std::int64_t>("SELECT time FROM visits WHERE account_id = ?", call.account);
  if (known && std::get<0>(*known) / 86400 == call.Day()) return;
  call.database.Run("INSERT OR REPLACE INTO visits VALUES (?, ?)", call.account, call.now);
  if (!known) return;

  // Scores can only have come in on the day of the last visit.
  Call then(call.database, std::get<0>(*known), Json());
  then.account = call.account;
  then.channel = call.channel;
  const Standing arena = StandingOf(then, "herowar");
  // The arena's score stands until the week ends, and earns on the days without a visit, too.
  const std::int64_t endOfWeek = 7 * (then.Week() + 1);
  for (std::int64_t day = then.Day(); day < std::min(call.Day(), endOfWeek); day++) PostArenaReward(call, arena);
  const int dungeon = RankInRaid(then, "dungeon");
  Post(call, 96006, dungeon, GuildRewards(dungeon));
  if (then.Week() == call.Week()) return;

  Post(call, 96003, arena.rank, FindRewards<PVPWeeklyRewardData>(0, [&](const PVPWeeklyRewardData& row) {
         return row.LeagueID == arena.league;
       }));
  const int tower = StandingOf(then, "infinity_tower").rank, worldBoss = StandingOf(then, "worldboss2").rank,
            event = StandingOf(then, "consume").rank, boss = RankInRaid(then, "boss");
  Post(call, 96001, tower, FindRewards<TowerRankRewardData>(tower));
  Post(call, 96004, worldBoss, FindRewards<WorldBossRankRewardData>(worldBoss));
  Post(call, 96005, event, FindRewards<ConsumeRankRewardData>(event));
  Post(call, 96007, boss, GuildRewards(boss));
}

}  // namespace kestrune
