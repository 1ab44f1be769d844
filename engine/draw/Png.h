#pragma once

#include <cstdint>
#include <filesystem>
#include <vector>

namespace kestrune {

// A picture in memory, top row first; r, g, b, a in memory order.
struct Pixels {
  int width = 0, height = 0;
  std::vector<std::uint32_t> colors;

  // Multiplies the colours by alpha, as the graphics card wants them.
  void Premultiply();
  // Each pixel is the mean of four.
  Pixels Halved() const;
};

// Empty, with a log line, when the file cannot be read.
Pixels ReadPng(const std::filesystem::path& path);
// With room for so many pixels, so that the picture can grow without a copy.
Pixels ReadPng(const std::filesystem::path& path, std::size_t capacity);
bool WritePng(const std::filesystem::path& path, const Pixels& pixels);

}  // namespace kestrune
