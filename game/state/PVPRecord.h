#pragma once

#include <cstdint>
#include <string>

namespace kestrune {

// The last fight against one opponent of the arena.
struct PVPRecord {
  int AccID = 0, Lv = 0;
  std::string Name;
  int Power = 0;
  // 1 when the player won.
  int Win = 0;
  int ProfileIcon = 0, Rank = 0;
  std::int64_t Time = 0;
};

}  // namespace kestrune
