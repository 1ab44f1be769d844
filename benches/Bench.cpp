#include "benches/Bench.h"

#include <fmt/format.h>

#include <algorithm>
#include <ctime>
#include <map>
#include <vector>

#include "engine/base/Tasks.h"
#include "engine/draw/DrawingSystem.h"
#include "engine/scene/World.h"

namespace kestrune {

namespace {

constexpr int Turns = 41;
constexpr double TurnSeconds = 0.002;

bool allWithinLimits = true;

auto& Groups() {
  static std::map<std::string_view, void (*)()> groups;
  return groups;
}

double SecondsFor(const Bench::Work& work, int runs) {
  work.prepare();
  const auto start = Bench::ThreadSeconds();
  for (int i = 0; i < runs; ++i) work.run();
  return Bench::ThreadSeconds() - start;
}

// How many runs fill a turn. Finding out also warms up.
int RunsPerTurn(const Bench::Work& work) {
  int runs = 1;
  while (SecondsFor(work, runs) < TurnSeconds) runs *= 2;
  return runs;
}

double Median(std::vector<double>& values) {
  std::ranges::nth_element(values, values.begin() + values.size() / 2);
  return values[values.size() / 2];
}

std::string TimeText(double seconds) {
  if (seconds < 1e-6) return fmt::format("{:.2f} ns", seconds * 1e9);
  if (seconds < 1e-3) return fmt::format("{:.2f} us", seconds * 1e6);
  return fmt::format("{:.2f} ms", seconds * 1e3);
}

void Report(std::string_view name, const std::string& ours, const std::string& baseline, double ratio, double limit) {
  const bool within = ratio <= limit;
  fmt::print("{:<64} {:>10} {:>10} {:>7.2f} {:>7.2f}{}\n", name, ours, baseline, ratio, limit, within ? "" : "  OVER");
  std::fflush(stdout);
  allWithinLimits &= within;
}

}  // namespace

double Bench::ThreadSeconds() {
  timespec time;
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return double(time.tv_sec) + double(time.tv_nsec) * 1e-9;
}

double Bench::DrawnFrame() {
  const double start = ThreadSeconds();
  World::Get().Step(1 / 60.0f);
  DrawingSystem::Current()->BuildVertices();
  const double seconds = ThreadSeconds() - start;
  // In play, the background has a frame's time too.
  Tasks::WaitForWorkers();
  return seconds;
}

double Bench::Percentile(std::vector<double> values, double share) {
  std::ranges::sort(values);
  return values.at(std::min(values.size() - 1, std::size_t(double(values.size()) * share)));
}

void Bench::Compare(std::string_view name, const Work& ours, const Work& baseline, double limit) {
  const int ourRuns = RunsPerTurn(ours), baselineRuns = RunsPerTurn(baseline);
  std::vector<double> ourTimes, baselineTimes;
  for (int turn = 0; turn < Turns; ++turn) {
    ourTimes.push_back(SecondsFor(ours, ourRuns) / ourRuns / ours.count);
    baselineTimes.push_back(SecondsFor(baseline, baselineRuns) / baselineRuns / baseline.count);
  }
  Compare(name, Median(ourTimes), Median(baselineTimes), limit);
}

double Bench::Measure(const Work& work) {
  const int runs = RunsPerTurn(work);
  std::vector<double> times;
  for (int turn = 0; turn < Turns; ++turn) times.push_back(SecondsFor(work, runs) / runs / work.count);
  return Median(times);
}

void Bench::Compare(std::string_view name, double ours, double baseline, double limit) {
  Report(name, TimeText(ours), TimeText(baseline), ours / baseline, limit);
}

void Bench::Count(std::string_view name, double ours, double baseline, double limit) {
  const double ratio = ours == baseline ? 1 : ours / baseline;
  Report(name, fmt::format("{}", ours), fmt::format("{}", baseline), ratio, limit);
}

Bench::Group::Group(std::string_view name, void (*run)()) {
  Groups()[name] = run;
}

int Bench::Run(std::string_view only) {
  for (const auto& [name, run] : Groups())
    if (name.find(only) != name.npos) run();
  return allWithinLimits ? 0 : 1;
}

}  // namespace kestrune
