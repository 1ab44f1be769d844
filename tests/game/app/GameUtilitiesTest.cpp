/*
 * Checks the helpers that turn numbers and durations into short texts, and those that count the
 * time since a moment, against fixed examples without a world or fixture.
 */
#include <gtest/gtest.h>

#include "game/app/GameUtilities.h"

namespace kestrune {
namespace {

TEST(GameUtilities, ShortensNumbers) {
  // The suffix follows the unrounded number: 999.5 becomes 1000 without one, and 999999 stays in
  // thousands as 1000K. Negative numbers get no suffix.
  const std::pair<double, const char*> cases[] = {
      {0, "0"},         {999.4, "999"}, {999.5, "1000"},    {-1500, "-1500"},  {1000, "1K"},       {1234, "1.2K"},
      {1250, "1.2K"},   {1350, "1.4K"}, {99999, "100K"},    {123456, "123K"},  {999999, "1000K"},  {1000000, "1M"},
      {2.5e12, "2.5T"}, {1e15, "1aa"},  {4.56e20, "456ab"}, {9.9e92, "990az"}, {1.5e95, "150000"},
  };
  for (const auto& [number, text] : cases) EXPECT_EQ(GameUtilities::Number::Convert(number), text);
}

TEST(GameUtilities, GivesDurationsInTwoUnits) {
  // Only the two highest units are kept, so 345599 s loses its 59 minutes and 59 seconds. For -100
  // the seconds are the signed remainder, -100 % 60 = -40.
  const std::pair<int, const char*> cases[] = {
      {86400, "1d"}, {90000, "1d1h"}, {345599, "3d23h"}, {3600, "1h"}, {7500, "2h5m"},
      {300, "5m"},   {330, "5m30s"},  {59, "59s"},       {0, "0s"},    {-100, "-40s"},
  };
  for (const auto& [seconds, text] : cases) EXPECT_EQ(GameUtilities::DateTime::Convert(seconds), text);
  EXPECT_EQ(GameUtilities::DateTime::Clock(3725), "01 : 02 : 05");
  EXPECT_EQ(GameUtilities::DateTime::Clock(360000, ":"), "100:00:00");
}

TEST(GameUtilities, CountsTheTimeSinceAMoment) {
  using DateTime = GameUtilities::DateTime;
  EXPECT_EQ(DateTime::Offline(""), 0);
  // The slashed form puts the month first, so the moments lie one day apart and the earlier has
  // 86400 s more behind it.
  EXPECT_NEAR(DateTime::Offline("2025-01-10 08:00:00") - DateTime::Offline("01/11/2025 08:00:00"), 86400, 60);
  EXPECT_NEAR(DateTime::Offline(std::chrono::system_clock::now() - std::chrono::hours(2)), 7200, 60);
}

}  // namespace
}  // namespace kestrune
