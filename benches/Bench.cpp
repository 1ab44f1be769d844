/*
 * Runs groups of measurements in child processes and judges their figures against limits. The
 * parent starts its own executable with a group's name in an environment variable; the child's
 * Bench::Run finds the name there and calls the group, whose figures go to standard output as
 * marked lines. The parent reads them back, keeps the least of each over the processes, and prints
 * the table. Tell and Hear have to agree on the format of a line.
 */
#include "benches/Bench.h"

#include <fmt/format.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <ctime>
#include <map>
#include <optional>
#include <sstream>
#include <vector>

#include "engine/base/Tasks.h"
#include "engine/draw/DrawingSystem.h"
#include "engine/scene/World.h"

namespace kestrune {

namespace {

// An odd number, so that the median is a real middle value: the one at index 20 of 41.
constexpr int Turns = 41;
constexpr double TurnSeconds = 0.002;

// Each group runs in a process of its own, since much happens only once in a program's life. A group that is over a
// limit is measured again, and the least of each figure counts, so that only real slowness remains: another busy
// program on the same processor core nearly doubles the times, often for a quarter of a minute.
constexpr int LeastProcesses = 4;
constexpr std::chrono::minutes Patience{1};
constexpr const char* GroupVariable = "KESTRUNE_BENCH_GROUP";
// Begins each line with which a process reports to the one that has started it.
constexpr char LineMark = '\x1e';

struct Line {
  std::string name;
  double ours = 0, baseline = 0, limit = 0;
  bool isTime = false;

  // Equal figures count as 1, so that 0 against 0 passes instead of giving NaN. Anything above a
  // baseline of 0 gives infinity and is over every finite limit.
  double Ratio() const { return ours == baseline ? 1 : ours / baseline; }
  bool IsWithin() const { return Ratio() <= limit; }
};

// The groups register from static objects, whose order across source files is not fixed, so the
// map has to come into being on first use. Its keys only view their text, which must live as long
// as the program, as the literals from BENCH do.
auto& Groups() {
  static std::map<std::string_view, void (*)()> groups;
  return groups;
}

// The preparation runs once for the whole batch, not before each run.
double SecondsFor(const Bench::Work& work, int runs) {
  work.prepare();
  const auto start = Bench::ThreadSeconds();
  for (int i = 0; i < runs; ++i) work.run();
  return Bench::ThreadSeconds() - start;
}

// How many runs fill a turn. Finding out also warms up.
int RunsPerTurn(const Bench::Work& work) {
  // Doubles until a batch lasts 2 ms: a work of 0.3 ms goes from 1 to 2, 4 and then 8 runs, which
  // take 2.4 ms.
  int runs = 1;
  while (SecondsFor(work, runs) < TurnSeconds) runs *= 2;
  return runs;
}

// Reorders the caller's values, which must not be empty.
double Median(std::vector<double>& values) {
  std::ranges::nth_element(values, values.begin() + values.size() / 2);
  return values[values.size() / 2];
}

std::string TimeText(double seconds) {
  if (seconds < 1e-6) return fmt::format("{:.2f} ns", seconds * 1e9);
  if (seconds < 1e-3) return fmt::format("{:.2f} us", seconds * 1e6);
  return fmt::format("{:.2f} ms", seconds * 1e3);
}

void Tell(const Line& line) {
  fmt::print("{}{}\t{} {} {} {:d}\n", LineMark, line.name, line.ours, line.baseline, line.limit, line.isTime);
  std::fflush(stdout);
}

// Lines without the mark are the program's other output and are passed over. The name ends at the
// first tab, so it must not contain one.
std::optional<Line> Hear(const std::string& told) {
  const std::size_t end = told.find('\t');
  if (!told.starts_with(LineMark) || end == told.npos) return std::nullopt;
  Line line{told.substr(1, end - 1)};
  std::istringstream(told.substr(end)) >> line.ours >> line.baseline >> line.limit >> line.isTime;
  return line;
}

// What one process measures; nothing when it fails.
std::vector<Line> RunGroup(std::string_view name) {
  // The shell that popen starts would find itself under /proc/self, hence the path with this
  // process's own number.
  const std::string command = fmt::format("{}={} /proc/{}/exe", GroupVariable, name, getpid());
  FILE* const process = popen(command.c_str(), "r");
  if (!process) return {};
  std::vector<Line> lines;
  char text[1024];
  while (std::fgets(text, sizeof text, process))
    if (const auto line = Hear(text)) lines.push_back(*line);
  // A child that ends badly loses even the lines it has told, so that half a group never passes
  // for a whole one.
  return pclose(process) == 0 ? lines : std::vector<Line>();
}

void Print(const Line& line) {
  const auto text = [&](double figure) { return line.isTime ? TimeText(figure) : fmt::format("{}", figure); };
  fmt::print("{:<64} {:>10} {:>10} {:>7.2f} {:>7.2f}{}\n", line.name, text(line.ours), text(line.baseline),
             line.Ratio(), line.limit, line.IsWithin() ? "" : "  OVER");
  std::fflush(stdout);
}

bool MeasureGroup(std::string_view group) {
  std::vector<Line> best;
  const auto areAllWithin = [&] { return std::ranges::all_of(best, &Line::IsWithin); };
  const auto end = std::chrono::steady_clock::now() + Patience;
  const auto mayGoOn = [&](int turn) { return turn < LeastProcesses || std::chrono::steady_clock::now() < end; };
  // One process is enough when all is within the limits. Otherwise there are at least four, and
  // more for as long as the minute lasts, until everything is within.
  for (int turn = 0; turn == 0 || (!areAllWithin() && mayGoOn(turn)); ++turn) {
    const std::vector<Line> lines = RunGroup(group);
    // Lines are matched by position and not by name, so a group has to tell the same lines in the
    // same order each time.
    if (lines.empty() || (turn > 0 && lines.size() != best.size())) {
      fmt::print("{} FAILS\n", group);
      return false;
    }
    if (turn == 0) best = lines;
    // The two minima may come from different processes: 3 against 2 and then 2.4 against 2.2
    // become 2.4 against 2, a ratio of 1.2.
    for (std::size_t i = 0; i < lines.size(); ++i) {
      best[i].ours = std::min(best[i].ours, lines[i].ours);
      best[i].baseline = std::min(best[i].baseline, lines[i].baseline);
    }
  }
  std::ranges::for_each(best, Print);
  return areAllWithin();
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
  // In play, background work has the rest of the frame to finish in.
  Tasks::WaitForWorkers();
  return seconds;
}

double Bench::Percentile(std::vector<double> values, double share) {
  std::ranges::sort(values);
  // The cap keeps a share of 1 on the last value. An empty list makes at() throw.
  return values.at(std::min(values.size() - 1, std::size_t(double(values.size()) * share)));
}

void Bench::Compare(std::string_view name, const Work& ours, const Work& baseline, double limit) {
  const int ourRuns = RunsPerTurn(ours), baselineRuns = RunsPerTurn(baseline);
  std::vector<double> ourTimes, baselineTimes;
  // Taking turns spreads a slow spell of the machine over both works instead of charging it to
  // one.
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
  Tell({std::string(name), ours, baseline, limit, true});
}

void Bench::Within(std::string_view name, double seconds, double milliseconds) {
  // The allowance becomes the baseline with a limit of 1. Below 0.01 ms the text changes its unit,
  // so 0.005 reads as 5 us.
  const bool isShort = milliseconds < 0.01;
  Compare(
      fmt::format("{}, against {:.4g} {}", name, isShort ? milliseconds * 1000 : milliseconds, isShort ? "us" : "ms"),
      seconds, milliseconds / 1000, 1);
}

void Bench::Count(std::string_view name, double ours, double baseline, double limit) {
  Tell({std::string(name), ours, baseline, limit, false});
}

Bench::Group::Group(std::string_view name, void (*run)()) {
  Groups()[name] = run;
}

int Bench::Run(std::string_view only) {
  if (const char* group = std::getenv(GroupVariable)) {
    Groups().at(group)();
    return 0;
  }
  // The &= does not cut short, so the remaining groups are still measured after one has failed. An
  // empty text matches every name.
  bool allWithinLimits = true;
  for (const auto& [name, run] : Groups())
    if (name.find(only) != name.npos) allWithinLimits &= MeasureGroup(name);
  return allWithinLimits ? 0 : 1;
}

}  // namespace kestrune
