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

void Check(Call& call, std::string_view authorization) {
  constexpr std::string_view scheme = "Bearer ";
  const auto token = authorization.starts_with(scheme) ? authorization.substr(scheme.size()) : "";
  const auto owner = call.database.SelectFirst<int, int>(
      "SELECT id, channel FROM tokens JOIN accounts ON id = account_id WHERE token = ? AND expires > ?", token,
      call.now);
  if (!owner) throw Refusal{Refusal::LoggedInElsewhere, "The access token is not valid"};
  std::tie(call.account, call.channel) = *owner;
}

void EndAll(Call& call) {
  call.database.Run("DELETE FROM tokens WHERE account_id = ?", call.account);
}

void WriteNew(Call& call) {
  const std::string token = Make();
  call.database.Run("DELETE FROM tokens WHERE expires <= ?", call.now);
  call.database.Run("INSERT INTO tokens VALUES (?, ?, ?)", token, call.account, call.now + lifetime);
  call.data.Key("accessToken").BeginObject();
  call.data.Member("accessToken", token).Member("accessTokenExpiredAt", call.now + lifetime).EndObject();
}

}  // namespace kestrune::tokens
