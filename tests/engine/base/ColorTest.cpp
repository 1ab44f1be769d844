#include <gtest/gtest.h>

#include "engine/base/Color.h"

namespace kestrune {

TEST(Color, ReadsHexTextsAndRefusesOthers) {
  EXPECT_EQ(Color::Parse("#FF0000"), (Color{1, 0, 0, 1}));
  EXPECT_EQ(Color::Parse("#00FF0000"), (Color{0, 1, 0, 0}));
  for (const char* bad : {"", "FF0000", "#FF00", "#GG0000", "#FF00001"}) EXPECT_FALSE(Color::Parse(bad)) << bad;
}

}  // namespace kestrune
