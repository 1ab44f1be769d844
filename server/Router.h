#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <string>
#include <string_view>

#include "server/Message.h"

namespace kestrune {

class Call;
class Database;

// Finds the endpoint of a request, checks its token and runs it in one transaction together with the record of its
// answer: a repeated request gets that answer again and changes nothing.
class Router {
 public:
  using Endpoint = std::function<void(Call&)>;
  // What a request must bring.
  enum class Token { None, Valid, OfLastLogin };

  explicit Router(Database& database) : database(database) {}

  // Paths stand without the base "/api/v1".
  void Add(std::string_view path, Endpoint endpoint, Token token = Token::Valid) {
    endpoints[std::string(path)] = {std::move(endpoint), token};
  }

  static constexpr int Day = 86400;
  // For an endpoint whose request must not be carried out twice, even when it is repeated after a long outage or by a
  // later run of the game.
  void KeepAnswersLonger(std::string_view path, int seconds) { endpoints.at(std::string(path)).extraSeconds = seconds; }

  ServerReply Handle(const ServerRequest& request, std::int64_t now);

 private:
  struct Entry {
    Endpoint run;
    Token token;
    int extraSeconds = 0;
  };

  std::string Answer(const Entry& endpoint, const ServerRequest& request, std::int64_t now);

  Database& database;
  std::map<std::string, Entry, std::less<>> endpoints;
};

}  // namespace kestrune
