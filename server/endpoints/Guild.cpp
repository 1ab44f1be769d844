#include "server/endpoints/Guild.h"

#include "server/Call.h"
#include "server/Database.h"
#include "server/Router.h"
#include "server/Tokens.h"
#include "server/endpoints/Endpoints.h"

namespace kestrune {
namespace {

enum MemberType { Master = 1, Member = 2 };
constexpr int maxMembers = 25, listedGuilds = 20;

struct Membership {
  int guild, type;
};

Membership MembershipOf(const Call& call, int account) {
  const auto row =
      call.database.SelectFirst<int, int>("SELECT guild_id, guild_type FROM accounts WHERE id = ?", account);
  return row ? Membership{std::get<0>(*row), std::get<1>(*row)} : Membership{};
}

void RequireMaster(const Call& call, int guild) {
  const Membership own = MembershipOf(call, call.account);
  if (own.guild != guild || own.type != Master) throw Refusal{Refusal::NotAllowed, "Only the master may do this"};
}

void WriteGuild(Call& call, int guild) {
  const auto [name, flag, emblem, notice, exp] =
      call.database
          .SelectFirst<std::string, int, int, std::string, std::int64_t>(
              "SELECT name, flag, emblem, notice, exp FROM guilds WHERE id = ?", guild)
          .value();
  call.data.Key("guild").BeginObject().Member("id", guild).Member("name", name).Member("flag", flag);
  call.data.Member("emblem", emblem).Member("notice", notice).Member("exp", exp).Key("members").BeginList();
  // The seeded members, who belong to no channel, look in every day.
  for (const auto& [id, type, nickname, point, lastLogin] :
       call.database.Select<int, int, std::string, int, std::int64_t>(
           "SELECT id, guild_type, nickname, guild_point,"
           " IIF(channel IS NULL, ?2 - (?2 - last_login) % 86400, last_login)"
           " FROM accounts WHERE guild_id = ?1 ORDER BY guild_type, guild_point DESC, id",
           guild, call.now)) {
    call.data.BeginObject().Member("account_id", id).Member("type", type).Member("nickname", nickname);
    call.data.Member("point", point).Member("last_logintime", lastLogin).EndObject();
  }
  call.data.EndList().EndObject();
}

template <class... Values>
void WriteGuildList(Call& call, const std::string& condition, const Values&... values) {
  call.data.BeginObject().Key("guilds").BeginList();
  for (const auto& [id, name, members, flag, emblem, exp, notice] :
       call.database.Select<int, std::string, int, int, int, std::int64_t, std::string>(
           "SELECT id, name, (SELECT COUNT(*) FROM accounts WHERE guild_id = guilds.id) AS members, flag, emblem, exp,"
           " notice FROM guilds " +
               condition,
           values...)) {
    call.data.BeginObject().Member("id", id).Member("name", name).Member("member_count", members);
    call.data.Member("flag", flag).Member("emblem", emblem).Member("exp", exp).Member("notice", notice).EndObject();
  }
  call.data.EndList().EndObject();
}

// 0 is nobody's guild.
Membership RequireMember(const Call& call, int guild) {
  const Membership own = MembershipOf(call, call.account);
  if (guild == 0 || own.guild != guild) throw Refusal{Refusal::NotInGuild, "Not a member of this guild"};
  return own;
}

void ShowOwn(Call& call) {
  const int guild = call.Number<int>("guild_id");
  RequireMember(call, guild);
  call.data.BeginObject();
  WriteGuild(call, guild);
  call.data.EndObject();
}

// Another choice each second, by the clock and not by chance, so that a simulated game can be repeated exactly.
void Recommend(Call& call) {
  constexpr int prime = 104729;
  WriteGuildList(call, "WHERE members BETWEEN 1 AND ? ORDER BY id * ? % ? LIMIT ?", maxMembers - 1, call.now, prime,
                 listedGuilds);
}

void Search(Call& call) {
  WriteGuildList(call, "WHERE INSTR(LOWER(name), LOWER(?)) ORDER BY name LIMIT ?", call.Text("name"), listedGuilds);
}

void Enter(Call& call, int guild, MemberType type) {
  call.database.Run("UPDATE accounts SET guild_id = ?, guild_type = ?, guild_point = 0 WHERE id = ?", guild, int{type},
                    call.account);
}

void Create(Call& call) {
  const std::string& name = call.Text("name");
  if (name.empty() || name.size() > 48) Call::Refuse("name");
  if (MembershipOf(call, call.account).guild) throw Refusal{Refusal::AlreadyInGuild, "Already in a guild"};
  if (!call.database.Run("INSERT OR IGNORE INTO guilds (name, flag, emblem) VALUES (?, ?, ?)", name,
                         call.Number<int>("flag"), call.Number<int>("emblem")))
    throw Refusal{Refusal::GuildNameTaken, "A guild has this name"};
  const int guild = static_cast<int>(call.database.LastInsertedId());
  Enter(call, guild, Master);
  call.data.BeginObject();
  WriteGuild(call, guild);
  tokens::WriteNew(call);
  call.data.EndObject();
}

void Join(Call& call) {
  const int guild = call.Number<int>("guild_id");
  if (MembershipOf(call, call.account).guild) throw Refusal{Refusal::AlreadyInGuild, "Already in a guild"};
  const int members = call.database.SelectValue<int>("SELECT COUNT(*) FROM accounts WHERE guild_id = ?", guild);
  if (members == 0) throw Refusal{Refusal::NotInGuild, "No such guild"};
  if (members >= maxMembers) throw Refusal{Refusal::GuildFull, "The guild is full"};
  Enter(call, guild, Member);
  tokens::AnswerWithNew(call);
}

void Leave(Call& call) {
  const Membership own = RequireMember(call, call.Number<int>("guild_id"));
  const int members = call.database.SelectValue<int>("SELECT COUNT(*) FROM accounts WHERE guild_id = ?", own.guild);
  if (own.type == Master && members > 1)
    throw Refusal{Refusal::MasterCannotLeave, "The master must hand over the guild first"};
  LeaveGuild(call);
  tokens::AnswerWithNew(call);
}

// The other member whom the master names.
int FindTarget(const Call& call) {
  const int guild = call.Number<int>("guild_id"), target = call.Number<int>("target_account_id");
  RequireMaster(call, guild);
  if (target == call.account || MembershipOf(call, target).guild != guild)
    throw Refusal{Refusal::NotAllowed, "Not another member of this guild"};
  return target;
}

void Delegate(Call& call) {
  const int target = FindTarget(call);
  call.database.Run("UPDATE accounts SET guild_type = CASE id WHEN ? THEN ? ELSE ? END WHERE id IN (?, ?)", target,
                    int{Master}, int{Member}, target, call.account);
}

void Expel(Call& call) {
  call.database.Run("UPDATE accounts SET guild_id = NULL WHERE id = ?", FindTarget(call));
}

void Edit(Call& call) {
  const int guild = call.Number<int>("guild_id");
  RequireMaster(call, guild);
  call.database.Run("UPDATE guilds SET flag = ?, emblem = ?, notice = ? WHERE id = ?", call.Number<int>("flag"),
                    call.Number<int>("emblem"), call.Text("notice"), guild);
}

void AddExp(Call& call) {
  const int guild = call.Number<int>("guild_id"), exp = call.Number<int>("exp");
  RequireMember(call, guild);
  if (exp < 0) Call::Refuse("exp");
  call.database.Run("UPDATE guilds SET exp = exp + ? WHERE id = ?", exp, guild);
  call.database.Run("UPDATE accounts SET guild_point = guild_point + ? WHERE id = ?", exp, call.account);
  const auto [total, point] = call.database
                                  .SelectFirst<std::int64_t, int>(
                                      "SELECT exp, guild_point FROM accounts JOIN guilds ON guilds.id = guild_id"
                                      " WHERE accounts.id = ?",
                                      call.account)
                                  .value();
  call.data.BeginObject().Member("guild_exp", total).Member("member_point", point).EndObject();
}

}  // namespace

void LeaveGuild(Call& call) {
  const Membership own = MembershipOf(call, call.account);
  call.database.Run("UPDATE accounts SET guild_id = NULL WHERE id = ?", call.account);
  if (own.type == Master)
    call.database.Run(
        "UPDATE accounts SET guild_type = ? WHERE id ="
        " (SELECT id FROM accounts WHERE guild_id = ? ORDER BY guild_point DESC, id LIMIT 1)",
        int{Master}, own.guild);
  call.database.Run(
      "DELETE FROM guilds WHERE id = ? AND id NOT IN (SELECT guild_id FROM accounts WHERE guild_id NOT NULL)",
      own.guild);
}

void AddGuildEndpoints(Router& router) {
  router.Add("/guild/info", ShowOwn);
  router.Add("/guild/recommend", Recommend);
  router.Add("/guild/search", Search);
  router.Add("/guild/create", Create);
  router.Add("/guild/join", Join);
  router.Add("/guild/leave", Leave);
  router.Add("/guild/delegate", Delegate);
  router.Add("/guild/withdraw", Expel);
  router.Add("/guild/edit", Edit);
  router.Add("/guild/update_exp", AddExp);
  // A repeat after an outage must not be told that the player has already joined or left.
  for (const char* path :
       {"/guild/create", "/guild/join", "/guild/leave", "/guild/delegate", "/guild/withdraw", "/guild/update_exp"})
    router.KeepAnswersLonger(path, Router::Day);
}

}  // namespace kestrune
