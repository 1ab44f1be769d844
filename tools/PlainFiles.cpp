#include "tools/PlainFiles.h"

#include "tools/Step.h"

namespace kestrune {

void CopyPlainFiles(const std::filesystem::path& source, const std::filesystem::path& target) {
  for (const char* folder : {"assets", "skeletons", "templates"}) {
    if (!std::filesystem::exists(source / folder)) continue;
    RunStep(target, folder, {source / folder}, [&] {
      // Anew each time, so that nothing stays that was taken away or renamed.
      std::filesystem::remove_all(target / folder);
      std::filesystem::create_directories(target);
      std::filesystem::copy(source / folder, target / folder, std::filesystem::copy_options::recursive);
    });
  }
}

}  // namespace kestrune
