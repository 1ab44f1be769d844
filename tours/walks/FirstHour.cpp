#include <numeric>

#include "engine/base/Log.h"
#include "engine/ui/Button.h"
#include "game/app/Root.h"
#include "game/quests/UIGuideTutorial.h"
#include "game/state/UserData.h"
#include "harness/AutoPlayer.h"
#include "harness/BootedGame.h"
#include "server/TestControl.h"
#include "tours/Tour.h"

namespace kestrune {

namespace {

// Changes with every new section, level, upgrade and dungeon level, and with every content that is used for the first
// time.
std::array<std::int64_t, 5> Achievements(const PlayLog& log) {
  const Root& root = *Root::Instance();
  const UserData& user = *root.UserData;
  return {user.MaxStage, user.PlayerLevel, root.GetAllCombatPower(),
          std::reduce(user.DungeonLevel.begin(), user.DungeonLevel.end()), int(log.Used.size())};
}

void Expect(bool holds, std::string_view promise) {
  if (!holds) Log::Error("The first hour breaks a promise: {}", promise);
}

// The server's clock goes along, so that waits run out.
Routine Pass(BootedGame& game, int seconds) {
  for (; seconds > 0; --seconds) {
    co_await RealSeconds{1};
    game.Server.Control().SetClockOffset(int(Time::RealNow()));
  }
}

}  // namespace

// A new player's first hour, as the tables make it. The names of the pictures are its timeline.
WALK(FirstHour) {
  BootedGame game;
  co_await AutoPlayer::StartNewGame();
  Root& root = *Root::Instance();
  const UserData& user = *root.UserData;
  AutoPlayer player;
  player.OnGuidedStep = [&] {
    const Ref<Button> target = root.TutorialUI->TargetButton();
    Expect(!target || target->object->IsShownInTree(), "the hand points at what can be seen");
    tour.Picture(fmt::format("step {}", int(user.Tutorial)));
  };
  player.Log.OnFailure = [&](const std::string& failure) {
    Log::Error("An errand fails: {}", failure);
    tour.Picture("failure");
  };
  // The player's routine must end with this one, whose locals it uses.
  struct Playing {
    RoutineHandle routine;
    ~Playing() {
      if (Root* game = Root::Instance()) game->StopRoutine(routine);
    }
  } const playing{root.StartRoutine(player.PlayUntil([] { return false; }))};

  auto achieved = Achievements(player.Log);
  for (int minute = 1, idleMinutes = 0; minute <= 60; ++minute) {
    co_await Pass(game, 30);
    Expect(user.DailyKillCount > 0, "a fight within half a minute");
    co_await Pass(game, 30);
    idleMinutes = std::exchange(achieved, Achievements(player.Log)) == Achievements(player.Log) ? idleMinutes + 1 : 0;
    Expect(idleMinutes < 5, "never five minutes without anything new");
    if (minute <= 10) Expect(idleMinutes == 0, "something new in each of the first ten minutes");
    if (minute == 10)
      Expect(user.MaxStage >= 10 && player.Log.Used["boss retry"] <= 1,
             "the first boss falls within ten minutes and two tries");
    if (minute % 5 == 0)
      tour.Picture(fmt::format("minute {} section {} level {} step {} quest {}", minute, user.MaxStage,
                               user.PlayerLevel, int(user.Tutorial), user.QuestID));
  }
  Expect(user.MaxStage >= 40, "four stages");
  Expect(user.HeroClass != HeroClass::Novice, "a class");
  Expect(user.QuestID >= 15, "the main quest moves on");
}

}  // namespace kestrune
