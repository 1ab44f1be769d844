#pragma once

#include <benchmark/benchmark.h>

#include <functional>
#include <string_view>
#include <vector>

namespace kestrune {

// Measures what is ours against a baseline, in one program on the same data:
//
//   BENCH(Tables) {
//     Bench::Compare("finding a row by id", {[&] { ... }, 1000}, {[&] { ... }, 1000}, 1.5);
//   }
//
// Each prints a line: name, our figure, the baseline's, their ratio, its limit. A limit stands at 1.4 to 1.9 times the
// usual ratio: a doubling fails, and chance does not. Every group runs in processes of its own. Results that nothing
// else reads go to benchmark::DoNotOptimize.
class Bench {
 public:
  struct Work {
    std::function<void()> run;
    // How many things one run handles; the figure is the time for one of them.
    double count = 1;
    // Runs before each turn and is not timed.
    std::function<void()> prepare = [] {};
  };

  // Times both in turns and compares their medians.
  static void Compare(std::string_view name, const Work& ours, const Work& baseline, double limit);
  // For works that cannot stand side by side: the median time for one thing, in seconds, to be compared afterwards.
  static double Measure(const Work& work);
  static void Compare(std::string_view name, double ours, double baseline, double limit);
  // Against the milliseconds that it may take.
  static void Within(std::string_view name, double seconds, double milliseconds);
  // For what is counted instead of timed, such as draw calls. The baseline may be 0 when nothing at all is allowed.
  static void Count(std::string_view name, double ours, double baseline, double limit);

  // The seconds that this thread has worked: unlike the wall clock, it does not count what others take of the machine.
  static double ThreadSeconds();
  // Steps the world by a frame and builds its vertices; gives the seconds of both.
  static double DrawnFrame();
  // Of the values, in any order: 0.5 is the median.
  static double Percentile(std::vector<double> values, double share);

  // How often this thread asks for memory while the work runs.
  static double Allocations(const std::function<void()>& work);

  // Runs the groups whose name contains the text. The result is the exit code.
  static int Run(std::string_view only);

  struct Group {
    Group(std::string_view name, void (*run)());
  };
};

}  // namespace kestrune

#define BENCH(Name)                                    \
  static void Name();                                  \
  static const Bench::Group Name##Group(#Name, &Name); \
  static void Name()
