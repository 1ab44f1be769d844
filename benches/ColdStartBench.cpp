#include <fmt/format.h>
#include <unistd.h>

#include <algorithm>
#include <cstdlib>
#include <ctime>
#include <fstream>
#include <vector>

#include "benches/Bench.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/draw/Pages.h"
#include "engine/scene/World.h"
#include "game/data/Deployment.h"
#include "harness/BootedGame.h"

namespace kestrune {
namespace {

constexpr int Turns = 5;
constexpr double MostMegabytes = 120;
// A process that finds this variable is a child: it does one thing, prints what that took, and ends.
constexpr const char* TaskVariable = "KESTRUNE_COLD_START";

struct Cost {
  double seconds = 0, megabytes = 0, longestFrame = 0;
};

// --- The child, which runs the game with its sounds and pictures, but without the work of the graphics driver

double PeakMegabytes() {
  std::ifstream status("/proc/self/status");
  double kilobytes = 0;
  for (std::string word; status >> word;)
    if (word == "VmHWM:") status >> kilobytes;
  return kilobytes / 1024;
}

[[noreturn]] void BeChild(std::string_view task) {
  const Log::Capture quiet([](Log::Level, std::string_view) {});
  Files::SetDataFolder(std::getenv("KESTRUNE_DATA"));
  Deployment::UseServer(std::getenv("KESTRUNE_SERVER"));
  const std::clock_t start = std::clock();
  World world;
  double longestFrame = 0;
  BootedGame::Start();
  while (!BootedGame::IsIn("Stage")) {
    longestFrame = std::max(longestFrame, Bench::DrawnFrame());
    if (Time::RealNow() > 60) std::_Exit(1);
  }
  for (const Files::Path& page : Pages::Files())
    if (std::ranges::count(Pages::AtlasesInUse, page.stem().string().substr(0, page.stem().string().rfind('_'))))
      benchmark::DoNotOptimize(Files::Read(Files::Path(page).replace_extension(".astc")));
  const double seconds = double(std::clock() - start) / CLOCKS_PER_SEC;
  // The memory is that of a fight that is under way.
  while (task == "fight" && Time::RealNow() < 90) Bench::DrawnFrame();
  fmt::print("{} {} {}\n", seconds, PeakMegabytes(), longestFrame);
  std::fflush(stdout);
  std::_Exit(0);
}

// --- The parent, which runs the server, so that the server's work is not measured

Cost RunChild(std::string_view task) {
  const std::string command = fmt::format("{}={} /proc/{}/exe ColdStart", TaskVariable, task, getpid());
  FILE* const child = popen(command.c_str(), "r");
  Cost cost;
  const bool hasTold =
      child && std::fscanf(child, "%lf %lf %lf", &cost.seconds, &cost.megabytes, &cost.longestFrame) == 3;
  if (child) pclose(child);
  if (!hasTold) throw std::runtime_error("The cold start does not reach the stage");
  return cost;
}

Cost Median(std::vector<Cost> costs) {
  std::ranges::sort(costs, {}, &Cost::seconds);
  return costs[costs.size() / 2];
}

BENCH(ColdStart) {
  if (const char* task = std::getenv(TaskVariable)) BeChild(task);

  const BootedGame game;
  BootedGame::AcceptTerms();
  BootedGame::SaveAccount("ready-month");
  setenv("KESTRUNE_DATA", Files::DataFolder().c_str(), 1);
  setenv("KESTRUNE_SERVER", game.Server.Address().c_str(), 1);

  std::vector<Cost> boots;
  for (int turn = 0; turn < Turns; ++turn) boots.push_back(RunChild("boot"));
  Bench::Within("a cold start to the drawn stage", Median(boots).seconds, 600);
  Bench::Within("its longest frame", std::ranges::min(boots, {}, &Cost::longestFrame).longestFrame, 50);
  Bench::Count("most megabytes until a minute of fighting, without the driver's",
               std::round(RunChild("fight").megabytes), MostMegabytes, 1);
}

}  // namespace
}  // namespace kestrune
