#pragma once

#include <cstdint>
#include <string_view>

namespace kestrune {

// Both take `count` bytes from `offset` on, all the rest for a negative count, and invert nothing at the end.

struct Crc16Ccitt {
  static constexpr std::uint16_t Poly = 0x1021;
  static std::uint16_t Compute(std::string_view data, int offset, int count, std::uint16_t init);
};

struct Crc64Ecma {
  static constexpr std::uint64_t Poly = 0xC96C5795D7870F42;
  static std::uint64_t Compute(std::string_view data, int offset, int count, std::uint64_t init);
};

}  // namespace kestrune
