#include "tools/art/Packer.h"

#include <algorithm>
#include <stdexcept>

namespace kestrune {

Packer::Place Packer::Add(int width, int height) {
  if (width > pageSize || height > pageSize) throw std::runtime_error("a sprite is larger than a page");
  for (std::size_t page = 0;; ++page) {
    if (page == pages.size()) pages.push_back({{0, 0, pageSize}});
    Skyline& skyline = pages[page];

    // The lowest place, and there the one furthest left.
    int bestY = pageSize - height + 1;
    std::size_t best = skyline.size();
    for (std::size_t i = 0; i < skyline.size() && skyline[i].x + width <= pageSize; ++i) {
      int y = 0;
      for (std::size_t j = i; j < skyline.size() && skyline[j].x < skyline[i].x + width; ++j)
        y = std::max(y, skyline[j].y);
      if (y < bestY) {
        bestY = y;
        best = i;
      }
    }
    if (best == skyline.size()) continue;

    const int x = skyline[best].x, end = x + width;
    std::size_t covered = best;
    while (covered < skyline.size() && skyline[covered].x + skyline[covered].width <= end) ++covered;
    if (covered < skyline.size() && skyline[covered].x < end) {
      skyline[covered].width -= end - skyline[covered].x;
      skyline[covered].x = end;
    }
    skyline.erase(skyline.begin() + best, skyline.begin() + covered);
    skyline.insert(skyline.begin() + best, {x, bestY + height, width});
    return {static_cast<int>(page), x, bestY};
  }
}

}  // namespace kestrune
