#include "tools/art/Packer.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

namespace kestrune {

Packer::Place Packer::Add(int width, int height) {
  if (width > pageSize || height > pageSize) throw std::runtime_error("a sprite is larger than a page");
  for (std::size_t page = 0;; ++page) {
    if (page == pages.size()) pages.push_back({{0, 0, pageSize, pageSize}});
    std::vector<Room>& rooms = pages[page];

    // Takes the free rectangle that leaves the smallest gap beside the sprite.
    const Room* best = nullptr;
    std::pair<int, int> bestRest;
    for (const Room& room : rooms) {
      if (room.width < width || room.height < height) continue;
      const auto rest = std::minmax({room.width - width, room.height - height});
      if (best && rest >= bestRest) continue;
      best = &room;
      bestRest = rest;
    }
    if (!best) continue;
    const Room taken{best->x, best->y, width, height};
    Take(rooms, taken);
    return {static_cast<int>(page), taken.x, taken.y};
  }
}

void Packer::Take(std::vector<Room>& rooms, const Room& taken) {
  const int right = taken.x + taken.width, bottom = taken.y + taken.height;
  std::vector<Room> left;
  for (const Room& room : rooms) {
    const int roomRight = room.x + room.width, roomBottom = room.y + room.height;
    if (taken.x >= roomRight || right <= room.x || taken.y >= roomBottom || bottom <= room.y) {
      left.push_back(room);
      continue;
    }
    if (taken.x > room.x) left.push_back({room.x, room.y, taken.x - room.x, room.height});
    if (right < roomRight) left.push_back({right, room.y, roomRight - right, room.height});
    if (taken.y > room.y) left.push_back({room.x, room.y, room.width, taken.y - room.y});
    if (bottom < roomBottom) left.push_back({room.x, bottom, room.width, roomBottom - bottom});
  }
  rooms.clear();
  for (std::size_t i = 0; i < left.size(); ++i) {
    const auto holds = [&](const Room& other) {
      return other.x <= left[i].x && other.y <= left[i].y && other.x + other.width >= left[i].x + left[i].width &&
             other.y + other.height >= left[i].y + left[i].height;
    };
    if (std::ranges::none_of(rooms, holds) && std::none_of(left.begin() + i + 1, left.end(), holds))
      rooms.push_back(left[i]);
  }
}

}  // namespace kestrune
