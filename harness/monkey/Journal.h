#pragma once

#include <deque>
#include <functional>
#include <map>
#include <string>
#include <vector>

namespace kestrune {

// What a monkey has done, reached and found.
class Journal {
 public:
  struct Failure {
    std::string text;
    // Oldest first.
    std::vector<std::string> lastLines;
  };
  // By kind, such as "window", and then by name.
  using Counts = std::map<std::string, std::map<std::string, long>>;

  void Note(std::string line);
  // The same text is recorded once.
  void Fail(std::string text);
  void Count(const std::string& kind, const std::string& name, long times = 1) { counts[kind][name] += times; }

  const std::vector<Failure>& Failures() const { return failures; }
  const Counts& AllCounts() const { return counts; }

  // Gets each line at once, so that it outlasts a crash.
  std::function<void(const std::string&)> OnLine;

  static constexpr std::size_t KeptLines = 25;

 private:
  std::deque<std::string> lines;
  std::vector<Failure> failures;
  Counts counts;
};

}  // namespace kestrune
