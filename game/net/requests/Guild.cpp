#include "game/app/Root.h"
#include "game/net/HttpRequest.h"
#include "game/net/ServerErrorCode.h"
#include "game/net/ServerValue.h"
#include "game/net/requests/GameLog.h"
#include "game/net/requests/GuildData.h"
#include "game/rules/TimeManager.h"

namespace kestrune {
namespace {

using Success = std::function<void(bool ok)>;

std::string GuildBody(int guildID, std::vector<Json::Member> further = {}) {
  Json body = Json::MakeObject({{"guild_id", guildID}});
  for (auto& [key, value] : further) body.Set(key, std::move(value));
  return body.Write();
}

// Damage travels as a text; a whole number has no decimal point.
std::string DamageText(double damage) {
  std::string text = std::move(JsonWriter().Value(damage).Text());
  if (text.ends_with(".0")) text.resize(text.size() - 2);
  return text;
}

// A refusal leaves the screen as it was.
void Ignore(int, const Json&) {}

}  // namespace

void HttpRequest::LoadMyGuildInfo(int guildID, std::function<void(int result, Held<GuildData> guild)> callback) {
  Send({.path = "/guild/info",
        .body = GuildBody(guildID),
        // Until the answer comes, the windows show what is known.
        .unasked = true,
        .IsComplete = Has("guild"),
        .OnData =
            [callback](const Json& data) {
              const Held<GuildData> guild = GuildData::Make(data["guild"]);
              guild->Name = GuildData::ShownName(std::move(guild->Name));
              Answer(callback, 0, guild);
            },
        .OnRefusal = [callback](int result, const Json&) { Answer(callback, result, nullptr); }});
}

void HttpRequest::LoadRecommendedGuildList(std::function<void(const Json& guilds)> callback) {
  Send({.path = "/guild/recommend",
        .contentType = false,
        .OnData = [callback](const Json& data) { Answer(callback, data["guilds"]); },
        .OnRefusal = Ignore});
}

void HttpRequest::CreateGuild(std::string name, int flag, int emblem,
                              std::function<void(bool ok, int result, Held<GuildData> guild)> callback) {
  Send({.path = "/guild/create",
        .body = Json::MakeObject({{"name", name}, {"flag", flag}, {"emblem", emblem}}).Write(),
        .showLoading = true,
        .IsComplete = [](const Json& data) { return Has("guild")(data) && HasToken(data); },
        .OnData =
            [this, callback](const Json& data) {
              const Held<GuildData> guild = GuildData::Make(data["guild"]);
              StoreToken(data);
              Answer(callback, true, 0, guild);
            },
        .OnRefusal = [callback](int result, const Json&) { Answer(callback, false, result, nullptr); }});
}

void HttpRequest::JoinGuild(int guildID, std::function<void(bool ok, int result, int guildID)> callback) {
  Send({.path = "/guild/join",
        .body = GuildBody(guildID),
        .showLoading = true,
        .IsComplete = HasToken,
        .OnData =
            [this, guildID, callback](const Json& data) {
              StoreToken(data);
              SendLog("GuildJoin", guildID, Root::Instance()->TimeManager->NowTime, GameLog::GuildJoin);
              Answer(callback, true, 0, guildID);
            },
        .OnRefusal = [callback](int result, const Json&) { Answer(callback, false, result, -1); }});
}

void HttpRequest::LeaveGuild(int guildID, std::function<void(int result)> callback) {
  Send({.path = "/guild/leave",
        .body = GuildBody(guildID),
        .showLoading = true,
        .IsComplete = HasToken,
        .OnData =
            [this, callback](const Json& data) {
              StoreToken(data);
              Answer(callback, 0);
            },
        .OnRefusal = [callback](int result, const Json&) { Answer(callback, result); }});
}

void HttpRequest::DelegateGuildMaster(int guildID, int guildMemberID, std::function<void()> callback) {
  Send({.path = "/guild/delegate",
        .body = GuildBody(guildID, {{"target_account_id", guildMemberID}}),
        .showLoading = true,
        .OnDone = callback,
        .OnRefusal = Ignore});
}

void HttpRequest::WithdrawGuildMember(int guildID, int guildMemberID, std::function<void(int result)> callback) {
  Send({.path = "/guild/withdraw",
        .body = GuildBody(guildID, {{"target_account_id", guildMemberID}}),
        .showLoading = true,
        .OnDone = [callback] { Answer(callback, 0); },
        .OnRefusal = [callback](int result, const Json&) { Answer(callback, result); }});
}

void HttpRequest::SearchGuild(std::string guildName, std::function<void(bool ok, const Json& guilds)> callback) {
  Send({.path = "/guild/search",
        .body = Json::MakeObject({{"name", guildName}}).Write(),
        .OnData = [callback](const Json& data) { Answer(callback, true, data["guilds"]); },
        .OnRefusal = [callback](int, const Json&) { Answer(callback, false, Json()); }});
}

void HttpRequest::EditGuild(int guildID, int flag, int emblem, std::string notice, Success callback) {
  Send({.path = "/guild/edit",
        .body = GuildBody(guildID, {{"flag", flag}, {"emblem", emblem}, {"notice", notice}}),
        .showLoading = true,
        .OnDone = [callback] { Answer(callback, true); },
        .OnRefusal = [callback](int, const Json&) { Answer(callback, false); }});
}

void HttpRequest::UpdateGuildExp(int guildID, int exp, std::function<void(bool ok, int guildExp)> callback) {
  Send({.path = "/guild/update_exp",
        .body = GuildBody(guildID, {{"exp", exp}}),
        .showLoading = true,
        .IsComplete = Has("guild_exp"),
        .OnData = [callback](const Json& data) { Answer(callback, true, ServerNumber<int>(data["guild_exp"], 0)); },
        .OnRefusal = [callback](int, const Json&) { Answer(callback, false, -1); }});
}

void HttpRequest::GetGuildDungeonInfo(int guildID,
                                      std::function<void(int result, int index, int level, double hp)> callback) {
  Send({.path = "/guild/dungeon/info",
        .body = GuildBody(guildID),
        .IsComplete = Has("hp"),
        .OnData =
            [callback](const Json& data) {
              Answer(callback, 0, ServerNumber<int>(data["index"], -1), ServerNumber<int>(data["level"], 0),
                     ServerNumber<double>(data["hp"], 0));
            },
        .OnRefusal =
            [this, callback](int result, const Json& reply) {
              if (result != ServerErrorCode::NOT_IN_GUILD) return DoErrorRoutine(result, reply);
              Answer(callback, result, -1, 0, 0.0);
            }});
}

void HttpRequest::UpdateGuildDungeonDamage(double damage, int guildID, Success callback) {
  ReportDamage("/guild/dungeon/update_damage", GuildBody(guildID, {{"damage", DamageText(damage)}}), callback);
}

void HttpRequest::UpdateGuildBossDamage(double damage, int guildID, Success callback) {
  ReportDamage("/guild/boss/update_damage", GuildBody(guildID, {{"damage", DamageText(damage)}}), callback);
}

void HttpRequest::GetGuildDungeonRankers(int guildID, bool,
                                         std::function<void(const Json& rankers, bool ok)> callback) {
  LoadRankers("/guild/dungeon/rankers", GuildBody(guildID), callback);
}

void HttpRequest::GetGuildBossRankers(int guildID, bool isGuildRank,
                                      std::function<void(const Json& rankers, bool ok)> callback) {
  LoadRankers("/guild/boss/rankers", GuildBody(guildID, {{"is_total", isGuildRank}}), callback);
}

void HttpRequest::ReportDamage(std::string path, std::string body, Success callback) {
  ReportFight({.path = std::move(path),
               .body = std::move(body),
               .unasked = true,
               .OnDone = [callback] { Answer(callback, true); },
               .OnRefusal = [callback](int, const Json&) { Answer(callback, false); }});
}

void HttpRequest::LoadRankers(std::string path, std::string body,
                              std::function<void(const Json& rankers, bool ok)> callback) {
  Send({.path = std::move(path),
        .body = std::move(body),
        // The raids' lobbies open by themselves after a fight.
        .unasked = true,
        .OnData = [callback](const Json& data) { Answer(callback, data["rankers"], true); },
        .OnRefusal = [callback](int, const Json&) { Answer(callback, Json(), false); }});
}

}  // namespace kestrune
