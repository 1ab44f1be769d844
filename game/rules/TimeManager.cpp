#include "game/rules/TimeManager.h"

#include <algorithm>
#include <charconv>
#include <chrono>

#include "engine/base/Log.h"

namespace kestrune {

REGISTER(TimeManager);

std::int64_t TimeManager::ConvertKoreanDateToUnix(std::string_view text) {
  using namespace std::chrono;
  const auto part = [text](int start, int length) {
    int value = 0;
    std::from_chars(text.data() + start, text.data() + start + length, value);
    return value;
  };
  if (text.size() == 12 && std::ranges::all_of(text, [](char c) { return c >= '0' && c <= '9'; })) {
    const year_month_day date{year(part(0, 4)), month(part(4, 2)), day(part(6, 2))};
    const int hour = part(8, 2), minute = part(10, 2);
    if (date.ok() && hour < 24 && minute < 60)
      return (sys_days(date).time_since_epoch() + hours(hour - 9) + minutes(minute)) / seconds(1);
  }
  Log::Error("no Korean date: {}", text);
  return 0;
}

}  // namespace kestrune
