#include "server/Tokens.h"

#include <fmt/format.h>

#include "engine/base/Random.h"
#include "server/Call.h"
#include "server/Database.h"

namespace kestrune::tokens {
namespace {

constexpr int lifetime = 3600;

}  // namespace

std::string Make() {
  const std::string bytes = Random::SecureBytes(16);
  std::string token;
  for (const unsigned char byte : bytes) token += fmt::format("{:02x}", byte);
  return token;
}

void Check(Call& call, std::string_view authorization, bool mayHaveRunOut) {
  constexpr std::string_view scheme = "Bearer ";
  const auto token = authorization.starts_with(scheme) ? authorization.substr(scheme.size()) : "";
  const auto owner = call.database.SelectFirst<int, int, std::int64_t>(
      "SELECT id, channel, expires FROM tokens JOIN accounts ON id = account_id WHERE token = ?", token);
  if (!owner) throw Refusal{Refusal::LoggedInElsewhere, "The access token is not valid"};
  const auto [account, channel, expires] = *owner;
  // At TokenExpired the game renews its token; at LoggedInElsewhere it would end.
  if (expires <= call.now && !mayHaveRunOut) throw Refusal{Refusal::TokenExpired, "The access token has run out"};
  call.account = account;
  call.channel = channel;
}

void EndAll(Call& call) {
  call.database.Run("DELETE FROM tokens WHERE account_id = ?", call.account);
}

void WriteNew(Call& call) {
  const std::string token = Make();
  call.database.Run("INSERT INTO tokens VALUES (?, ?, ?)", token, call.account, call.now + lifetime);
  call.data.Key("accessToken").BeginObject();
  call.data.Member("accessToken", token).Member("accessTokenExpiredAt", call.now + lifetime).EndObject();
}

void AnswerWithNew(Call& call) {
  call.data.BeginObject();
  WriteNew(call);
  call.data.EndObject();
}

}  // namespace kestrune::tokens
