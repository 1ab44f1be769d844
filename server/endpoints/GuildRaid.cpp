#include <algorithm>
#include <charconv>
#include <cmath>

#include "server/Call.h"
#include "server/Database.h"
#include "server/Router.h"
#include "server/endpoints/Endpoints.h"

namespace kestrune {
namespace {

// Damage counts for the day in the dungeon, whose boss changes daily, and for the week against the guild boss.
struct Raid {
  std::string_view name, damageKey;
  std::int64_t (Call::*period)() const;
};
constexpr Raid dungeon{"dungeon", "dungeon_damage_amount", &Call::Day};
constexpr Raid boss{"boss", "boss_damage_amount", &Call::Week};

constexpr int rankers = 50;

int OwnGuild(const Call& call) {
  const int guild = call.Number<int>("guild_id");
  if (!call.database.SelectFirst<int>("SELECT 1 FROM accounts WHERE id = ? AND guild_id = ?", call.account, guild))
    throw Refusal{Refusal::NotInGuild, "Not a member of this guild"};
  return guild;
}

double HealthOfLevel(int level) {
  return 1'000'000 + 500'000.0 * (level - 1);
}

// Each boss that falls gives way to one of the next level.
void ShowDungeon(Call& call) {
  auto damage = call.database.SelectValue<double>(
      "SELECT TOTAL(damage) FROM raid_damage WHERE raid = ? AND period = ? AND guild_id = ?", dungeon.name, call.Day(),
      OwnGuild(call));
  int level = 1;
  for (; damage >= HealthOfLevel(level); level++) damage -= HealthOfLevel(level);
  constexpr int firstWeekday = 4;  // 1 January 1970 was a Thursday
  const std::int64_t weekday = (call.Day() + firstWeekday) % 7;
  const auto health = static_cast<std::int64_t>(std::ceil(HealthOfLevel(level) - damage));
  call.data.BeginObject().Member("index", weekday).Member("level", level).Member("hp", health).EndObject();
}

void AddDamage(Call& call, const Raid& raid) {
  const std::string& text = call.Text("damage");
  double damage = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), damage);
  if (error != std::errc() || end != text.data() + text.size() || !std::isfinite(damage) || damage < 0)
    Call::Refuse("damage");
  call.database.Run(
      "INSERT INTO raid_damage VALUES (?, ?, ?, ?, ?) ON CONFLICT DO UPDATE SET damage = damage + excluded.damage",
      raid.name, (call.*raid.period)(), OwnGuild(call), call.account, damage);
}

void WriteRankers(Call& call, const Raid& raid) {
  const bool everyGuild = call.body["is_total"].AsBool();
  call.data.BeginObject().Key("rankers").BeginList();
  for (const auto& [nickname, damage] : call.database.Select<std::string, double>(
           "SELECT nickname, damage FROM raid_damage JOIN accounts ON id = account_id"
           " WHERE raid = ? AND period = ? AND (raid_damage.guild_id = ? OR ?) ORDER BY damage DESC, id LIMIT ?",
           raid.name, (call.*raid.period)(), OwnGuild(call), int{everyGuild}, rankers))
    call.data.BeginObject().Member("nickname", nickname).Member(raid.damageKey, damage).EndObject();
  call.data.EndList().EndObject();
}

}  // namespace

void AddGuildRaidEndpoints(Router& router) {
  router.Add("/guild/dungeon/info", ShowDungeon);
  router.Add("/guild/dungeon/update_damage", [](Call& call) { AddDamage(call, dungeon); });
  router.Add("/guild/dungeon/rankers", [](Call& call) { WriteRankers(call, dungeon); });
  router.Add("/guild/boss/update_damage", [](Call& call) { AddDamage(call, boss); });
  router.Add("/guild/boss/rankers", [](Call& call) { WriteRankers(call, boss); });
}

}  // namespace kestrune
