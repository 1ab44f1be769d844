#include "server/Call.h"
#include "server/Database.h"
#include "server/RankRewards.h"
#include "server/Router.h"
#include "server/Tokens.h"
#include "server/endpoints/Endpoints.h"
#include "server/endpoints/Guild.h"
#include "server/endpoints/Mail.h"

namespace kestrune {
namespace {

// The one played last comes last: a new device loads that.
void FindAccounts(Call& call) {
  call.data.BeginObject().Key("info").BeginList();
  for (const auto& [id, channel] : call.database.Select<int, int>(
           "SELECT id, channel FROM accounts WHERE player_id = ? AND channel NOT NULL ORDER BY last_login, id",
           call.Text("player_id")))
    call.data.BeginObject().Member("account_id", id).Member("channel", channel).EndObject();
  call.data.EndList().EndObject();
}

bool IsNickname(const std::string& text) {
  return !text.empty() && text.size() <= 64;
}
bool IsTaken(const Call& call, const std::string& nickname) {
  return call.database
      .SelectFirst<int>("SELECT id FROM accounts WHERE nickname = ? AND id <> ?", nickname, call.account)
      .has_value();
}

// An unknown player gets a new account on the asked channel.
void Login(Call& call) {
  const std::string &player = call.Text("player_id"), &nickname = call.Text("nickname");
  for (const char* key : {"app_id", "login_token", "did", "login_type", "platform"}) call.Text(key);
  call.channel = call.Number<int>("channel");
  if (player.empty()) Call::Refuse("player_id");

  // A device that was switched off while its account left the default channel still asks for that one.
  const auto known = call.database.SelectFirst<int, int>(
      "SELECT id, channel FROM accounts WHERE player_id = ?1 AND channel NOT NULL AND ?2 IN (channel, -1)"
      " ORDER BY channel <> ?2, last_login DESC, id",
      player, call.channel);
  if (known) {
    std::tie(call.account, call.channel) = *known;
  } else {
    call.database.Run("INSERT INTO accounts (player_id, channel, login_type) VALUES (?, ?, ?)", player, call.channel,
                      call.Text("login_type"));
    call.account = static_cast<int>(call.database.LastInsertedId());
    // Players are told apart by their names, so everybody has one. The name of a player who comes from another channel
    // stays with the account there.
    const bool free = IsNickname(nickname) && !IsTaken(call, nickname);
    call.database.Run("UPDATE accounts SET nickname = ? WHERE id = ?",
                      free ? nickname : "Guest" + std::to_string(call.account), call.account);
    PostMail(call.database, call.account, call.now,
             {.texts = Mail::Texts::Numbered,
              .title = R"({"index":96201})",
              .description = R"({"index":96202})",
              .rewards = {{300002, 500}}});
  }
  call.database.Run("UPDATE accounts SET last_login = ? WHERE id = ?", call.now, call.account);
  tokens::EndAll(call);
  PayRankRewards(call);

  const auto [storedName, guild] = *call.database.SelectFirst<std::string, int>(
      "SELECT nickname, guild_id FROM accounts WHERE id = ?", call.account);
  call.data.BeginObject().Key("user").BeginObject().Member("guild_id", guild);
  call.data.Key("assets").BeginList();
  for (const auto& [code, amount] : call.database.Select<int, std::int64_t>(
           "SELECT code, amount FROM assets WHERE account_id = ? ORDER BY code", call.account))
    call.data.BeginObject().Member("index", code).Member("value", amount).EndObject();
  call.data.EndList();
  WriteMails(call);
  call.data.Member("account_id", call.account).Member("player_id", player).Member("nickname", storedName).EndObject();
  tokens::WriteNew(call);
  call.data.Member("time", call.now).EndObject();
}

// Refused when that player id already has an account on this channel.
void Link(Call& call) {
  if (call.Text("player_id").empty()) Call::Refuse("player_id");
  if (!call.database.Run("UPDATE OR IGNORE accounts SET player_id = ?, login_type = ? WHERE id = ?",
                         call.Text("player_id"), call.Text("login_type"), call.account))
    throw Refusal{Refusal::InvalidParameter, "This sign-in already has an account"};
  tokens::AnswerWithNew(call);
}

void ChangeChannel(Call& call) {
  if (!call.database.Run("UPDATE OR IGNORE accounts SET channel = ? WHERE id = ?", call.Number<int>("channel"),
                         call.account))
    throw Refusal{Refusal::InvalidParameter, "This channel already has an account of the player"};
  tokens::AnswerWithNew(call);
}

void ChangeNickname(Call& call) {
  const std::string& nickname = call.Text("nickname");
  if (!IsNickname(nickname)) throw Refusal{Refusal::InvalidParameter, "This nickname cannot be used."};
  if (IsTaken(call, nickname)) throw Refusal{Refusal::InvalidParameter, "This nickname is already taken."};
  call.database.Run("UPDATE accounts SET nickname = ? WHERE id = ?", nickname, call.account);
  tokens::AnswerWithNew(call);
}

void Delete(Call& call) {
  LeaveGuild(call);
  call.database.Run("DELETE FROM accounts WHERE id = ?", call.account);
}

void Ping(Call& call) {
  constexpr int pause = 30000;
  call.data.BeginObject().Member("time", call.now).Member("next_ping_ms", pause).EndObject();
}

}  // namespace

void AddAccountEndpoints(Router& router) {
  router.Add("/auth/check/player_id", FindAccounts, Router::Token::None);
  router.Add("/auth/login", Login, Router::Token::None);
  // A phone may sleep for longer than a token lasts.
  router.Add("/auth/refresh_token", tokens::AnswerWithNew, Router::Token::OfLastLogin);
  router.Add("/auth/link_account", Link);
  router.Add("/auth/delete_account", Delete);
  router.Add("/auth/change/channel", ChangeChannel);
  router.Add("/user/change_nickname", ChangeNickname);
  router.Add("/user/ping", Ping);
}

}  // namespace kestrune
