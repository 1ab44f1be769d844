#include "game/app/Root.h"
#include "game/rules/Period.h"
#include "game/rules/TimeManager.h"

namespace kestrune {
namespace {

constexpr std::int64_t Day = 86400, Window = 600;

bool IsWithin(std::int64_t period, std::int64_t time) {
  return time / period == Root::Instance()->TimeManager->NowTime / period;
}

}  // namespace

bool IsToday(std::int64_t time) {
  return IsWithin(Day, time);
}
bool IsThisWeek(std::int64_t time) {
  return IsWithin(7 * Day, time);
}

// Days begin at 00:00 UTC, which is nine in the morning in Korea.
bool Root::IsDailyRankResetTime() const {
  const std::int64_t time = TimeManager->NowTime % Day;
  return time <= Window || time >= Day - Window;
}

// Weeks begin on Thursday, because 1 January 1970 was one.
bool Root::IsWeeklyRankResetTime() const {
  const std::int64_t time = TimeManager->NowTime % (7 * Day);
  return time <= Window || time >= 7 * Day - Window;
}

}  // namespace kestrune
