#include "tools/PlainFiles.h"

#include "tools/Step.h"

namespace kestrune {

void CopyPlainFiles(const std::filesystem::path& source, const std::filesystem::path& target) {
  RunStep(target, "skeletons", {source / "skeletons"}, [&] {
    // Anew each time, so that nothing stays that was taken away or renamed.
    std::filesystem::remove_all(target / "skeletons");
    std::filesystem::create_directories(target);
    std::filesystem::copy(source / "skeletons", target / "skeletons", std::filesystem::copy_options::recursive);
  });
}

}  // namespace kestrune
