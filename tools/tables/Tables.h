#pragma once

#include <filesystem>

namespace kestrune {

// Writes the design tables, and the deployment settings that hold the key of their downloaded form.
void BuildTables(const std::filesystem::path& source, const std::filesystem::path& target);

}  // namespace kestrune
