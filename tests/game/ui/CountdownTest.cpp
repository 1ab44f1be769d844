#include "engine/scene/Template.h"
#include "engine/ui/Label.h"
#include "game/rules/TimeManager.h"
#include "game/ui/Countdown.h"
#include "tests/game/GameTest.h"

namespace kestrune {
namespace {

using CountdownTest = GameTest;

TEST_F(CountdownTest, WritesDaysOnlyFromAWholeDayOn) {
  EXPECT_EQ(Countdown::TimeLeft(86399), "23:59:59 left");
  EXPECT_EQ(Countdown::TimeLeft(86400 + 7260), "1d 2h 1m left");
  EXPECT_EQ(Countdown::Clock(86401), "00 : 00 : 01");
  // From Wednesday noon to Thursday at nine.
  EXPECT_EQ(Countdown::NextSeasonEnd() - RunningGame::StartTime, 21 * 3600);
}

TEST_F(CountdownTest, FollowsTheClockAndEndsOnce) {
  const Ref<Countdown> countdown = Template::Find("Block/Countdown")->Make<Countdown>();
  int ends = 0;
  countdown->OnEnd.AddForever([&ends] { ++ends; });
  countdown->Run(RunningGame::StartTime + 2, Countdown::Clock);
  for (const char* expected : {"00 : 00 : 01", "00 : 00 : 00", "00 : 00 : 00"}) {
    ++root->TimeManager->NowTime;
    Wait(0.1f);
    EXPECT_EQ(countdown->Text->Text(), expected);
  }
  EXPECT_EQ(ends, 1);
}

}  // namespace
}  // namespace kestrune
