#include "engine/base/Settings.h"
#include "game/net/HttpRequest.h"
#include "game/rules/TimeManager.h"
#include "harness/Onlooker.h"
#include "harness/RunningGame.h"
#include "server/TestControl.h"
#include "tests/game/PlayedGameTest.h"

namespace kestrune {
namespace {

using OutageTest = PlayedGameTest;

bool IsTold() {
  return Onlooker::Reads("The connection was lost");
}

TEST_F(OutageTest, TheHeroFightsOnBehindTheMessageAndAllOfItIsSavedAfterwards) {
  const Log::Capture quiet{[](Log::Level, std::string_view) {}};
  Boot("ready-hour");
  Hud().ActivatePowerSaveMode();
  Wait(60);
  const std::int64_t kills = User().KillCount;
  // Nothing listens there.
  std::string& address = Root::Instance()->HttpRequest->URL;
  const std::string former = std::exchange(address, "http://127.0.0.1:1/api/v1");
  Wait(600);
  EXPECT_TRUE(IsTold());
  const std::int64_t killsInTheDark = User().KillCount;
  EXPECT_GT(killsInTheDark, kills + 200);

  // The token has run out meanwhile, and a new day has begun.
  constexpr std::int64_t Day = 86400;
  game.Server.Control().SetClockOffset(Day);
  address = former;
  EXPECT_TRUE(BootedGame::RunUntil([] { return !IsTold(); }, 35));
  EXPECT_GE(Root::Instance()->TimeManager->NowTime, RunningGame::StartTime + Day);
  Wait(5);
  Boot("ready-hour");
  EXPECT_GE(User().KillCount, killsInTheDark);
}

TEST_F(OutageTest, TheStartGoesOnByItself) {
  const Log::Capture quiet{[](Log::Level, std::string_view) {}};
  for (const char* path : {"/auth/remote_data", "/auth/login", "/user/get/savedata", "/user/ping"}) {
    SCOPED_TRACE(path);
    game.Server.Control().Add({.path = path, .times = 7, .httpStatus = 503});
    world.reset();
    world.emplace();
    BootedGame::AcceptTerms();
    BootedGame::SaveAccount("ready-hour");
    BootedGame::Start();
    EXPECT_TRUE(BootedGame::RunUntil(IsTold));
    EXPECT_TRUE(BootedGame::RunUntil([] { return BootedGame::IsIn("Stage"); }, 60));
    EXPECT_FALSE(IsTold());
  }
}

TEST_F(OutageTest, AStartWithoutAConnectionTellsOfItInThePlayersLanguage) {
  const Log::Capture quiet{[](Log::Level, std::string_view) {}};
  Settings::SetInt("DeviceLang", RunningGame::Korean);
  game.Server.Control().Add({.times = 99, .httpStatus = 503});
  BootedGame::Start();
  EXPECT_TRUE(BootedGame::RunUntil([] { return Onlooker::Reads("연결이 끊어졌습니다"); }));
}

}  // namespace
}  // namespace kestrune
