/*
 * Keeps scores and teams and answers with places, leagues and opponents. A Ranking says under
 * which name, team and period a score is stored; PeriodOf turns the period into the number that
 * goes with the row, so a new week or day starts empty without any clean-up. Places are never
 * stored: the SQL in places works them out for each request, within the player's channel, and
 * StandingOf and WriteEntries both build on it. The daily boss adds damage up, while the other
 * rankings replace the score.
 */
#include "server/endpoints/Ranking.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <limits>

#include "engine/base/Numbers.h"
#include "server/Call.h"
#include "server/Database.h"
#include "server/Router.h"
#include "server/endpoints/Endpoints.h"

namespace kestrune {
namespace {

// The name is both the key in the table scores and the type that the client sends. The deck is the
// key in the table decks and the name of the member in the reply; an empty one means that no team
// belongs to the ranking.
struct Ranking {
  enum class Period { Always, Week, Day };
  std::string_view name;
  // The team that stands in each entry.
  std::string_view deck;
  Period period;
  // A lower score than the period's best is not taken.
  bool keepsBest = false;
};

// Kept out of the array below so that FindRanking does not find it: SetScore would replace the sum
// that AddWorldBossDamage builds up.
constexpr Ranking worldBossOfTheDay{"worldboss", "worldboss_deck", Ranking::Period::Day};
constexpr std::array rankings = {
    Ranking{"herowar", "herowar_deck", Ranking::Period::Week},
    Ranking{"stage", "stage_deck", Ranking::Period::Always},
    Ranking{"battlepower", "battlepower_deck", Ranking::Period::Always},
    Ranking{"infinity_tower", "infinity_tower_deck", Ranking::Period::Week, true},
    Ranking{"consume", "", Ranking::Period::Week},
    Ranking{"worldboss2", "worldboss2_deck", Ranking::Period::Week},
};

// The score from which a player stands in the league of that position.
constexpr std::array leagues = {0.0, 100.0, 300.0, 600.0, 1000.0};
constexpr int topRankers = 50, topRankersPerLeague = 3, opponents = 8;

// Refuse must not return, or the end of the array would be read.
const Ranking& FindRanking(std::string_view name) {
  const auto ranking = std::ranges::find(rankings, name, &Ranking::name);
  if (ranking == rankings.end()) Call::Refuse("type");
  return *ranking;
}

// Rivals' scores lie under period 0, which counts in every week and day.
std::int64_t PeriodOf(const Ranking& ranking, const Call& call) {
  switch (ranking.period) {
    case Ranking::Period::Always: return 0;
    case Ranking::Period::Week: return call.Week();
    case Ranking::Period::Day: return call.Day();
  }
}

// Takes ?1 ranking, ?2 period and ?3 channel. Equal scores are ordered by the lower id, so places
// are unique and stable: scores 500, 300 and 300 get 0, 1 and 2. An account without a channel
// appears in every channel.
const std::string places = R"(
  WITH places AS (
    SELECT id, nickname, score, ROW_NUMBER() OVER (ORDER BY score DESC, id) - 1 AS place
    FROM scores JOIN accounts ON id = account_id
    WHERE ranking = ?1 AND period IN (0, ?2) AND (channel = ?3 OR channel IS NULL)) )";
// The deck's name belongs in the join, not in a WHERE: there it would drop the players who have no
// team. They come out with an empty header and body instead.
const std::string entries = places + R"(
  SELECT places.id, nickname, score, place, IFNULL(header, ''), IFNULL(body, '')
  FROM places LEFT JOIN decks ON account_id = places.id AND name = ?4 )";

// The condition may use id, score and place, and parameters from ?5 on.
template <class... Values>
void WriteEntries(Call& call, const Ranking& ranking, const std::string& condition, const Values&... values) {
  // Writes a bare list, so the caller must have written a key or opened a list before. The
  // condition follows the join directly and brings its own WHERE or ORDER BY.
  call.data.BeginList();
  for (const auto& [id, nickname, score, place, header, deck] :
       call.database.Select<int, std::string, double, int, std::string, std::string>(
           entries + condition, ranking.name, PeriodOf(ranking, call), call.channel, ranking.deck, values...)) {
    call.data.BeginObject().Member("account_id", id).Member("nickname", nickname);
    call.data.Member("score", score).Member("rank", place);
    if (!deck.empty()) call.data.Key(ranking.deck).BeginList().Value(header).Value(deck).EndList();
    call.data.EndObject();
  }
  call.data.EndList();
}

// The bounds belong to the league above them: upper_bound for 100 points to 300 at position 2,
// which gives league 1, and 99 gives league 0. A negative score would give -1 and is raised to 0.
int LeagueOf(double score) {
  return std::max<int>(0, static_cast<int>(std::ranges::upper_bound(leagues, score) - leagues.begin()) - 1);
}

// The filter on the account comes after the numbering, so the place still counts everyone in the
// channel. Without a row the result has rank -1 and score 0, which callers use as "no score yet".
Standing StandingOf(const Call& call, const Ranking& ranking) {
  const auto row =
      call.database.SelectFirst<int, double>(places + "SELECT place, score FROM places WHERE id = ?4", ranking.name,
                                             PeriodOf(ranking, call), call.channel, call.account);
  return row ? Standing{std::get<0>(*row), std::get<1>(*row), LeagueOf(std::get<1>(*row))} : Standing{};
}

// The arena's score of the strongest rival whom the player's own strength reaches.
double ScoreByStrength(const Call& call) {
  // Invalid bodies are left out first, because json_extract fails on them. The player's strength
  // is the best of all his teams, not just the arena's. Without a team the comparison is with
  // NULL, no rival passes it and the result is 0.
  return call.database.SelectValue<double>(R"(
    WITH powers AS (SELECT account_id, name, json_extract(body, '$.CombatPower') AS power FROM decks WHERE json_valid(body))
    SELECT IFNULL(MAX(score), 0) FROM scores JOIN powers USING (account_id)
    WHERE ranking = 'herowar' AND period = 0 AND name = 'herowar_deck'
      AND power <= (SELECT MAX(power) FROM powers WHERE account_id = ?))",
                                           call.account);
}

// The standing before the first fight of a week in the arena, so that nobody has to climb past the weak again.
Standing StandingByStrength(const Call& call, const Ranking& ranking) {
  const double score = ScoreByStrength(call);
  if (score <= 0) return {};
  // Counts those strictly ahead, since the player has no row of his own to number. With 900, 600,
  // 600 and 400 on the list, a score of 600 gives place 1 and league 3. Nothing is stored.
  const int ahead = call.database.SelectValue<int>(places + "SELECT COUNT(*) FROM places WHERE score > ?4",
                                                   ranking.name, PeriodOf(ranking, call), call.channel, score);
  return {ahead, score, LeagueOf(score)};
}

void SaveDeck(Call& call) {
  // The body has one member, the team's name, whose value is a list of two texts: a header and the
  // team itself as JSON text.
  if (call.body.Members().size() != 1) Call::Refuse("deck");
  const auto& [name, deck] = call.body.Members().front();
  // The ranking "consume" has an empty deck name, so an empty name has to be ruled out or it would
  // count as known.
  const bool known = name == worldBossOfTheDay.deck ||
                     std::ranges::any_of(rankings, [&](const Ranking& r) { return !name.empty() && r.deck == name; });
  const auto& parts = deck.Items();
  // Parsed just for the check; the text is stored as sent. ScoreByStrength later reads the
  // strength out of it.
  const auto team = parts.size() == 2 ? Json::Parse(parts[1].AsText()) : std::nullopt;
  if (!known || !team || !(*team)["SkillList"].IsList()) Call::Refuse("deck");
  call.database.Run("INSERT OR REPLACE INTO decks VALUES (?, ?, ?, ?)", call.account, name, parts[0].AsText(),
                    parts[1].AsText());
}

void SetScore(Call& call) {
  const Ranking& ranking = FindRanking(call.Text("type"));
  const double reported = call.Number<double>("score");
  // For a ranking that keeps the best, the old score is read before the row is replaced: 80 after
  // 120 stores 120. Without an old score the comparison is with 0.
  call.database.Run("INSERT OR REPLACE INTO scores VALUES (?, ?, ?, ?)", ranking.name, PeriodOf(ranking, call),
                    call.account, ranking.keepsBest ? std::max(reported, StandingOf(call, ranking).score) : reported);
  // Read again after the write, so that the reply counts the new score.
  const Standing own = StandingOf(call, ranking);
  call.data.BeginObject().Member("my_rank", own.rank).Member("my_league", own.league).EndObject();
}

void WriteGuildRanking(Call& call) {
  const auto rows = call.database.Select<int, std::string, int, int, std::int64_t, int>(
      "SELECT id, name, flag, emblem, exp, (SELECT COUNT(*) FROM accounts WHERE guild_id = guilds.id)"
      " FROM guilds ORDER BY exp DESC, id");
  const int own = call.database.SelectValue<int>("SELECT guild_id FROM accounts WHERE id = ?", call.account);
  Standing place;
  call.data.BeginObject().Key("top_rankers").BeginList();
  for (int rank = 0; rank < static_cast<int>(rows.size()); rank++) {
    const auto& [id, name, flag, emblem, exp, members] = rows[rank];
    if (id == own) place = {rank, static_cast<double>(exp), 0};
    // Not a break: the player's own guild may stand below the top 50, and its place is still
    // needed.
    if (rank >= topRankers) continue;
    call.data.BeginObject().Member("id", id).Member("name", name).Member("flag", flag).Member("emblem", emblem);
    call.data.Member("exp", exp).Member("member_count", members).EndObject();
  }
  call.data.EndList().Member("my_rank", place.rank).Member("my_score", ToInt64(place.score)).EndObject();
}

void WriteTopRankers(Call& call) {
  // This type has no entry in rankings, so it must be caught before FindRanking refuses it.
  if (call.Text("type") == "guild_exp") return WriteGuildRanking(call);
  const Ranking& ranking = FindRanking(call.Text("type"));
  const bool isArena = ranking.name == "herowar";
  Standing own = StandingOf(call, ranking);
  if (isArena && own.rank < 0) own = StandingByStrength(call, ranking);
  call.data.BeginObject().Key("top_rankers");
  WriteEntries(call, ranking, "ORDER BY place LIMIT ?5", topRankers);
  call.data.Member("my_rank", own.rank).Member("my_score", ToInt64(own.score));
  if (isArena) {
    call.data.Member("my_league", own.league).Key("top_rankers_per_league").BeginList();
    for (std::size_t league = 0; league < leagues.size(); league++) {
      // Each league ends where the next begins, so nobody is listed twice: the third list holds
      // scores from 300 to below 600. A league without players still writes an empty list, which
      // keeps the positions in step with the league numbers.
      const double end = league + 1 < leagues.size() ? leagues[league + 1] : std::numeric_limits<double>::max();
      WriteEntries(call, ranking, "WHERE score >= ?5 AND score < ?6 ORDER BY place LIMIT ?7", leagues[league], end,
                   topRankersPerLeague);
    }
    call.data.EndList();
  }
  call.data.EndObject();
}

// Players of about the same score who have a team to fight. A player whose strength is ahead of his score meets
// stronger ones.
void WriteOpponents(Call& call) {
  const Ranking& ranking = FindRanking(call.Text("type"));
  call.data.BeginObject().Key("enemies");
  // The left join yields a NULL body for players without a team, and those are dropped here. A
  // player with score 400 whose strength reaches a rival at 700 gets the eight nearest to 700; at
  // equal distance the better place comes first.
  WriteEntries(call, ranking, "WHERE places.id <> ?5 AND body NOT NULL ORDER BY ABS(score - ?6), place LIMIT ?7",
               call.account, std::max(StandingOf(call, ranking).score, ScoreByStrength(call)), opponents);
  call.data.EndObject();
}

// A new boss comes every day; its id is the day's number.
void EnterWorldBoss(Call& call) {
  const Standing own = StandingOf(call, worldBossOfTheDay);
  // TOTAL gives 0 for a day without damage, where SUM would give NULL. The damage is summed over
  // all channels, while the places below count the player's own.
  const double damage = call.database.SelectValue<double>(
      "SELECT TOTAL(score) FROM scores WHERE ranking = ? AND period IN (0, ?)", worldBossOfTheDay.name, call.Day());
  call.data.BeginObject().Member("worldboss_id", call.Day()).Member("worldboss_damage", ToInt64(damage));
  call.data.Member("my_rank", own.rank).Member("my_score", ToInt64(own.score)).Key("rankers");
  WriteEntries(call, worldBossOfTheDay, "ORDER BY place LIMIT ?5", topRankers);
  call.data.EndObject();
}

// A fight that began before midnight still counts for the boss it was fought against; an older one for none.
void AddWorldBossDamage(Call& call) {
  const auto boss = call.Number<std::int64_t>("worldboss_id");
  if (boss > 0 && boss < call.Day() - 1) return;
  // On day 100, boss 99 is credited to day 99 and boss 100 to day 100, while boss 98 has already
  // left above without an error. Numbers of 0 or less, or beyond today, count for today.
  const std::int64_t day = boss == call.Day() - 1 ? boss : call.Day();
  const double damage = call.Number<double>("damage");
  // An infinite or undefined amount would spoil the sum for the rest of the day, and a negative
  // one would lower it.
  if (!std::isfinite(damage) || damage < 0) Call::Refuse("damage");
  call.database.Run("INSERT INTO scores VALUES (?, ?, ?, ?) ON CONFLICT DO UPDATE SET score = score + excluded.score",
                    worldBossOfTheDay.name, day, call.account, damage);
}

}  // namespace

// Goes through FindRanking, so the daily boss is refused here as an unknown type.
Standing StandingOf(const Call& call, std::string_view ranking) {
  return StandingOf(call, FindRanking(ranking));
}

void AddRankingEndpoints(Router& router) {
  router.Add("/user/update/deck", SaveDeck);
  router.Add("/ranking/update", SetScore);
  router.Add("/ranking/get/toprankers", WriteTopRankers);
  router.Add("/ranking/get/enemy", WriteOpponents);
  router.Add("/ranking/worldboss/enter", EnterWorldBoss);
  router.Add("/ranking/worldboss/update_damage", AddWorldBossDamage);
  // Each run of this call adds damage, so a repeated request must get the kept answer instead of
  // being counted twice.
  router.KeepAnswersLonger("/ranking/worldboss/update_damage", Router::Day);
}

}  // namespace kestrune
