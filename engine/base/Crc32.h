#pragma once

#include <cstdint>
#include <string_view>

namespace kestrune {

// The checksum that zip, gzip and PNG use.
class Crc32 {
 public:
  static std::uint32_t Compute(std::string_view data);
};

}  // namespace kestrune
