#include "benches/Bench.h"
#include "engine/scene/World.h"
#include "game/app/Root.h"
#include "game/hud/HUD.h"
#include "game/quests/Quest.h"
#include "game/state/UserData.h"
#include "harness/RunningGame.h"

namespace kestrune {

namespace {

BENCH(Quests) {
  World world;
  Root& root = *RunningGame::Start();
  root.UserData->WeeklyQuestDay = 7;
  root.HUD->Quest->ShowSavedQuest();
  constexpr int kills = 1000;
  const auto kill = [&root] {
    for (int i = 0; i < kills; ++i) {
      root.HUD->Quest->AddProgress(QuestType::KillEnemy, 1);
      root.AddDailyQuestProgress(DailyQuestType::KillEnemy, 1);
      root.AddWeeklyQuestProgress(WeeklyQuestType::KillEnemy, 1);
    }
  };
  for (int i = 0; i < 5; ++i) kill();
  Bench::Within("a kill for finished quests", Bench::Measure({kill, kills}), 0.00022);
  Bench::Count("allocations for kills of finished quests", Bench::Allocations(kill), 0, 1);
}

}  // namespace

}  // namespace kestrune
