#pragma once

#include <cstdint>
#include <filesystem>
#include <vector>

namespace kestrune {

// The textures that vertices name by number: pages of atlases, read from files when they are first drawn, and pages
// that are painted while the game runs. Without a window no file is read.
class Pages {
 public:
  static constexpr int Size = 2048;
  // Painted pages are numbered from here.
  static constexpr std::uint16_t FirstPainted = 0x8000;

  static std::uint16_t AddFile(std::filesystem::path png);
  static const std::vector<std::filesystem::path>& Files();

  struct Painted {
    // r, g, b, a in memory; colours are multiplied by alpha.
    std::vector<std::uint32_t> pixels;
    // Rows that changed since the graphics card saw them.
    int firstDirtyRow = 0, endDirtyRow = 0;
  };
  static std::uint16_t AddPainted();
  static void Paint(std::uint16_t page, int x, int y, int width, int height, const std::uint32_t* pixels);
  static std::vector<Painted>& AllPainted();
};

}  // namespace kestrune
