#include "tools/tables/Tables.h"

#include "tools/Files.h"

namespace kestrune {

void BuildTables(const std::filesystem::path& source, const std::filesystem::path& target) {
  WriteFile(target / "deployment.json", ReadFile(source / "deployment.json"));
}

}  // namespace kestrune
