#include "server/Router.h"

#include <fmt/format.h>

#include "server/Call.h"
#include "server/Database.h"
#include "server/RankRewards.h"
#include "server/Tokens.h"

namespace kestrune {
namespace {

constexpr std::string_view base = "/api/v1";
// Most repeats come within seconds. After a longer outage, most requests do no harm when they are carried out again.
constexpr int answerLifetime = 600;

}  // namespace

ServerReply Router::Handle(const ServerRequest& request, std::int64_t now) {
  const auto endpoint = request.path.starts_with(base)
                            ? endpoints.find(std::string_view(request.path).substr(base.size()))
                            : endpoints.end();
  if (endpoint == endpoints.end()) return {404, "No such endpoint"};
  if (request.Header("X-API-KEY").empty()) return {401, "No API key"};
  try {
    return {200, Answer(endpoint->second, request, now)};
  } catch (const Refusal& refusal) {
    return {200, MakeEnvelope(refusal.code, "null", refusal.message)};
  }
}

std::string Router::Answer(const Entry& endpoint, const ServerRequest& request, std::int64_t now) {
  Database::Transaction transaction(database);
  auto body = request.body.empty() ? Json() : Json::Parse(request.body);
  if (!body) Call::Refuse("body");
  Call call(database, now, std::move(*body));

  // A stored answer goes only to whoever asked: the same token (which the request may have ended), another one of the
  // same account (it may have been renewed meanwhile) or, without tokens, the same body.
  database.Run("DELETE FROM answers WHERE time < ?", now - answerLifetime);
  const std::string_view id = request.Header("Idempotency-Key");
  std::vector<std::string> keys;
  const auto findAnswer = [&](std::string_view asker) -> std::optional<std::tuple<std::string>> {
    if (id.empty()) return std::nullopt;
    keys.push_back(fmt::format("{} {} {}", id, request.path, asker));
    return database.SelectFirst<std::string>("SELECT reply FROM answers WHERE request = ?", keys.back());
  };
  const bool hasToken = endpoint.token != Token::None;
  if (const auto answer = findAnswer(hasToken ? request.Header("Authorization") : request.body))
    return std::get<0>(*answer);
  if (hasToken) {
    tokens::Check(call, request.Header("Authorization"), endpoint.token == Token::OfLastLogin);
    if (const auto answer = findAnswer(fmt::format("\n{}", call.account))) return std::get<0>(*answer);
    PayRankRewards(call);
  }
  endpoint.run(call);

  std::string reply = MakeEnvelope(0, call.data.Text());
  // A later run has another token: only the last key, the account's, can serve it.
  for (const std::string& key : keys)
    database.Run("INSERT INTO answers VALUES (?, ?, ?)", key, now + (&key == &keys.back() ? endpoint.extraSeconds : 0),
                 reply);
  transaction.Commit();
  return reply;
}

}  // namespace kestrune
