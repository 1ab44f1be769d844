#pragma once

#include <cstdint>
#include <filesystem>
#include <string>
#include <vector>

namespace kestrune {

// The textures that vertices name by number: pages of atlases, read from files when they are needed, and pages that
// are painted while the game runs. Without a window no file is read.
class Pages {
 public:
  static constexpr int Size = 2048;
  // Each page of an atlas has two smaller copies (mipmaps), so that sprites that are drawn much smaller do not flicker.
  // The gaps between the sprites allow no more copies.
  static constexpr int Levels = 3;
  static constexpr int MostFiles = 64;
  // Painted pages are numbered from here: those with one channel for letters and lights, then the one for emoji.
  static constexpr std::uint16_t FirstPainted = 0x8000, Colored = 0xc000;
  static constexpr int ColoredSize = 1024;
  // Stands for no texture at all: a flat colour.
  static constexpr std::uint16_t Flat = 0xffff;

  // Beside the PNG file lies the compressed page, with the ending ".astc": the blocks of all levels and nothing else.
  static std::uint16_t AddFile(std::filesystem::path png);
  static const std::vector<std::filesystem::path>& Files();
  // A whole page and its smaller copies, with the colours multiplied by alpha; none when the file is no page.
  static std::vector<struct Pixels> ReadLevels(const std::filesystem::path& png);
  // The atlases whose pages are loaded ahead of their use and are the last to be given back.
  static inline std::vector<std::string> AtlasesInUse;

  struct Painted {
    int size = 0, channels = 0;
    // Alpha alone, or r, g, b, a with the colours multiplied by alpha.
    std::vector<std::uint8_t> bytes;
    // Rows that changed since the graphics card saw them.
    int firstDirtyRow = 0, endDirtyRow = 0;
  };
  static std::uint16_t AddPainted();
  // A page with one channel keeps only the alpha of the pixels.
  static void Paint(std::uint16_t page, int x, int y, int width, int height, const std::uint32_t* pixels);
  static std::vector<Painted>& AllPainted();
  // Something was painted that the graphics card has not seen.
  static bool HavePaint();
  // Empty until it is first painted on.
  static Painted& ColoredPage();
};

}  // namespace kestrune
