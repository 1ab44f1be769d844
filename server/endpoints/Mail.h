#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace kestrune {

class Call;
class Database;

struct Reward {
  int item;
  std::int64_t amount;
};

// Title and description are JSON objects: texts by language code, or the number of a text that the client has.
struct Mail {
  enum class Texts { Numbered, Written } texts;
  std::string title, description;
  std::vector<Reward> rewards;
  bool permanent = false;
  int purchase = 0;
};

void PostMail(Database& database, int account, std::int64_t now, const Mail& mail);
// Adds the member "mails" to the reply.
void WriteMails(Call& call);

}  // namespace kestrune
