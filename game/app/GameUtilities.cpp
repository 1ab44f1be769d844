#include "game/app/GameUtilities.h"

#include <fmt/format.h>

#include "engine/base/Numbers.h"
#include "engine/base/TextFormat.h"

namespace kestrune {

std::string GameUtilities::Number::Convert(double input) {
  static constexpr const char* units[] = {"K",  "M",  "B",  "T",  "aa", "ab", "ac", "ad", "ae", "af",
                                          "ag", "ah", "ai", "aj", "ak", "al", "am", "an", "ao", "ap",
                                          "aq", "ar", "as", "at", "au", "av", "aw", "ax", "ay", "az"};
  if (input < 1000) return NumberText(RoundEven(input));
  double scale = 1;
  for (const char* unit : units) {
    scale *= 1000;
    const double amount = input / scale;
    if (amount < 1000) return NumberText(RoundEven(amount, amount < 100 ? 1 : 0)) + unit;
  }
  return NumberText(input / scale);
}

std::string GameUtilities::DateTime::Convert(int second) {
  const auto join = [](int large, char largeUnit, int small, char smallUnit) {
    return small < 1 ? fmt::format("{}{}", large, largeUnit)
                     : fmt::format("{}{}{}{}", large, largeUnit, small, smallUnit);
  };
  const int days = second / 86400, hours = second % 86400 / 3600, minutes = second % 3600 / 60, seconds = second % 60;
  if (days > 0) return join(days, 'd', hours, 'h');
  if (hours > 0) return join(hours, 'h', minutes, 'm');
  if (minutes > 0) return join(minutes, 'm', seconds, 's');
  return fmt::format("{}s", seconds);
}

std::string GameUtilities::DateTime::Clock(std::int64_t seconds, std::string_view separator) {
  return fmt::format("{:02}{}{:02}{}{:02}", seconds / 3600, separator, seconds / 60 % 60, separator, seconds % 60);
}

}  // namespace kestrune
