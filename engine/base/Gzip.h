#pragma once

#include <cstddef>
#include <optional>
#include <string>
#include <string_view>

namespace kestrune {

class Gzip {
 public:
  static std::string Compress(std::string_view data);
  // Nothing for damaged bytes and for content beyond the limit.
  static std::optional<std::string> Decompress(std::string_view bytes, std::size_t limit = 256 << 20);
};

}  // namespace kestrune
