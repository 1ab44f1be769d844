#pragma once

#include <filesystem>
#include <string>
#include <string_view>

namespace kestrune {

// Throws when the file cannot be read.
std::string ReadFile(const std::filesystem::path& path);
// Makes the folder too; a reader never sees half a file.
void WriteFile(const std::filesystem::path& path, std::string_view bytes);

}  // namespace kestrune
