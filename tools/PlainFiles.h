#pragma once

#include <filesystem>

namespace kestrune {

// Copies the skeletons, which the game reads as they were written.
void CopyPlainFiles(const std::filesystem::path& source, const std::filesystem::path& target);

}  // namespace kestrune
