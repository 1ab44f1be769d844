#include <gtest/gtest.h>

#include "engine/base/Decimal.h"

namespace kestrune {

namespace {
Decimal Money(const char* text) {
  return Decimal::Parse(text).value();
}
}  // namespace

TEST(Decimal, CalculatesExactlyAndKeepsItsDecimals) {
  EXPECT_EQ((Money("1.99") * 10).ToText(), "19.90");
  EXPECT_EQ((Money("0.55") * 100).Ceiling().ToText(), "55");
  EXPECT_EQ((Money("0.1") + Money("0.25")).ToText(), "0.35");
  EXPECT_EQ((Money("1.00") - 3).ToText(), "-2.00");
  EXPECT_EQ((Money("1.10") * Decimal(2.5f)).Ceiling().ToText(), "3");
  EXPECT_EQ(Money("1.5"), Money("1.50"));
  EXPECT_LT(Money("-0.02"), Money("-0.019"));
  EXPECT_GT(Money("9000000000000000000"), Money("0.000000000000000001"));
}

TEST(Decimal, RoundsToWantedDecimals) {
  EXPECT_EQ(Money("2.345").Rounded(2).ToText(), "2.34");
  EXPECT_EQ(Money("-2.5").Rounded().ToText(), "-2");
  EXPECT_EQ(Money("0.991").Ceiling(2).ToText(), "1.00");
  EXPECT_EQ(Money("-0.5").Ceiling().ToText(), "0");
  EXPECT_EQ(Money("3").Rounded(2).ToText(), "3");
}

TEST(Decimal, ReadsNumberTextsAndRefusesOthers) {
  const std::pair<const char*, const char*> good[] = {
      {"0", "0"},
      {"-0.05", "-0.05"},
      {".5", "0.5"},
      {"1e3", "1000"},
      {"1.25E-1", "0.125"},
      {"-7", "-7"},
      {"1e-60", "0.000000000000000000"},
      {"0.12345678901234567890123456789012345678901234567890", "0.123456789012345679"},
  };
  for (const auto& [text, written] : good) EXPECT_EQ(Money(text).ToText(), written) << text;
  for (const char* text : {"", "-", ".", "1.2.3", "1,5", "12a", "1e", " 1", "0x10"})
    EXPECT_FALSE(Decimal::Parse(text)) << text;
}

TEST(Decimal, StaysAtItsLimitInPlaceOfOverflowing) {
  const Decimal most = Money("1e30");
  EXPECT_EQ(most.ToText(), "9223372036854775807");
  EXPECT_EQ(most + most, most);
  EXPECT_EQ(most * most, most);
  EXPECT_EQ(-most * most, -most);
  EXPECT_EQ((Money("9000000000000000.55") * Money("10.01")).ToText(), "90090000000000005.51");
}

}  // namespace kestrune
