#include "harness/monkey/Journal.h"

#include <algorithm>

namespace kestrune {

void Journal::Note(std::string line) {
  if (OnLine) OnLine(line);
  // Repeated lines would push out those that led to them.
  if (std::find(lines.end() - std::min<int>(lines.size(), 3), lines.end(), line) != lines.end()) return;
  lines.push_back(std::move(line));
  if (lines.size() > KeptLines) lines.pop_front();
}

void Journal::Fail(std::string text) {
  if (std::ranges::count(failures, text, &Failure::text) > 0) return;
  failures.push_back({text, {lines.begin(), lines.end()}});
  Note("FAILURE: " + text);
}

}  // namespace kestrune
