#pragma once

#include <filesystem>

namespace kestrune {

// Copies what the game reads as it was written: the skeletons.
void CopyPlainFiles(const std::filesystem::path& source, const std::filesystem::path& target);

}  // namespace kestrune
