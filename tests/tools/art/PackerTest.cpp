#include <gtest/gtest.h>

#include <random>

#include "tools/art/Packer.h"

namespace kestrune {
namespace {

TEST(Packer, NeverLaysOnePictureOverAnother) {
  constexpr int PageSize = 256;
  std::mt19937 random(7);
  std::vector<std::vector<bool>> pages;
  Packer packer(PageSize);
  int area = 0;
  for (int i = 0; i < 300; ++i) {
    const int width = 5 + static_cast<int>(random() % 60), height = 5 + static_cast<int>(random() % 60);
    const auto [page, x, y] = packer.Add(width, height);
    ASSERT_GE(x, 0);
    ASSERT_GE(y, 0);
    ASSERT_LE(x + width, PageSize);
    ASSERT_LE(y + height, PageSize);
    pages.resize(std::max<std::size_t>(pages.size(), page + 1), std::vector<bool>(PageSize * PageSize));
    for (int row = y; row < y + height; ++row) {
      for (int column = x; column < x + width; ++column) {
        ASSERT_FALSE(pages[page][row * PageSize + column]);
        pages[page][row * PageSize + column] = true;
      }
    }
    area += width * height;
  }
  EXPECT_LE(pages.size(), 1.5 * area / (PageSize * PageSize) + 1) << "too much room lost";
}

TEST(Packer, RefusesWhatNoPageHolds) {
  EXPECT_ANY_THROW(Packer(64).Add(65, 10));
}

}  // namespace
}  // namespace kestrune
