#include "harness/monkey/Monkey.h"

#include <fmt/format.h>
#include <sqlite3.h>

#include "engine/base/Random.h"
#include "engine/draw/DrawingSystem.h"
#include "engine/ui/InputField.h"
#include "game/net/ServerErrorCode.h"
#include "game/state/PlayedRoot.h"
#include "game/state/SaveManager.h"
#include "harness/monkey/Coverage.h"
#include "harness/monkey/Gestures.h"
#include "harness/monkey/StateChecks.h"
#include "harness/monkey/WayHome.h"
#include "server/TestControl.h"

namespace kestrune {

namespace {

constexpr std::int64_t Hour = 3600, Day = 24 * Hour, Week = 7 * Day, EventLength = 2 * Week;
// 8 January 2026. Days, weeks and events all begin at multiples of their length.
constexpr std::int64_t AnEventStart = 1462 * EventLength;

UserData* LoadedState(const Phone& phone) {
  const Root* root = phone.IsRunning() ? Root::Instance() : nullptr;
  return root && IsLoaded(*root) ? root->UserData.Get() : nullptr;
}

}  // namespace

Monkey::Monkey(unsigned seed, Journal& journal)
    : random(seed),
      journal(journal),
      listening([this](Log::Level level, std::string_view line) { OnLog(level, line); }),
      phone(ChooseStartTime()) {
  Random::Seed(seed);
  // The server's RANDOM().
  sqlite3_test_control(SQLITE_TESTCTRL_PRNG_SEED, int(seed) + 1, nullptr);
  PreparePlayer(seed);
  phone.AfterFrame = [this] { CheckBalances(); };
  Start();
}

std::int64_t Monkey::ChooseStartTime() {
  const std::int64_t time = AnEventStart + Between(0, int(3 * EventLength));
  // Some gifts can be taken only at certain hours of the day (HUD::CheckNotiReward), and noon is one of them.
  return Chance(50) ? time / Day * Day + 12 * Hour : time;
}

void Monkey::Start() {
  constexpr int FrameRates[] = {60, 30, 20, 20, 15, 10};
  constexpr float LongestWaits[] = {0, 0.1f, 0.3f, 0.3f, 1, 3};
  const int rate = OneOf(FrameRates), longestWait = int(OneOf(LongestWaits) * float(rate));
  journal.Note(fmt::format("start at {} frames a second, replies up to {} frames late", rate, longestWait));
  journal.Count("event", "starts");
  phone.FrameSeconds = 1.0f / float(rate);
  phone.Start(longestWait, unsigned(random()));
  isFingerResting = false;
  // Most starts are waited for, or the boot would take many of the actions.
  if (Chance(80))
    for (int second = 0; second < 20 && phone.IsRunning() && !BootedGame::IsIn("Stage"); ++second) phone.Wait(1);
}

void Monkey::Run(int actions) {
  while (actions-- > 0) {
    ++actionNumber;
    if (!phone.IsRunning()) Start();
    if (!phone.IsRunning()) continue;
    const std::int64_t day = phone.Now() / Day;
    if (UserData* state = LoadedState(phone)) ledger.Open(*state);
    Act();
    if (phone.Now() / Day != day) journal.Count("event", "changes of day");
    if (phone.Now() / Week != day * Day / Week) journal.Count("event", "changes of week");
    if (!phone.IsRunning()) continue;
    if (actionNumber % 3 == 0) Coverage::NoteScreen(journal);
    // Does all of the drawing but the work of the graphics card.
    if (Chance(2)) DrawingSystem::Current()->BuildVertices();
  }
  CheckWayHome();
  CheckSave();
  if (phone.IsRunning()) Coverage::NoteButtons(journal);
}

void Monkey::Act() {
  struct Choice {
    int weight;
    void (Monkey::*action)();
  };
  static constexpr Choice Choices[] = {
      {8140, &Monkey::TouchWidget}, {450, &Monkey::TapAnywhere}, {300, &Monkey::DragAnywhere},
      {40, &Monkey::RestFinger},    {450, &Monkey::PressBack},   {300, &Monkey::Watch},
      {100, &Monkey::Pause},        {30, &Monkey::ChangeDay},    {70, &Monkey::InjectFault},
      {15, &Monkey::Restart},       {45, &Monkey::GoHome},       {40, &Monkey::LeaveAScene},
      {20, &Monkey::SteerByHand},
  };
  if (InputField::Active() && Chance(80)) return TypeText();
  if (isFingerResting && Chance(40)) return RestFinger();
  if (Chance(35) && WalkToBuilding()) return;
  if (Between(0, 99) == 0) isStaying = Chance(65);
  int roll = Between(0, 9999);
  for (const Choice& choice : Choices)
    if ((roll -= choice.weight) < 0) return (this->*choice.action)();
}

void Monkey::Note(const std::string& action, const std::string& detail) {
  journal.Count("action", action);
  journal.Note(fmt::format("{} at {:.2f} s: {} {}", actionNumber, Time::RealNow(), action, detail));
}

// --- Checks

void Monkey::OnLog(Log::Level level, std::string_view line) {
  if (level == Log::Level::Error) return journal.Fail(fmt::format("Logged error: {}", line));
  if (level != Log::Level::Warning) return;
  journal.Note(fmt::format("  warning: {}", line));
  // A request that fails, the end of the play by an injected refusal, and a payment that is called off.
  const bool isExpected =
      line.starts_with('/') || line.ends_with("As the test wishes") || line.starts_with("The purchase of");
  if (!isExpected) journal.Fail(fmt::format("Logged warning: {}", line));
}

void Monkey::CheckBalances() {
  if (const std::string found = ledger.Check(LoadedState(phone)); !found.empty()) journal.Fail(found);
}

void Monkey::CheckSave() {
  if (!LoadedState(phone)) return;
  SaveManager& saves = *Root::Instance()->SaveManger;
  saves.Save(true);
  UserData* state = LoadedState(phone);
  if (!state || !saves.ChangedDataTypes.IsEmpty() || !saves.ChangedAssetTypes.IsEmpty()) return;
  journal.Count("event", "saves compared");
  if (const std::string found = FindSaveDifference(*state, phone.ServerData()); !found.empty())
    journal.Fail("The save differs from the state: " + found);
}

void Monkey::CheckWayHome(float patience) {
  if (!phone.IsRunning()) return;
  if (isFingerResting) RestFinger();
  RemoveFaults();
  journal.Count("event", "ways home");
  std::string found = FindDeadEnd(phone, journal, patience);
  if (found.empty() && Chance(30)) found = FindStalledBattle(phone);
  if (found.empty()) return;
  journal.Fail("Dead end: " + found);
  if (OnDeadEnd) OnDeadEnd();
  phone.Kill();
}

// --- What happens to the game besides touches

void Monkey::GoHome() {
  Note("go home");
  CheckWayHome();
}

void Monkey::Watch() {
  const float seconds = Chance(90) ? Between(1.0f, 5.0f) : Between(10.0f, 70.0f);
  Note("watch", fmt::format("{:.0f} s", seconds));
  phone.Wait(seconds);
}

void Monkey::Pause() {
  constexpr int Longest[] = {5, 60, 10 * 60, 2 * Hour, 10 * Hour};
  const int seconds = Between(0, OneOf(Longest));
  Note("pause", fmt::format("{} s", seconds));
  if (Chance(50)) CheckSave();
  phone.Pause(seconds);
}

// Mostly ends the pause just before the change, so that the change comes in the middle of whatever goes on.
void Monkey::ChangeDay() {
  constexpr std::int64_t Periods[] = {Day, Day, Day, Day, Week, EventLength};
  const std::int64_t period = OneOf(Periods);
  const std::int64_t seconds = period - phone.Now() % period + (Chance(70) ? -Between(1, 8) : Between(0, int(Day)));
  Note("change the day", fmt::format("by a pause of {} s", seconds));
  phone.Pause(std::max<std::int64_t>(seconds, 0));
}

void Monkey::InjectFault() {
  using namespace ServerErrorCode;
  using Cut = Fault::Cut;
  constexpr const char* Paths[] = {"",
                                   "",
                                   "",
                                   "/update/savedata",
                                   "/update_assets",
                                   "/ping",
                                   "/login",
                                   "/refresh_token",
                                   "/get/savedata",
                                   "/toprankers",
                                   "/player_data",
                                   "/enemy",
                                   "/update_damage",
                                   "/info",
                                   "/get_reward",
                                   "/check_purchase",
                                   "/paid",
                                   "/rankers"};
  constexpr int Results[] = {UNKNOWN, MAINTENANCE, OVERLAPPED_LOGIN, BLOCKED_USER, INVALID_PARAM};
  const std::pair<const char*, Fault> faults[] = {{"status 500", {.httpStatus = 500}},
                                                  {"lost request", {.cut = Cut::Request}},
                                                  {"lost reply", {.cut = Cut::Reply}},
                                                  {"unreadable reply", {.unreadable = true}},
                                                  {"refusal", {.result = OneOf(Results)}}};
  auto [name, fault] = OneOf(faults);
  fault.path = OneOf(Paths);
  // The fifth failure in a row brings the message that the connection is lost.
  fault.times = fault.result ? 1 : Chance(20) ? 5 : Between(1, 4);
  Note("fault", fmt::format("{} {}, {} times, on \"{}\"", name, fault.result, fault.times, fault.path));
  journal.Count("event", "requests that failed", fault.times);
  faultPaths.push_back(fault.path);
  phone.ServerControl().Add(std::move(fault));
}

void Monkey::RemoveFaults() {
  for (const std::string& path : std::exchange(faultPaths, {}))
    while (phone.ServerControl().TakeFault(path)) journal.Count("event", "requests that failed", -1);
}

void Monkey::Restart() {
  constexpr int Longest[] = {10, Hour, 3 * Day};
  const bool kills = Chance(70);
  const int seconds = Between(1, OneOf(Longest));
  Note(kills ? "kill" : "quit", fmt::format("and stay away for {} s", seconds));
  Coverage::NoteButtons(journal);
  kills ? phone.Kill() : phone.Quit();
  phone.PassTime(seconds);
}

}  // namespace kestrune
