/*
 * Shares the wanted actions out among seeds, plays each seed in a forked child and adds up what
 * the children found. A child writes its journal to a file named after its process, and the result
 * as the last line. The parent waits for a child to end, then has Report read and delete that
 * file. A child that dies leaves no result, so its last journal lines have to tell what led there.
 */
#include <fmt/format.h>
#include <fmt/ranges.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <fstream>
#include <set>

#include "engine/base/Json.h"
#include "engine/device/Device.h"
#include "engine/draw/Screenshot.h"
#include "engine/draw/Window.h"
#include "harness/monkey/Coverage.h"
#include "harness/monkey/Monkey.h"

// Lets monkeys loose on the game, each seed in a process of its own: so a crash ends only that seed, and a seed goes
// the same way whichever ran before it.

using namespace kestrune;

namespace {

// Real seconds without a line in the journal, after which the game counts as hung.
constexpr unsigned LongestSilence = 300;

// Without arguments this makes eight seeds of 2500 actions, one after the other.
struct Options {
  int actions = 20'000, actionsPerSeed = 2500, firstSeed = 1, jobs = 1;
  bool traces = false, listsWidgets = false, takesPictures = false;
};

std::optional<Options> ReadOptions(int count, char** arguments) {
  Options options;
  for (int i = 1; i < count; ++i) {
    const std::string_view name = arguments[i];
    // Null stands for a switch or for a bare number, which is the count of actions.
    int* number = name == "--seed"   ? &options.firstSeed
                  : name == "--each" ? &options.actionsPerSeed
                  : name == "--jobs" ? &options.jobs
                                     : nullptr;
    // The last branch steps on to the value of a named number. A missing value gives nullopt, and
    // so does one below 1, which includes words, as atoi makes 0 of them.
    if (name == "--trace")
      options.traces = true;
    else if (name == "--pictures")
      options.takesPictures = true;
    else if (name == "--widgets")
      options.listsWidgets = true;
    else if ((number && ++i == count) || (*(number ? number : &options.actions) = std::atoi(arguments[i])) < 1)
      return std::nullopt;
  }
  return options;
}

// Holds the journal's lines, and as its last one the result.
Files::Path JournalFile(pid_t process) {
  // Both sides can work out this name: the child from getpid, the parent from what wait returns.
  return std::filesystem::temp_directory_path() / fmt::format("kestrune-{}-journal", process);
}

// The result has to stay on one line, because Report::Add parses only the last line of the file.
// JSON escapes the line breaks within the texts.
std::string WriteResult(const Journal& journal) {
  JsonWriter json;
  json.BeginObject().Key("failures").BeginList();
  for (const auto& [text, lines] : journal.Failures())
    json.BeginObject().Member("text", text).Member("lines", fmt::format("{}", fmt::join(lines, "\n    "))).EndObject();
  json.EndList().Key("counts").BeginObject();
  for (const auto& [kind, counts] : journal.AllCounts()) {
    json.Key(kind).BeginObject();
    for (const auto& [name, times] : counts) json.Member(name, std::int64_t(times));
    json.EndObject();
  }
  return std::move(json.EndObject().EndObject().Text());
}

void TakePicture(int seed) {
  const auto window = Window::Open("Kestrune");
  if (window)
    WritePng(std::filesystem::temp_directory_path() / fmt::format("dead-end-{}.png", seed), Screenshot::Take());
}

void PlaySeed(int seed, int actions, const Options& options) {
  std::ofstream file(JournalFile(getpid()));
  Journal journal;
  journal.OnLine = [&](const std::string& line) {
    // Each line sets the clock back. When it runs out, SIGALRM ends the process, and the parent
    // reports that as a failure.
    alarm(LongestSilence);
    // std::endl flushes each line, so the journal is on disk even when the next action crashes.
    file << line << std::endl;
    if (options.traces) fmt::print(stderr, "{}\n", line);
  };
  Monkey monkey(unsigned(seed), journal);
  if (options.takesPictures) monkey.OnDeadEnd = [seed] { TakePicture(seed); };
  monkey.Run(actions);
  journal.Count("event", "actions", actions);
  file << WriteResult(journal) << std::endl;
}

class Report {
 public:
  void Add(int seed, int actions, pid_t process, int status) {
    std::deque<std::string> lines;
    std::ifstream file(JournalFile(process));
    for (std::string line; std::getline(file, line);) {
      lines.push_back(std::move(line));
      // Only the latest lines are kept, however long the journal is.
      if (lines.size() > Journal::KeptLines) lines.pop_front();
    }
    std::filesystem::remove(JournalFile(process));
    // After a crash the last line is an ordinary one that gives no object. It then stays among the
    // lines that are shown with the failure.
    const Json result = Json::Parse(lines.empty() ? "" : lines.back()).value_or(Json());
    if (result.IsObject()) lines.pop_back();
    for (const Json& failure : result["failures"].Items())
      Fail(seed, actions, failure["text"].AsText(), failure["lines"].AsText());
    // This failure comes on top of those in the result, for a child can write its result and still
    // end badly.
    if (status != 0)
      Fail(seed, actions,
           fmt::format("The process ended: {}", WIFSIGNALED(status) ? strsignal(WTERMSIG(status)) : "see its output"),
           fmt::format("{}", fmt::join(lines, "\n    ")));
    for (const auto& [kind, named] : result["counts"].Members())
      for (const auto& [name, times] : named.Members()) counts[kind][name] += times.AsNumber<std::int64_t>();
    ++counts["event"]["seeds"];
  }

  void Print(bool listsWidgets) {
    for (const char* kind : {"event", "player", "action"}) PrintCounts(kind);
    World world;
    PrintReach("place", Coverage::AllPlaces());
    PrintReach("window", Coverage::AllWindows());
    const auto& widgets = counts["widget"];
    // A widget with a count of zero belongs to the total but not to the pressed ones.
    fmt::print("buttons: {} of {} pressed\n",
               std::ranges::count_if(widgets, [](const auto& entry) { return entry.second > 0; }), widgets.size());
    for (const auto& [name, times] : widgets)
      if (listsWidgets) fmt::print("  {:>6} pressed {:>6} covered {}\n", times, counts["covered"][name], name);
    fmt::print("failures: {}\n", failures);
  }

  bool HasFailed() const { return failures > 0; }

 private:
  void Fail(int seed, int actions, const std::string& text, const std::string& lines) {
    ++failures;
    // The printed command plays just this seed, since the total and the share of a seed are the
    // same: "./monkey 2500 --seed 7 --each 2500".
    fmt::print("FAILED ./monkey {0} --seed {1} --each {0}: {2}\n  after\n    {3}\n", actions, seed, text, lines);
    // Text left in the buffer would be copied into the next forked child and printed a second time
    // when that child exits.
    std::fflush(stdout);
  }

  void PrintCounts(const std::string& kind) {
    std::vector<std::string> parts;
    for (const auto& [name, times] : counts[kind]) parts.push_back(fmt::format("{} {}", name, times));
    fmt::print("{}s: {}\n", kind, fmt::join(parts, ", "));
  }

  void PrintReach(const std::string& kind, const std::vector<std::string>& all) {
    // Starts with everything there is and strikes out what was counted; with 3 left of 10, it
    // prints "7 of 10".
    std::set<std::string> missed(all.begin(), all.end());
    for (const auto& entry : counts[kind]) missed.erase(entry.first);
    PrintCounts(kind);
    fmt::print("{} of {} {}s reached; not: {}\n", all.size() - missed.size(), all.size(), kind, fmt::join(missed, " "));
  }

  Journal::Counts counts;
  int failures = 0;
};

}  // namespace

int main(int count, char** arguments) {
  const std::optional<Options> options = ReadOptions(count, arguments);
  if (!options) {
    fmt::print(
        stderr,
        "Usage: kestrune-monkey [ACTIONS] [--seed 1] [--each 2500] [--jobs 1] [--trace] [--widgets] [--pictures]\n");
    return 2;
  }
  // "./test WORD" sets this variable. The monkeys run only if the word occurs in "Monkey".
  if (const char* word = std::getenv("KESTRUNE_WALKS");
      word && std::string_view("Monkey").find(word) == std::string_view::npos)
    return 0;
  Device::WorkUnseen();
  // Sound keeps to the real time, and the time zone decides about timed rewards.
  setenv("SDL_AUDIODRIVER", "none", true);
  // Set before the first fork, so that the children inherit it.
  setenv("TZ", "UTC", true);

  struct Job {
    int seed, actions;
  };
  std::map<pid_t, Job> running;
  Report report;
  // Goes on until all actions are handed out and the last child has been collected.
  for (int seed = options->firstSeed, left = options->actions; left > 0 || !running.empty();) {
    if (left > 0 && std::ssize(running) < options->jobs) {
      // 6000 actions at 2500 each become three seeds with 2500, 2500 and 1000.
      const Job job{seed++, std::min(left, options->actionsPerSeed)};
      left -= job.actions;
      const pid_t process = fork();
      if (process < 0) return std::perror("fork"), 2;
      // The child leaves main here, so it never gets to fork or to report.
      if (process == 0) return PlaySeed(job.seed, job.actions, *options), 0;
      running[process] = job;
    } else {
      int status = 0;
      // Waits until some child ends. Extracting its entry frees a place for the next seed.
      const auto ended = running.extract(wait(&status));
      if (ended) report.Add(ended.mapped().seed, ended.mapped().actions, ended.key(), status);
    }
  }
  report.Print(options->listsWidgets);
  // True becomes the exit value 1.
  return report.HasFailed();
}
