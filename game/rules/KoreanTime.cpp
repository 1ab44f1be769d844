#include <algorithm>
#include <charconv>

#include "engine/base/Log.h"
#include "game/rules/TimeManager.h"

namespace kestrune {

using namespace std::chrono;

namespace {

constexpr hours KoreaIsAhead(9);

std::int64_t ToUnix(TimeManager::Date korean) {
  return (korean - KoreaIsAhead).time_since_epoch().count();
}

}  // namespace

TimeManager::Date TimeManager::GetKoreanDateTimeFromUnixTime(std::int64_t time) {
  constexpr std::int64_t Year9999 = 253402300799;
  return Date(seconds(std::clamp(time, -Year9999, Year9999)) + KoreaIsAhead);
}

std::int64_t TimeManager::ConvertKoreanDateToUnix(std::string_view text) {
  const auto part = [text](int start, int length) {
    int value = 0;
    std::from_chars(text.data() + start, text.data() + start + length, value);
    return value;
  };
  if (text.size() == 12 && std::ranges::all_of(text, [](char c) { return c >= '0' && c <= '9'; })) {
    const year_month_day date{year(part(0, 4)), month(part(4, 2)), day(part(6, 2))};
    const int hour = part(8, 2), minute = part(10, 2);
    if (date.ok() && hour < 24 && minute < 60) return ToUnix(local_days(date) + hours(hour) + minutes(minute));
  }
  // The clock asks each second, so a wrong text is reported only once.
  static std::string reported;
  if (reported != text) Log::Error("no Korean date: {}", text);
  reported = text;
  return 0;
}

bool TimeManager::IsDifferentResetDay(std::int64_t time, std::int64_t other, int resetHour) {
  const auto dayOf = [resetHour](std::int64_t at) {
    return floor<days>(GetKoreanDateTimeFromUnixTime(at) - hours(resetHour));
  };
  return dayOf(time) != dayOf(other);
}

bool TimeManager::IsKstAtTime(std::int64_t time, int hour, int minute) {
  const Date korean = GetKoreanDateTimeFromUnixTime(time);
  return korean - floor<days>(korean) == hours(hour) + minutes(minute);
}

bool TimeManager::IsKstAtWeeklyTime(std::int64_t time, int weekday, int hour, int minute) {
  const auto today = std::chrono::weekday(floor<days>(GetKoreanDateTimeFromUnixTime(time)));
  return IsKstAtTime(time, hour, minute) && int(today.c_encoding()) == weekday;
}

std::int64_t TimeManager::GetNextKstResetUnix(std::int64_t now, int hour, int minute) {
  const std::int64_t reset = ToUnix(floor<days>(GetKoreanDateTimeFromUnixTime(now)) + hours(hour) + minutes(minute));
  return now < reset ? reset : reset + seconds(days(1)).count();
}

std::int64_t TimeManager::GetNextWeeklyKstResetUnix(std::int64_t now, int weekday, int hour, int minute) {
  const auto today = floor<days>(GetKoreanDateTimeFromUnixTime(now));
  const days wait = std::chrono::weekday(unsigned(weekday)) - std::chrono::weekday(today);
  const std::int64_t reset = ToUnix(today + wait + hours(hour) + minutes(minute));
  return now < reset ? reset : reset + seconds(days(7)).count();
}

}  // namespace kestrune
