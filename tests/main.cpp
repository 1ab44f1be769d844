#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>

#include "engine/base/Files.h"
#include "engine/base/Random.h"
#include "engine/base/Tasks.h"
#include "engine/device/Device.h"

namespace {

// Every test begins on a new device and with the same random numbers, whichever ran before it.
class FreshStart : public testing::EmptyTestEventListener {
 public:
  explicit FreshStart(std::filesystem::path folder) : folder(std::move(folder)) {}

  void OnTestStart(const testing::TestInfo&) override {
    kestrune::Files::SetDataFolder(folder / std::to_string(++tests));
    kestrune::Random::Seed(1);
  }

 private:
  const std::filesystem::path folder;
  int tests = 0;
};

}  // namespace

int main(int argc, char** argv) {
  kestrune::Device::WorkUnseen();
  testing::InitGoogleTest(&argc, argv);
  // The developer's own saves stay out of it, and programs running side by side do not meet.
  const auto folder = std::filesystem::temp_directory_path() / ("kestrune-tests-" + std::to_string(getpid()));
  kestrune::Files::SetDataFolder(folder);
  testing::UnitTest::GetInstance()->listeners().Append(new FreshStart(folder));
  const int result = RUN_ALL_TESTS();
  kestrune::Tasks::WaitForWorkers();
  std::filesystem::remove_all(folder);
  return result;
}
