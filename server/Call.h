#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Json.h"
#include "server/Refusal.h"

namespace kestrune {

class Database;

// One request as its endpoint sees it. The readers refuse the request when the body lacks what they ask for.
class Call {
 public:
  Call(Database& database, std::int64_t now, Json body) : database(database), now(now), body(std::move(body)) {}

  Database& database;
  // Unix seconds of the server's clock.
  const std::int64_t now;
  const Json body;
  // Who the access token belongs to; unset on the endpoints that need none.
  int account = 0;
  int channel = -1;
  // Takes the value of the reply's "data".
  JsonWriter data;

  const std::string& Text(std::string_view key) const {
    if (!body[key].IsText()) Refuse(key);
    return body[key].AsText();
  }
  template <class T>
  T Number(std::string_view key) const {
    const auto number = body[key].ToNumber<T>();
    if (!number) Refuse(key);
    return *number;
  }
  const std::vector<Json>& List(std::string_view key) const {
    if (!body[key].IsList()) Refuse(key);
    return body[key].Items();
  }
  std::vector<int> Numbers(std::string_view key) const {
    std::vector<int> numbers;
    for (const Json& item : List(key)) {
      if (!item.ToNumber<int>()) Refuse(key);
      numbers.push_back(*item.ToNumber<int>());
    }
    return numbers;
  }

  [[noreturn]] static void Refuse(std::string_view key) {
    throw Refusal{Refusal::InvalidParameter, "Missing or malformed: " + std::string(key)};
  }

  // Weeks begin on Thursday, days at 00:00, both UTC, as the client's resets do.
  std::int64_t Day() const { return now / 86400; }
  std::int64_t Week() const { return now / (7 * 86400); }
};

}  // namespace kestrune
