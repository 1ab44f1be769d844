#include <gtest/gtest.h>

#include <limits>

#include "engine/base/TextFormat.h"

namespace kestrune {

TEST(TextFormat, ShowsNumbersAsPlayersReadThem) {
  const std::pair<TextValue, const char*> cases[] = {
      {0, "0"},
      {-1500, "-1500"},
      {std::numeric_limits<std::uint64_t>::max(), "18446744073709551615"},
      {0.1f + 0.2f, "0.3"},
      {0.1 + 0.2, "0.3"},
      {4.5f, "4.5"},
      {3.0f, "3"},
      {16777216.0f, "16777216"},
      {1.0 / 3, "0.333333333333333"},
      {0.00001, "0.00001"},
      {-0.0, "0"},
      {9007199254740993.0, "9007199254740992"},
      {1e23, "100000000000000000000000"},
      {std::numeric_limits<double>::quiet_NaN(), "NaN"},
      {Decimal::Parse("19.90").value(), "19.90"},
  };
  for (const auto& [value, text] : cases) EXPECT_EQ(NumberText(value), text);
}

TEST(TextFormat, FillsPlaceholdersInTheirForms) {
  EXPECT_EQ(FormatText("{1} beat {0}!", "Bo", "Ann"), "Ann beat Bo!");
  EXPECT_EQ(FormatText("{0:D2}:{1:D2}:{2:D2}", 1, 2, 45), "01:02:45");
  const std::tuple<const char*, TextValue, const char*> cases[] = {
      {"{0:N0}", 1234567, "1,234,567"},
      {"{0:N0}", -999, "-999"},
      {"{0:N0}", -1000.4, "-1,000"},
      {"{0:N0}", 1e18, "1,000,000,000,000,000,000"},
      {"{0:N2}%", 1234.5f, "1,234.50%"},
      {"{0:D2}", -1, "-01"},
      {"{0:D2}", 7.6, "08"},
      {"{0:F2}", 12.345, "12.35"},
      {"{0:F4}%", 0.05f, "0.0500%"},
      {"{0:F2}", -0.001, "0.00"},
      {"{0:0.00}", 1, "1.00"},
      {"{0:0.##}", 1.5, "1.5"},
      {"{0:0.##}", 20.0, "20"},
      {"{0:0.##}", Decimal::Parse("19.904").value(), "19.9"},
      {"{0:0.00}", Decimal::Parse("19.9").value(), "19.90"},
      {"{0:0.0#}", 2.0, "2.0"},
      {"{0:00}", 100, "100"},
      {"{0:00}", 5, "05"},
      {"{0:#,##0}", 1234, "1,234"},
      {"{0:0}", 2.5, "2"},
      {"{0:0}", 3.5, "4"},
  };
  for (const auto& [pattern, value, text] : cases) EXPECT_EQ(FormatText(pattern, value), text) << pattern;
}

TEST(TextFormat, SurvivesBrokenPatternsAndWrongValues) {
  const std::pair<const char*, const char*> cases[] = {
      {"", ""},
      {"{", "{"},
      {"}", "}"},
      {"{}", "{}"},
      {"{0", "{0"},
      {"{name} {0}", "{name} 7"},
      {"{1}", "{1}"},
      {"{-1}", "{-1}"},
      {"{99999999999999999999}", "{99999999999999999999}"},
      {"{0:", "{0:"},
      {"{0:Q7}", "7"},
      {"{0:N999999999999}", "7"},
      {"{{0}}", "{0}"},
      {"{ {0} }", "{ 7 }"},
      {"%s %n {0}", "%s %n 7"},
      {"{0:D999}", "00000000000000000007"},
  };
  for (const auto& [pattern, text] : cases) EXPECT_EQ(FormatText(pattern, 7), text) << pattern;
  EXPECT_EQ(FormatText("{0:N0} {0:D2}", "ten"), "ten ten");
  EXPECT_EQ(FormatText("{0:N0}", std::numeric_limits<double>::infinity()), "Infinity");
  EXPECT_EQ(FormatText("{0}"), "{0}");
}

}  // namespace kestrune
