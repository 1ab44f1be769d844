#pragma once

#include <filesystem>
#include <string>
#include <string_view>

namespace kestrune {

// Whole files, where a failure ends the build with an exception.
std::string ReadFile(const std::filesystem::path& path);
void WriteFile(const std::filesystem::path& path, std::string_view bytes);

}  // namespace kestrune
