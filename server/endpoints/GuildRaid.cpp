#include "server/endpoints/GuildRaid.h"

#include <algorithm>
#include <charconv>
#include <cmath>

#include "engine/base/Numbers.h"
#include "game/data/GameData.h"
#include "game/data/records/CharacterData.h"
#include "game/data/records/GuildDungeonData.h"
#include "server/Call.h"
#include "server/Database.h"
#include "server/DesignData.h"
#include "server/Router.h"
#include "server/endpoints/Endpoints.h"

namespace kestrune {
namespace {

// Damage counts for the day in the dungeon, whose boss changes daily, and for the week against the guild boss.
struct Raid {
  std::string_view name, damageKey;
  std::int64_t (Call::*period)() const;
  // The most that a seeded member deals, as a share of its damage to the world boss. In the dungeon it is little,
  // because all damage raises the boss's level, and the weakest member must be able to fight it, too.
  double rivalShare;
};
constexpr Raid dungeon{"dungeon", "dungeon_damage_amount", &Call::Day, 0.002};
constexpr Raid boss{"boss", "boss_damage_amount", &Call::Week, 1.3};

constexpr int rankers = 50, lastLevel = 10000;

int OwnGuild(const Call& call) {
  const int guild = call.Number<int>("guild_id");
  if (!call.database.SelectFirst<int>("SELECT 1 FROM accounts WHERE id = ? AND guild_id = ?", call.account, guild))
    throw Refusal{Refusal::NotInGuild, "Not a member of this guild"};
  return guild;
}

// The seeded members, who belong to no channel, have fought by the time that somebody looks.
int OwnGuildAfterRivals(Call& call, const Raid& raid) {
  const int guild = OwnGuild(call);
  const std::int64_t period = (call.*raid.period)();
  call.database.Run(
      "INSERT OR IGNORE INTO raid_damage SELECT ?, ?, guild_id, id, ROUND(score * ? * (50 + (id * 37 + ?) % 51) / 100)"
      " FROM accounts JOIN scores ON account_id = id WHERE ranking = 'worldboss2' AND guild_id = ? AND channel IS NULL",
      raid.name, period, raid.rivalShare, period, guild);
  return guild;
}

// 0 is Sunday: 1 January 1970 was a Thursday.
int WeekdayOf(const Call& call) {
  return static_cast<int>((call.Day() + 4) % 7);
}

const CharacterData* FindBoss(int weekday) {
  // One dungeon for each day from Monday on, and the last one for both days of the weekend.
  const int dungeonOfDay = weekday == 0 ? 5 : weekday - 1;
  const auto* row = DesignData().GetTableDataByID<GuildDungeonData>(dungeonOfDay);
  return row ? DesignData().GetTableDataByID<CharacterData>(row->BossCharacterKey) : nullptr;
}

// Each boss that falls gives way to one of the next level.
void ShowDungeon(Call& call) {
  const int weekday = WeekdayOf(call);
  const CharacterData* character = FindBoss(weekday);
  const auto healthOfLevel = [&](int level) {
    return character && character->HP > 0 ? character->HP + character->HPMOD * (level - 1) : 1e6 * level;
  };
  auto damage = call.database.SelectValue<double>(
      "SELECT TOTAL(damage) FROM raid_damage WHERE raid = ? AND period = ? AND guild_id = ?", dungeon.name, call.Day(),
      OwnGuildAfterRivals(call, dungeon));
  int level = 1;
  for (; level < lastLevel && damage >= healthOfLevel(level); level++) damage -= healthOfLevel(level);
  const auto health = ToInt64(std::max(1.0, std::ceil(healthOfLevel(level) - damage)));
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
           raid.name, (call.*raid.period)(), OwnGuildAfterRivals(call, raid), int{everyGuild}, rankers))
    call.data.BeginObject().Member("nickname", nickname).Member(raid.damageKey, damage).EndObject();
  call.data.EndList().EndObject();
}

}  // namespace

int RankInRaid(const Call& call, std::string_view raid) {
  const std::int64_t period = raid == dungeon.name ? call.Day() : call.Week();
  const auto place = call.database.SelectFirst<int>(
      "SELECT (SELECT COUNT(*) FROM raid_damage AS other WHERE other.raid = own.raid AND other.period = own.period"
      " AND other.guild_id = own.guild_id AND other.damage > own.damage)"
      " FROM raid_damage AS own WHERE raid = ? AND period = ? AND account_id = ? ORDER BY damage DESC",
      raid, period, call.account);
  return place ? std::get<0>(*place) : -1;
}

void AddGuildRaidEndpoints(Router& router) {
  router.Add("/guild/dungeon/info", ShowDungeon);
  router.Add("/guild/dungeon/update_damage", [](Call& call) { AddDamage(call, dungeon); });
  router.Add("/guild/dungeon/rankers", [](Call& call) { WriteRankers(call, dungeon); });
  router.Add("/guild/boss/update_damage", [](Call& call) { AddDamage(call, boss); });
  router.Add("/guild/boss/rankers", [](Call& call) { WriteRankers(call, boss); });
  // As long as the damage counts.
  router.KeepAnswersLonger("/guild/dungeon/update_damage", Router::Day);
  router.KeepAnswersLonger("/guild/boss/update_damage", 7 * Router::Day);
}

}  // namespace kestrune
