#pragma once

#include <cstdint>

namespace kestrune {

// Whether that moment lies in the same day, or week, of the ranked modes as now. Both begin at 00:00 UTC, a week on
// Thursday.
bool IsToday(std::int64_t time);
bool IsThisWeek(std::int64_t time);

}  // namespace kestrune
