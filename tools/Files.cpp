#include "tools/Files.h"

#include <fmt/format.h>

#include <fstream>
#include <stdexcept>
#include <utility>

#include "engine/base/Files.h"

namespace kestrune {

std::string ReadFile(const std::filesystem::path& path) {
  std::optional<std::string> bytes = Files::Read(path);
  if (!bytes) throw std::runtime_error(fmt::format("{} cannot be read", path.string()));
  return *std::move(bytes);
}

void WriteFile(const std::filesystem::path& path, std::string_view bytes) {
  // Unlike Files::Write, this does not wait for the disk: whatever is lost can be built again.
  std::filesystem::create_directories(path.parent_path());
  std::ofstream file(path, std::ios::binary);
  if (!file.write(bytes.data(), std::ssize(bytes)).flush())
    throw std::runtime_error(fmt::format("{} cannot be written", path.string()));
}

}  // namespace kestrune
