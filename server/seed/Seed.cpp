#include "server/seed/Seed.h"

#include <array>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "engine/scene/ContentFiles.h"
#include "game/state/UserData.h"
#include "server/Call.h"
#include "server/Database.h"
#include "server/RankRewards.h"
#include "server/endpoints/Ranking.h"
#include "server/seed/SeedPlayer.h"

namespace kestrune {
namespace {

constexpr std::array guilds = {"Dawnbreakers", "Emberwatch", "Iron Lanterns", "Quiet Harbor", "Wild Geese"};
constexpr int guildSize = 9;

int AddAccount(Database& database, const std::string& player, std::optional<int> channel, const std::string& nickname) {
  database.Run("INSERT INTO accounts (player_id, channel, login_type, nickname) VALUES (?, ?, 'guest', ?)", player,
               channel, nickname);
  return static_cast<int>(database.LastInsertedId());
}

// As if the player had just left.
std::string MoveTimes(const std::string& document, std::int64_t now) {
  Json times = Json::Parse(document).value();
  for (const char* key : {"AccountInitTime", "LastDate", "LastPlayTime", "OfflineTime"})
    times.Set(key, std::to_string(std::stoll(times[key].AsText()) - SeedPlayer::Played + now));
  return times.Write();
}

int AddPlayer(Database& database, const SeedPlayer& seed, std::int64_t now) {
  const int account = AddAccount(database, seed.player, seed.isRival ? std::nullopt : std::optional(1), seed.nickname);
  for (const auto& [table, document] : seed.documents)
    database.Run("INSERT INTO documents VALUES (?, ?, ?)", account, table,
                 table == UserData::GetSaveTable(UserData::DataType::Time) ? MoveTimes(document, now) : document);
  for (const auto& [code, amount] : seed.assets)
    database.Run("INSERT INTO assets VALUES (?, ?, ?)", account, code, amount);
  for (const auto& [name, deck] : seed.decks)
    database.Run("INSERT INTO decks VALUES (?, ?, ?, ?)", account, name, deck[0], deck[1]);
  for (const auto& [ranking, score] : seed.scores)
    database.Run("INSERT INTO scores VALUES (?, 0, ?, ?)", ranking, account, score);
  return account;
}

void AddGuild(Database& database, int number, std::span<const int> members, std::int64_t now) {
  database.Run("INSERT INTO guilds (name, flag, emblem, notice, exp) VALUES (?, ?, ?, ?, ?)", guilds[number],
               number % 8 + 1, number * 3 % 8 + 1, "Everyone is welcome. Please fight the dungeon boss each day!",
               400 * (number + 1));
  const std::int64_t guild = database.LastInsertedId();
  for (std::size_t i = 0; i < members.size(); i++) {
    const int place = static_cast<int>(i);
    database.Run("UPDATE accounts SET guild_id = ?, guild_type = ?, guild_point = ?, last_login = ? WHERE id = ?",
                 guild, place == 0 ? 1 : 2, 90 - 9 * place, now - 977 * place * place, members[i]);
  }
}

void PostRankReward(Database& database, int account, std::int64_t now) {
  Call call(database, now, Json());
  call.account = account;
  // Place 12 of the top league.
  PostArenaReward(call, {.rank = 11, .league = 4});
}

}  // namespace

const std::vector<SeedPlayer>& SeedPlayer::All() {
  static const auto all = [] {
    const std::optional<std::string> text = ContentFiles::Read(File);
    if (!text) throw std::runtime_error("The build has not made " + std::string(File));
    std::vector<SeedPlayer> players;
    ReadJson(Json(*text), players);
    return players;
  }();
  return all;
}

void SeedDatabase(Database& database, std::int64_t now) {
  if (database.SelectValue<int>("SELECT COUNT(*) FROM accounts")) return;
  Database::Transaction transaction(database);

  std::vector<int> rivals;
  for (const SeedPlayer& seed : SeedPlayer::All()) {
    const int account = AddPlayer(database, seed, now);
    seed.isRival ? rivals.push_back(account) : PostRankReward(database, account, now);
  }
  for (std::size_t i = 0; i < guilds.size(); i++)
    AddGuild(database, static_cast<int>(i), std::span(rivals).subspan(i * guildSize, guildSize), now);

  AddAccount(database, "ready-fresh", -1, "Guest");
  transaction.Commit();
}

}  // namespace kestrune
