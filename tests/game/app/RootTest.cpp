#include "engine/base/Log.h"
#include "tests/game/GameTest.h"

namespace kestrune {
namespace {

using RootTest = GameTest;

TEST_F(RootTest, RunsWithoutComplaint) {
  const int errors = Log::ErrorCount();
  Wait(1);
  EXPECT_EQ(Root::Instance(), root.Get());
  EXPECT_EQ(Log::ErrorCount(), errors);
}

}  // namespace
}  // namespace kestrune
