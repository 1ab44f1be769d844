#pragma once

#include <filesystem>

namespace kestrune {

// Makes atlas/NAME.json and its pages from every list content/art/NAME.txt whose name ends with "Atlas".
void BuildAtlases(const std::filesystem::path& source, const std::filesystem::path& target);

}  // namespace kestrune
