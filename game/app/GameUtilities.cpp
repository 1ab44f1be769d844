/*
 * Turns numbers, durations and points in time into short texts or second counts. The functions
 * keep no state. Each duration format takes whole seconds and splits them by integer division.
 */
#include "game/app/GameUtilities.h"

#include <fmt/format.h>

#include <ctime>

#include "engine/base/Numbers.h"
#include "engine/base/TextFormat.h"
#include "engine/ui/Label.h"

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
    // The first unit that brings the amount below 1000 wins. 1234 gives 1.234 and so 1.2K; 123456
    // gives 123.456, which from 100 up loses its decimals: 123K.
    if (amount < 1000) return NumberText(RoundEven(amount, amount < 100 ? 1 : 0)) + unit;
  }
  return NumberText(input / scale);
}

std::string GameUtilities::DateTime::Convert(int second) {
  const auto join = [](int large, char largeUnit, int small, char smallUnit) {
    // A smaller unit of zero is left out, so 7200 seconds read 2h.
    return small < 1 ? fmt::format("{}{}", large, largeUnit)
                     : fmt::format("{}{}{}{}", large, largeUnit, small, smallUnit);
  };
  // Each remainder drops the larger units first: 100000 seconds are 1 day with 13600 left, hence 3
  // hours and the text 1d3h.
  const int days = second / 86400, hours = second % 86400 / 3600, minutes = second % 3600 / 60, seconds = second % 60;
  if (days > 0) return join(days, 'd', hours, 'h');
  if (hours > 0) return join(hours, 'h', minutes, 'm');
  if (minutes > 0) return join(minutes, 'm', seconds, 's');
  return fmt::format("{}s", seconds);
}

std::string GameUtilities::DateTime::Clock(std::int64_t seconds, std::string_view separator) {
  // Only minutes and seconds wrap at 60; 90000 seconds show 25 hours.
  return fmt::format("{:02}{}{:02}{}{:02}", seconds / 3600, separator, seconds / 60 % 60, separator, seconds % 60);
}

int GameUtilities::DateTime::Offline(std::chrono::system_clock::time_point dateTime) {
  return ToInt(RoundEven(std::chrono::duration<double>(std::chrono::system_clock::now() - dateTime).count()));
}

int GameUtilities::DateTime::Offline(const std::string& dateTime) {
  for (const char* form : {"%Y-%m-%d %H:%M:%S", "%Y-%m-%dT%H:%M:%S", "%m/%d/%Y %H:%M:%S"}) {
    std::tm local{};
    // -1 lets mktime work out whether daylight saving time applies on that date; 0 would claim
    // that it doesn't.
    local.tm_isdst = -1;
    // Counted in seconds, because std::chrono::system_clock cannot hold far years.
    if (strptime(dateTime.c_str(), form, &local)) return ToInt(std::int64_t(std::time(nullptr) - std::mktime(&local)));
  }
  return 0;
}

void GameUtilities::String::ToText(Ref<Label> text, std::string_view content) {
  text->SetText(content);
}

}  // namespace kestrune
