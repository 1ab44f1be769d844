#include <chrono>
#include <regex>

#include "game/state/UserData.h"

namespace kestrune {

bool UserData::IsValidIso8601(std::string_view input) {
  static const std::regex form(R"((\d{4})-(\d\d)-(\d\d))"
                               R"((T([01]\d|2[0-3])(:[0-5]\d(:[0-5]\d(\.\d{7})?)?)?)"
                               R"((Z|[+-]((0\d|1[0-3]):[0-5]\d|14:00))?)?)");
  std::match_results<std::string_view::const_iterator> parts;
  if (!std::regex_match(input.begin(), input.end(), parts, form)) return false;
  const int year = std::stoi(parts[1]);
  return year > 0 && (std::chrono::year(year) / std::stoi(parts[2]) / std::stoi(parts[3])).ok();
}

}  // namespace kestrune
