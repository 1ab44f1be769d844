#pragma once

#include "engine/base/Files.h"

namespace kestrune {

// An empty folder of this process, which goes with this object.
struct TemporaryFolder {
  TemporaryFolder();
  TemporaryFolder(const TemporaryFolder&) = delete;
  TemporaryFolder& operator=(const TemporaryFolder&) = delete;
  ~TemporaryFolder();

  const Files::Path Path;
};

}  // namespace kestrune
