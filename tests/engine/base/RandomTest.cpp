#include <gtest/gtest.h>

#include <limits>
#include <set>

#include "engine/base/Random.h"

namespace kestrune {

TEST(Random, ReachesEveryValueOfARangeAndNothingElse) {
  Random::Seed(1);
  std::set<int> halfOpen, inclusive;
  for (int i = 0; i < 500; ++i) {
    halfOpen.insert(Random::Range(-1, 3));
    inclusive.insert(Random::Between(-1, 3));
    const float real = Random::Between(0.5f, 0.75f);
    ASSERT_TRUE(real >= 0.5f && real <= 0.75f);
    ASSERT_LE(Random::InUnitCircle().Length(), 1);
    ASSERT_LE(Random::InUnitSphere().Length(), 1);
  }
  EXPECT_EQ(halfOpen, (std::set{-1, 0, 1, 2}));
  EXPECT_EQ(inclusive, (std::set{-1, 0, 1, 2, 3}));
  EXPECT_EQ(Random::Range(5, 5), 5);
  Random::Between(std::numeric_limits<int>::min(), std::numeric_limits<int>::max());
}

TEST(Random, RepeatsItselfAfterTheSameSeed) {
  const auto draw = [] {
    Random::Seed(42);
    return std::tuple(Random::Range(0, 1000000), Random::Between(0.0, 1.0), Random::InUnitCircle().x);
  };
  EXPECT_EQ(draw(), draw());
  EXPECT_NE(Random::SecureBytes(16), Random::SecureBytes(16));
}

}  // namespace kestrune
