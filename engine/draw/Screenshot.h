#pragma once

#include <filesystem>

namespace kestrune {

class Screenshot {
 public:
  // Draws the world as it is now into a PNG file. False without a window.
  static bool Write(const std::filesystem::path& path);
};

}  // namespace kestrune
