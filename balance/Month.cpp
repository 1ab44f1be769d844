#include "balance/Month.h"

#include <malloc.h>

#include <algorithm>
#include <cmath>
#include <ctime>
#include <stdexcept>

#include "balance/Gains.h"
#include "balance/Timeline.h"
#include "engine/base/Random.h"
#include "engine/base/Settings.h"
#include "engine/base/Tasks.h"
#include "engine/draw/DrawingSystem.h"
#include "engine/scene/World.h"
#include "game/app/Root.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/units/Player.h"
#include "game/data/GameData.h"
#include "game/data/records/TutorialQuestData.h"
#include "game/data/records/WeeklyQuestData.h"
#include "game/state/UserData.h"
#include "harness/AutoPlayer.h"
#include "harness/EventClock.h"
#include "harness/RunningGame.h"

namespace kestrune {

namespace {

constexpr int DaySeconds = 86400, PlaySeconds = 1800;
// On the first day, seconds decide whether the first gear comes before the first golem, so that day has a player's
// frame rate.
constexpr int PlayersFrames = 60;
// At night the frames are longer still. The hero advances until a boss has stopped him, for two hours at most. Then one
// hour brings as much as another, so one is played, and its gains are repeated for the rest of the night.
constexpr int NightFrames = 10, LongestAdvance = 7200, SampleSeconds = 3600;
// For the boot, and for what the player is in the middle of when the half hour is over.
constexpr int SpareSeconds = 300;
// Seven in the evening in Korea, on the first day of an event.
constexpr int Evening = 19;
constexpr std::int64_t FirstEvening = RunningGame::StartTime + UntilAnEventStarts + (Evening - 9) * 3600;

// Carries the player's routines.
class PlayerHands : public Component {
  CONTENT(PlayerHands);
};
REGISTER(PlayerHands);

RoutineHandle Start(Routine routine) {
  const Ref<Object> hands = Object::Make("hands");
  hands->Keep();
  return hands->Add<PlayerHands>()->StartRoutine(std::move(routine));
}

double ThreadSeconds() {
  timespec time;
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return double(time.tv_sec) + double(time.tv_nsec) * 1e-9;
}

std::vector<Tutorial> OpenContents() {
  const Root& root = *Root::Instance();
  std::vector<Tutorial> open;
  for (const TutorialQuestData& row : root.GameData->TableDataDic<TutorialQuestData>())
    if (row.IsStageTutorial() ? row.Tutorial <= root.UserData->Tutorial : row.PlayerLevel <= root.UserData->PlayerLevel)
      open.push_back(row.Tutorial);
  return open;
}

Battle KindOf(const StageManager& stage) {
  if (stage.IsDungeon) return Battle(int(Battle::Orchard) + Root::Instance()->DungeonIdx);
  if (stage.IsTower) return Battle::Tower;
  if (stage.IsPVP) return Battle::Arena;
  if (stage.IsGuildBoss) return Battle::GuildBoss;
  return stage.IsGuildDungeon ? Battle::GuildDungeon : Battle::Stage;
}

// Two heroes of the same strength strike one another down in the same time.
double Strength(const Player& hero) {
  return std::sqrt(hero.MaxAtkPower * hero.EntireHP);
}

Files::Path CopyOf(const Files::Path& folder, int day) {
  return folder / fmt::format("day-{}", day);
}

void Replace(const Files::Path& target, const Files::Path& source) {
  std::filesystem::remove_all(target);
  std::filesystem::create_directories(target);
  std::filesystem::copy(source, target, std::filesystem::copy_options::recursive);
}

}  // namespace

Month::Month(Options chosen) : options(std::move(chosen)), now(FirstEvening) {
  const Files::Path server = options.folder / "server", before = CopyOf(options.folder, options.firstDay - 1);
  std::filesystem::remove_all(server);
  std::filesystem::create_directories(server);
  if (options.firstDay > 1) Replace(server, before / "server");
  game.emplace(GameServer::Options{.dataFile = server / "server.db", .clock = [this] { return now.load(); }});
  if (options.firstDay > 1) Replace(Files::DataFolder(), before / "device");
}

void Month::PlayDay() {
  const int number = options.firstDay + int(days.size());
  days.push_back({.number = number});
  now = startOfDay = FirstEvening + (number - 1) * DaySeconds;
  Random::Seed(options.seed * 1000 + number);
  {
    const World world;
    DrawingSystem::Current()->SetResting(true);
    Boot();
    Play();
    Timeline::Print(days.back());
    if (options.isLeftOpen) FightOn();
    Root::Instance()->OnApplicationQuit();
    Settings::Flush();
    Tasks::WaitForWorkers();
  }
  KeepCopy();
}

void Month::Boot() {
  const int day = days.back().number;
  const bool isNew = day == 1;
  RoutineHandle opening;
  if (isNew)
    opening = Start(AutoPlayer::StartNewGame());
  else
    BootedGame::Start();
  RunningGame::SetDeviceTime(Evening);
  Time::SetDeviceSeconds(Time::DeviceSeconds() + startOfDay / DaySeconds * DaySeconds -
                         RunningGame::StartTime / DaySeconds * DaySeconds);
  if (!RunUntil([&] { return opening.IsDone() && BootedGame::IsIn("Stage"); }, SpareSeconds))
    throw std::runtime_error(fmt::format("The game does not start on day {}", day));
  const UserData& user = *Root::Instance()->UserData;
  days.size() == 1 ? ledger.Open(user) : ledger.Reconcile(user);
}

void Month::Play() {
  Day& day = days.back();
  const UserData& user = *Root::Instance()->UserData;
  const std::vector<Tutorial> openBefore = OpenContents();
  day.firstSection = user.MaxStage;
  day.firstPower = Root::Instance()->GetAllCombatPower();
  stageFrames.clear();

  AutoPlayer player;
  player.Log.OnFailure = [](const std::string& failure) {
    fmt::print("    {:2.0f} min: {}\n", Time::RealNow() / 60, failure);
  };
  const RoutineHandle playing =
      Start(player.PlayUntil([end = Time::RealNow() + PlaySeconds] { return Time::RealNow() >= end; }));
  day.wasStuck = !RunUntil([&] { return playing.IsDone(); }, PlaySeconds + SpareSeconds);

  day.log = player.Log;
  ledger.Reconcile(user);
  day.lastSection = user.MaxStage;
  day.lastPower = Root::Instance()->GetAllCombatPower();
  day.lastLevel = user.PlayerLevel;
  for (const auto& [id, quest] : user.WeeklyQuestDic)
    if (const auto* row = Root::Instance()->GameData->GetTableDataByID<WeeklyQuestData>(id); row && !quest.GetReward)
      day.weeklyGoalsLeft.emplace_back(Root::Instance()->GameData->LocalizedText(row->NameKey));
  for (const Tutorial content : OpenContents())
    if (!std::ranges::count(openBefore, content)) day.opened.push_back(content);
  if (!stageFrames.empty()) {
    std::ranges::sort(stageFrames);
    day.frameSeconds = stageFrames[stageFrames.size() / 2];
  }
  const struct mallinfo2 heap = mallinfo2();
  day.heapBytes = double(heap.uordblks + heap.hblkhd);
}

void Month::FightOn() {
  const UserData& user = *Root::Instance()->UserData;
  const auto never = [] { return false; };
  isNight = true;
  RunUntil([&user] { return user.IsChallenging; }, LongestAdvance);
  const Gains gains(ledger);
  RunUntil(never, SampleSeconds);
  const std::int64_t rest = startOfDay + DaySeconds - SpareSeconds - now;
  gains.Repeat(double(rest) / SampleSeconds);

  // Both clocks leap, as for a device that has slept.
  startOfDay += rest;
  Time::SetDeviceSeconds(Time::DeviceSeconds() + rest);
  RunUntil(never, SpareSeconds);
  isNight = false;
}

bool Month::RunUntil(const std::function<bool()>& condition, double seconds) {
  const int frames =
      isNight ? NightFrames : std::max(options.framesPerSecond, days.back().number == 1 ? PlayersFrames : 0);
  for (const double end = Time::RealNow() + seconds; !condition();) {
    if (Time::RealNow() > end) return false;
    const double before = ThreadSeconds();
    World::Get().Step(1.0f / float(frames));
    if (const StageManager* stage = StageManager::Instance(); stage && stage->IsNormalStage())
      stageFrames.push_back(float(ThreadSeconds() - before));
    now = startOfDay + std::int64_t(Time::RealNow());
    if (!isNight) WatchBattle();
  }
  return true;
}

void Month::WatchBattle() {
  const StageManager* stage = StageManager::Instance();
  const bool isDecided = stage && (stage->Result != StageManager::Outcome::Open || stage->IsBossDown);
  // The loading that ends a dungeon begins with its result, and must not restart the time of the fight.
  if (!isDecided && (!stage || Root::Instance()->IsLoadingStage || (stage->IsNormalStage() && !stage->IsBossStage)))
    fightStart = Time::RealNow();
  if (!isDecided && stage && stage->Hero) heroHealth = std::max(stage->Hero->HP, 0.0) / stage->Hero->EntireHP;
  if (std::exchange(isBattleCounted, isDecided) || !isDecided) return;
  const bool isWon = stage->Result != StageManager::Outcome::Lost;
  // Turning back before a boss that is yet to be challenged is no defeat.
  if (!isWon && stage->IsNormalStage() && !stage->IsBossStage && !stage->Hero->IsDead()) return;
  Day::Results& results = days.back().battles[KindOf(*stage)];
  ++(isWon ? results.won : results.lost);
  if (stage->IsNormalStage()) {
    defeatsInARow = isWon ? 0 : defeatsInARow + 1;
    days.back().defeatsInARow = std::max(days.back().defeatsInARow, defeatsInARow);
  }
  if (stage->IsPVP && stage->Hero && stage->PVPHero)
    days.back().rivals.push_back(Strength(*stage->PVPHero) / Strength(*stage->Hero));
  if (options.printsFights)
    Timeline::PrintFight(*stage, KindOf(*stage), isWon, Time::RealNow() - fightStart, isWon ? heroHealth : 0);
}

void Month::KeepCopy() const {
  const Files::Path copy = CopyOf(options.folder, days.back().number);
  Replace(copy / "server", options.folder / "server");
  Replace(copy / "device", Files::DataFolder());
}

}  // namespace kestrune
