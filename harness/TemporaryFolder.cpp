#include "harness/TemporaryFolder.h"

#include <fmt/format.h>
#include <unistd.h>

#include <filesystem>

namespace kestrune {

TemporaryFolder::TemporaryFolder()
    : Path(std::filesystem::temp_directory_path() / fmt::format("kestrune-{}-server", getpid())) {
  std::filesystem::remove_all(Path);
  Files::MakeFolder(Path);
}

TemporaryFolder::~TemporaryFolder() {
  std::error_code ignored;
  std::filesystem::remove_all(Path, ignored);
}

}  // namespace kestrune
