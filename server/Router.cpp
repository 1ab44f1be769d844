#include "server/Router.h"

#include <exception>

#include "engine/base/Log.h"
#include "server/Call.h"
#include "server/Database.h"
#include "server/RankRewards.h"
#include "server/Tokens.h"

namespace kestrune {
namespace {

constexpr std::string_view base = "/api/v1";
// Repeats come within seconds.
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
  } catch (const std::exception& error) {
    Log::Error("{}: {}", request.path, error.what());
    return {500, error.what()};
  }
}

std::string Router::Answer(const Entry& endpoint, const ServerRequest& request, std::int64_t now) {
  Database::Transaction transaction(database);
  // The token is no part of the key: it may have been renewed between a request and its repeat.
  std::string key(request.Header("X-Request-Id"));
  if (!key.empty()) {
    key += request.path;
    database.Run("DELETE FROM answers WHERE time < ?", now - answerLifetime);
    if (const auto answer = database.SelectFirst<std::string>("SELECT reply FROM answers WHERE request = ?", key))
      return std::get<0>(*answer);
  }

  auto body = request.body.empty() ? Json() : Json::Parse(request.body);
  if (!body) Call::Refuse("body");
  Call call(database, now, std::move(*body));
  if (endpoint.token != Token::None) {
    tokens::Check(call, request.Header("Authorization"), endpoint.token == Token::OfLastLogin);
    PayRankRewards(call);
  }
  endpoint.run(call);

  std::string reply = MakeEnvelope(0, call.data.Text());
  if (!key.empty()) database.Run("INSERT INTO answers VALUES (?, ?, ?)", key, now, reply);
  transaction.Commit();
  return reply;
}

}  // namespace kestrune
