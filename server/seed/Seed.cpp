#include "server/seed/Seed.h"

#include <array>
#include <cmath>
#include <optional>
#include <span>
#include <string>
#include <tuple>
#include <vector>

#include "server/Database.h"
#include "server/endpoints/Mail.h"
#include "server/seed/Hero.h"

namespace kestrune {
namespace {

constexpr std::array nicknames = {
    "Aldric", "Brenna",  "Caelum",   "Dorwin",   "Elspeth",  "Fenrick",   "Gisela",    "Halvard",   "Isolde",
    "Jorunn", "Kestrel", "Lysandra", "Maddox",   "Nerys",    "Osgar",     "Perrin",    "Quilla",    "Rowena",
    "Sigrun", "Tamsin",  "Ulfric",   "Vesper",   "Wystan",   "Yrsa",      "Zephyrine", "Ashdown",   "Bramble",
    "Cinder", "Drake77", "Emberlyn", "Foxglove", "Grimwald", "Hollow",    "Ivory",     "Juniper",   "Kaelith",
    "Lumen",  "Mossy",   "NightOwl", "Oakheart", "Pippin",   "Quickfoot", "Raven",     "SilverFin", "Thistle",
    "Umbra",  "Velvet",  "WolfPaw",  "Xanthe",   "Yarrow",   "Zinnia",    "Barley",    "Copper",    "Dandelion",
    "Elder",  "Flint",   "Gale",     "Hazel",    "Inky",     "Jasper",
};
constexpr std::array guilds = {"Dawnbreakers", "Emberwatch", "Iron Lanterns", "Quiet Harbor", "Wild Geese"};
constexpr int guildSize = 9;

void SaveDocument(Database& database, int account, std::string_view table, const std::string& document) {
  database.Run("INSERT INTO documents VALUES (?, ?, ?)", account, table, document);
}

std::string_view DeckHeader(std::string_view deck) {
  return deck == "herowar_deck" ? R"({"SIMPLE":[2,0,"4139"]})" : R"({"SIMPLE":[1,0,"4635"]})";
}

int AddAccount(Database& database, const std::string& player, std::optional<int> channel, const std::string& nickname) {
  database.Run("INSERT INTO accounts (player_id, channel, login_type, nickname) VALUES (?, ?, 'guest', ?)", player,
               channel, nickname);
  return static_cast<int>(database.LastInsertedId());
}

// With the scores and teams that other players meet.
int AddRival(Database& database, const Hero& hero, double strength) {
  const int account = AddAccount(database, "rival-" + hero.nickname, std::nullopt, hero.nickname);
  SaveDocument(database, account, "player_data", hero.WriteProfile());

  const double worldBossDamage = std::floor(9e6 * strength * strength);
  const std::tuple<const char*, const char*, double> scores[] = {
      {"herowar", "herowar_deck", std::floor(1400 * strength)},
      {"stage", "stage_deck", hero.stage * 10 + hero.section},
      {"battlepower", "battlepower_deck", std::floor(400000 * strength * strength)},
      {"infinity_tower", "infinity_tower_deck", std::floor(1 + 90 * strength)},
      {"consume", "", std::floor(5000 * strength)},
      {"worldboss", "worldboss_deck", worldBossDamage},
      {"worldboss2", "worldboss2_deck", worldBossDamage * 3},
  };
  for (const auto& [ranking, deck, score] : scores) {
    database.Run("INSERT INTO scores VALUES (?, 0, ?, ?)", ranking, account, score);
    if (*deck)
      database.Run("INSERT INTO decks VALUES (?, ?, ?, ?)", account, deck, DeckHeader(deck), hero.WriteDeck(deck));
  }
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

void AddReadyAccount(Database& database, std::string_view name, const Hero& hero, std::int64_t now) {
  const int account = AddAccount(database, "ready-" + std::string(name), 1, hero.nickname);
  SaveDocument(database, account, "player_data", hero.WriteProfile());
  SaveDocument(database, account, "skill_collect", hero.WriteCards(hero.skills));
  SaveDocument(database, account, "Quibol_collect", hero.WriteCards(hero.coworkers));
  constexpr int gold = 300001, gems = 300002;
  database.Run("INSERT INTO assets VALUES (?, ?, ?)", account, gold, 1000 * hero.level * hero.level);
  database.Run("INSERT INTO assets VALUES (?, ?, ?)", account, gems, 100 * hero.level);
  PostMail(database, account, now,
           {.texts = Mail::Texts::Numbered,
            .title = R"({"index":96002})",
            .description = R"({"index":96101,"arg":[12]})",
            .rewards = {{gems, 300}}});
}

}  // namespace

void SeedDatabase(Database& database, std::int64_t now) {
  if (database.SelectValue<int>("SELECT COUNT(*) FROM accounts")) return;
  Database::Transaction transaction(database);

  std::vector<int> rivals;
  for (std::size_t i = 0; i < nicknames.size(); i++) {
    // The mix by 37 keeps neighbours in the list from being neighbours in strength.
    const double strength = static_cast<double>(i * 37 % nicknames.size() + 1) / nicknames.size();
    rivals.push_back(AddRival(database, Hero(nicknames[i], strength, static_cast<int>(i)), strength));
  }
  for (std::size_t i = 0; i < guilds.size(); i++)
    AddGuild(database, static_cast<int>(i), std::span(rivals).subspan(i * guildSize, guildSize), now);

  AddAccount(database, "ready-fresh", -1, "Guest");
  AddReadyAccount(database, "hour", Hero("Newcomer", 0.08, 1), now);
  AddReadyAccount(database, "month", Hero("Veteran", 0.6, 5), now);
  transaction.Commit();
}

}  // namespace kestrune
