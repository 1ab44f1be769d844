#include <fmt/format.h>
#include <unistd.h>

#include <cstdlib>
#include <exception>

#include "balance/Goals.h"
#include "balance/Month.h"
#include "balance/Timeline.h"
#include "engine/base/Log.h"
#include "engine/device/Device.h"

using namespace kestrune;

namespace {

void PrintUse(const std::vector<Day>& days) {
  std::map<std::string, int> used;
  std::map<std::string, double> seconds;
  for (const Day& day : days) {
    for (const auto& [content, count] : day.log.Used) used[content] += count;
    for (const auto& [errand, time] : day.log.Seconds) seconds[errand] += time / double(days.size());
  }
  fmt::print("\nUsed:");
  for (const auto& [content, count] : used) fmt::print(" {} {},", content, count);
  fmt::print("\n\nSeconds a day:");
  for (const auto& [errand, time] : seconds) fmt::print(" {} {:.0f},", errand, time);
  fmt::print("\n\n");
}

bool Play(const Month::Options& options, int lastDay) {
  const Log::Capture faults([](Log::Level level, std::string_view line) {
    if (level != Log::Level::Info)
      fmt::print(stderr, "{}: {}\n", level == Log::Level::Error ? "Error" : "Warning", line);
  });
  Month month(options);
  Timeline::PrintHeading();
  for (int day = options.firstDay; day <= lastDay; ++day) month.PlayDay();
  fmt::print("\n");
  month.Books().Print();
  PrintUse(month.Days());
  const std::vector<Day>& days = month.Days();
  for (const Day& day : days)
    if (&day == &days.front() || &day == &days.back() || day.number == 7)
      fmt::print("Day {}: {:.1f} MiB of heap, {:.3f} ms a frame\n", day.number, day.heapBytes / (1 << 20),
                 day.frameSeconds * 1000);
  const std::vector<std::string> missed = MissedGoals(month);
  for (const std::string& goal : missed) fmt::print("MISSED: {}\n", goal);
  return missed.empty();
}

}  // namespace

int main(int count, char** arguments) try {
  Device::WorkUnseen();
  Month::Options options;
  int lastDay = 30;
  for (int i = 1; i < count; ++i) {
    const std::string_view option = arguments[i];
    if (option == "--seed" && ++i < count)
      options.seed = unsigned(std::atoi(arguments[i]));
    else if (option == "--fps" && ++i < count)
      options.framesPerSecond = std::atoi(arguments[i]);
    else if (option == "--keep" && ++i < count)
      options.folder = std::filesystem::absolute(arguments[i]);
    else if (option == "--from" && ++i < count)
      options.firstDay = std::atoi(arguments[i]);
    else if (option == "--fights")
      options.printsFights = true;
    else if (option == "--open")
      options.isLeftOpen = true;
    else
      lastDay = std::atoi(option.data());
    if (lastDay < 1) break;
  }
  const bool isKept = !options.folder.empty();
  if (options.firstDay < 1 || lastDay < options.firstDay || options.framesPerSecond < 10 ||
      (options.firstDay > 1 && !isKept)) {
    fmt::print(stderr,
               "Usage: kestrune-month [DAYS] [--seed N] [--fps 60] [--fights] [--open] [--keep FOLDER [--from DAY]]\n");
    return 2;
  }
  if (!isKept) options.folder = std::filesystem::temp_directory_path() / fmt::format("kestrune-month-{}", getpid());
  const bool holds = Play(options, lastDay);
  if (!isKept) std::filesystem::remove_all(options.folder);
  return holds ? 0 : 1;
} catch (const std::exception& error) {
  fmt::print(stderr, "kestrune-month: {}\n", error.what());
  return 1;
}
