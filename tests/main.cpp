#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>

#include "engine/base/Files.h"
#include "engine/base/Tasks.h"

int main(int argc, char** argv) {
  testing::InitGoogleTest(&argc, argv);
  // The developer's own saves stay out of it, and programs running side by side do not meet.
  const auto folder = std::filesystem::temp_directory_path() / ("kestrune-tests-" + std::to_string(getpid()));
  kestrune::Files::SetDataFolder(folder);
  const int result = RUN_ALL_TESTS();
  kestrune::Tasks::WaitForWorkers();
  std::filesystem::remove_all(folder);
  return result;
}
