#pragma once

#include <filesystem>

namespace kestrune {

// Copies what the game reads as it was written: templates, skeletons and the like.
void CopyPlainFiles(const std::filesystem::path& source, const std::filesystem::path& target);

}  // namespace kestrune
