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
  struct Room {
    int x, y, width, height;
  };
  static void Take(std::vector<Room>& rooms, const Room& taken);

  int pageSize;
  // The largest free rectangles of each page; they overlap.
  std::vector<std::vector<Room>> pages;
};

}  // namespace kestrune
