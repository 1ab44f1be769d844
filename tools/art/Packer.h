#pragma once

#include <vector>

namespace kestrune {

// Finds room for rectangles on as few pages as it can. Works best when the tall ones come first.
class Packer {
 public:
  struct Place {
    int page, x, y;
  };

  explicit Packer(int pageSize) : pageSize(pageSize) {}
  // Throws when it is larger than a page.
  Place Add(int width, int height);

 private:
  // The upper edge of what lies on a page, from left to right.
  struct Step {
    int x, y, width;
  };
  using Skyline = std::vector<Step>;

  int pageSize;
  std::vector<Skyline> pages;
};

}  // namespace kestrune
