#pragma once

#include <filesystem>

namespace kestrune {

// Writes the page as graphics cards of phones read it, beside its PNG file: ASTC blocks of 4 x 4 pixels for each level.
void WriteCompressedPage(const std::filesystem::path& png);

}  // namespace kestrune
