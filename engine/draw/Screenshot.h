#pragma once

#include <filesystem>

#include "engine/draw/Png.h"

namespace kestrune {

class Screenshot {
 public:
  // Draws the world as it is now; without a window there are no pixels.
  static Pixels Take();
  // The same into a PNG file. False without a window.
  static bool Write(const std::filesystem::path& path);
};

}  // namespace kestrune
