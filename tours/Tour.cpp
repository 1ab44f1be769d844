/*
 * Runs the registered walks one after another, each in a new world with frames of a sixtieth of a
 * second. The public Run chooses them by name and shard, and the private one steps frames until
 * the routine is done. Meanwhile the walk calls back for pictures, which are checked for layout
 * faults even when none are written. Faults end up as logged errors, and their count decides the
 * result.
 */
#include "tours/Tour.h"

#include <fmt/format.h>

#include <algorithm>
#include <map>
#include <optional>
#include <set>
#include <span>

#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/draw/Camera.h"
#include "engine/draw/DrawingSystem.h"
#include "engine/draw/Screenshot.h"
#include "engine/scene/PlayedFrame.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "harness/LayoutCheck.h"
#include "harness/Lockstep.h"

namespace kestrune {

namespace {

constexpr float FrameSeconds = 1.0f / 60;
// A walk that takes longer waits for something that does not come.
constexpr double LongestWalk = 4000;

// The map is made at the first call, because registrations are static objects of other files and
// may come before those of this one. Its keys are views, which suits the literals that WALK
// passes.
std::map<std::string_view, Tour::Walk>& Walks() {
  static std::map<std::string_view, Tour::Walk> walks;
  return walks;
}

constexpr std::size_t SheetColumns = 7, SheetRows = 4;

// Every cell is as large as the largest part. Nine parts make 7 columns and (9 + 6) / 7 = 2 rows,
// and part 8 goes to row 1, column 1. There must be at least one part.
Pixels Joined(std::span<const Pixels> parts) {
  const int count = int(parts.size()), columns = std::min(count, int(SheetColumns));
  const int width = std::ranges::max(parts, {}, &Pixels::width).width;
  const int height = std::ranges::max(parts, {}, &Pixels::height).height;
  Pixels sheet{columns * width, (count + columns - 1) / columns * height, {}};
  sheet.colors.resize(sheet.width * sheet.height);
  for (int i = 0; i < count; ++i)
    for (int y = 0; y < parts[i].height; ++y)
      std::copy_n(&parts[i].colors[y * parts[i].width], parts[i].width,
                  &sheet.colors[(i / columns * height + y) * sheet.width + i % columns * width]);
  return sheet;
}

// Goes by the wording of the log, so it has to change along with those messages.
bool IsAboutMissingContent(std::string_view warning) {
  return warning.starts_with("There is no text") || warning.find(" sprite \"") != warning.npos;
}

// Carries the routine of a walk.
class Walker : public Component {
  CONTENT(Walker);
};
REGISTER(Walker);

}  // namespace

Tour::Registration::Registration(std::string_view name, Walk walk) {
  Walks().emplace(name, walk);
}

bool Tour::Run(const Choice& choice) {
  std::filesystem::create_directories(folder);
  // Counts only the walks that match the word: shard 1 of 3 runs numbers 1, 4, 7 and so on, from
  // 0. An empty word matches all.
  int chosen = 0;
  for (const auto& [name, walk] : Walks())
    if (name.find(choice.word) != name.npos && chosen++ % choice.shards == choice.shard) Run(name, walk);
  return Log::ErrorCount() == 0;
}

void Tour::Run(std::string_view name, Walk walk) {
  walkName = name;
  // A player of its own, who begins anew each time.
  Files::SetDataFolder(folder / "players" / name);
  std::filesystem::remove_all(Files::DataFolder());
  std::set<std::string, std::less<>> missing;
  // Warnings about missing content are gathered in a set, so that each counts once however often
  // it is logged.
  std::optional<Log::Capture> listening(std::in_place, [&](Log::Level level, std::string_view line) {
    if (level != Log::Level::Info)
      fmt::print(stderr, "{} in {}: {}\n", level == Log::Level::Error ? "Error" : "Warning", name, line);
    if (level == Log::Level::Warning && IsAboutMissingContent(line)) missing.emplace(line);
  });
  Random::Seed(1);
  World world;
  // Pictures are drawn when they are taken; in between nobody looks.
  DrawingSystem::Current()->SetResting(true);
  const Ref<Object> walker = Object::Make("walker");
  walker->Keep();
  const RoutineHandle walking = walker->Add<Walker>()->StartRoutine(walk(*this));
  Lockstep::AddTo(world);
  while (!walking.IsDone() && Time::RealNow() < LongestWalk) RunPlayedFrame(world, FrameSeconds);
  if (!walking.IsDone()) Log::Error("The walk {} does not end", name);
  // The listener goes first, so that the errors below do not pass through it. As errors they make
  // the tour fail, which the warnings alone would not.
  listening.reset();
  for (const std::string& line : missing) Log::Error("{}: {}", name, line);
}

void Tour::Picture(std::string_view name) {
  const Pixels pixels = TakeChecked();
  if (takesPictures) Write(name, pixels);
}

void Tour::AddToSheet() {
  const Pixels pixels = TakeChecked();
  if (takesPictures) kept.push_back(pixels.Halved());
}

void Tour::Sheets(std::string_view name) {
  // Empties the kept pictures, so the next sheets start anew. Thirty of them fill one sheet with
  // 28 and a second with 2, told apart by their numbers.
  const std::vector<Pixels> all = std::exchange(kept, {});
  for (std::size_t first = 0; first < all.size(); first += SheetColumns * SheetRows)
    Write(name, Joined(std::span(all).subspan(first, std::min(SheetColumns * SheetRows, all.size() - first))));
}

Pixels Tour::TakeChecked() {
  // Either this or the screenshot comes before the search for faults.
  if (!takesPictures) DrawingSystem::Current()->BuildVertices();
  Pixels pixels = takesPictures ? Screenshot::Take() : Pixels();
  // Write counts up later, so this is the number that the next file will get.
  for (const std::string& fault : FindLayoutFaults()) Log::Error("Picture {}: {}", pictures + 1, fault);
  return pixels;
}

void Tour::Write(std::string_view name, const Pixels& pixels) {
  // The number runs on through all walks, as in "001 Mail mail.png", and is used up even when
  // writing fails.
  const std::filesystem::path path = folder / fmt::format("{:03} {} {}.png", ++pictures, walkName, name);
  if (!pixels.colors.empty() && WritePng(path, pixels))
    fmt::print("{}\n", path.filename().string());
  else
    Log::Error("There is no picture {}", path.string());
}

Routine Tour::Watch(float seconds) {
  // Resting is the state that Run has set for the walk, so it is restored after the wait.
  DrawingSystem::Current()->SetResting(!takesPictures);
  co_await RealSeconds{seconds};
  DrawingSystem::Current()->SetResting(true);
}

Object* MakeScreen() {
  Object::Make("UICam")->Add<Camera>()->ForInterface = true;
  const Ref<Object> screen = Object::Make("Canvas");
  screen->Add<Canvas>();
  return screen.Get();
}

}  // namespace kestrune
