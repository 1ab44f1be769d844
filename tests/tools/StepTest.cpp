#include <gtest/gtest.h>

#include <stdexcept>

#include "engine/base/Files.h"
#include "tools/Files.h"
#include "tools/Step.h"

namespace kestrune {
namespace {

TEST(Step, BrokenOffWorkDoesNotCountAsMade) {
  const std::filesystem::path folder = Files::DataFolder(), input = folder / "input";
  int runs = 0;
  const auto run = [&](const char* text, bool fails) {
    WriteFile(input, text);
    RunStep(folder, "step", {input}, [&] {
      ++runs;
      if (fails) throw std::runtime_error("the disk is full");
    });
  };
  run("old", false);
  run("old", false);
  EXPECT_EQ(runs, 1);
  EXPECT_THROW(run("new", true), std::runtime_error);
  run("old", false);
  EXPECT_EQ(runs, 3);
}

}  // namespace
}  // namespace kestrune
