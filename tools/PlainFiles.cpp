#include "tools/PlainFiles.h"

#include "tools/Step.h"

namespace kestrune {

void CopyPlainFiles(const std::filesystem::path& source, const std::filesystem::path& target) {
  RunStep(target, "skeletons", {source / "skeletons"}, [&] {
    // Makes the folder anew, so that no file stays that was removed or renamed.
    std::filesystem::remove_all(target / "skeletons");
    std::filesystem::create_directories(target);
    std::filesystem::copy(source / "skeletons", target / "skeletons", std::filesystem::copy_options::recursive);
  });
}

}  // namespace kestrune
