#include <gtest/gtest.h>

#include "engine/base/Numbers.h"

namespace kestrune {

TEST(Numbers, ConvertWithoutLeavingTheType) {
  constexpr double none = std::numeric_limits<double>::quiet_NaN(), endless = std::numeric_limits<double>::infinity();
  EXPECT_EQ(ToInt(2.9), 2);
  EXPECT_EQ(ToInt(-2.9f), -2);
  EXPECT_EQ(ToInt(none), 0);
  EXPECT_EQ(ToInt(3e9f), 2147483647);
  EXPECT_EQ(ToInt(2147483646.5), 2147483646);
  EXPECT_EQ(ToInt(-endless), -2147483647 - 1);
  EXPECT_EQ(ToInt(std::int64_t(-3000000000)), -2147483647 - 1);
  EXPECT_EQ(ToInt64(1e90), 9223372036854775807);
  EXPECT_EQ(ToInt64(9223372036854774784.0), 9223372036854774784);
}

TEST(Numbers, RoundHalvesToTheEvenNeighbour) {
  EXPECT_EQ(RoundEven(2.5), 2);
  EXPECT_EQ(RoundEven(3.5f), 4);
  EXPECT_EQ(RoundEven(-0.5), 0);
  EXPECT_EQ(RoundEven(1.25, 1), 1.2);
  EXPECT_EQ(RoundEven(1.35, 1), 1.4);
}

}  // namespace kestrune
