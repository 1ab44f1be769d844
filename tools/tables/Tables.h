#pragma once

#include <filesystem>

namespace kestrune {

// Writes the design tables twice: as the copies built into the game, and as an archive for the content server. Texts
// come from all over the content, so templates and assets go through here too.
void BuildTables(const std::filesystem::path& source, const std::filesystem::path& target);

}  // namespace kestrune
