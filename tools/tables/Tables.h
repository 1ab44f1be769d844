#pragma once

#include <filesystem>

namespace kestrune {

// Writes the design tables twice: as the copies built into the game, and as an archive for the content server.
void BuildTables(const std::filesystem::path& source, const std::filesystem::path& target);

}  // namespace kestrune
