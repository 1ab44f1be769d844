#include "engine/scene/Routine.h"

#include <array>
#include <deque>
#include <new>
#include <optional>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Guard.h"

namespace kestrune {

namespace {

struct Runs {
  std::deque<RoutineRun> all;
  std::vector<RoutineRun*> idle;
  // In the order of their start; ended ones leave a gap until the next frame.
  std::vector<RoutineRun*> active;
};

bool someWaitForEnd = false;

Runs& TheRuns() {
  static Runs& runs = *new Runs;
  return runs;
}

constexpr std::size_t FrameStep = 64, FrameSizes = 32;
std::array<std::vector<void*>, FrameSizes>& IdleFrames() {
  static auto& idle = *new std::array<std::vector<void*>, FrameSizes>;
  return idle;
}

// A condition is game code: it may fail, or end the very routine that waits for it.
bool Holds(RoutineRun& run) {
  std::optional<bool> holds;
  run.running = true;
  Guarded(run.owner, "wait", [&] { holds = run.isOver(run.awaiter); });
  run.running = false;
  run.stopped |= !holds;
  return !run.stopped && *holds;
}

bool IsOver(RoutineRun& run) {
  if (run.since == Time::Frame()) return false;
  if (run.wait == RoutineRun::Wait::Frame) [[likely]]
    return true;
  if (run.wait == RoutineRun::Wait::Seconds) return Time::Now() >= run.until;
  if (run.wait == RoutineRun::Wait::RealSeconds) return Time::RealNow() >= run.until;
  return run.wait == RoutineRun::Wait::Condition && Holds(run);
}

}  // namespace

void* Routine::promise_type::operator new(std::size_t size) {
  const std::size_t place = (size + FrameStep - 1) / FrameStep;
  if (place >= FrameSizes) return ::operator new(size);
  std::vector<void*>& idle = IdleFrames()[place];
  if (idle.empty()) return ::operator new(place * FrameStep);
  void* frame = idle.back();
  idle.pop_back();
  return frame;
}

void Routine::promise_type::operator delete(void* frame, std::size_t size) {
  const std::size_t place = (size + FrameStep - 1) / FrameStep;
  if (place >= FrameSizes) return ::operator delete(frame);
  IdleFrames()[place].push_back(frame);
}

bool RoutineHandle::IsDone() const {
  return !run || run->serial != serial;
}

RoutineHandle RoutineRunner::Start(Component& owner, Routine routine) {
  if (!owner.object->IsShownInTree() || !routine.handle) return {};
  Runs& runs = TheRuns();
  RoutineRun* run;
  if (runs.idle.empty()) {
    run = &runs.all.emplace_back();
  } else {
    run = runs.idle.back();
    runs.idle.pop_back();
  }
  run->running = run->stopped = false;
  run->owner = &owner;
  run->previous = nullptr;
  run->next = owner.routines;
  if (run->next) run->next->previous = run;
  owner.routines = run;
  run->outermost = std::exchange(routine.handle, {});
  run->outermost.promise().run = run;
  run->innermost = run->outermost;
  runs.active.push_back(run);

  const RoutineHandle handle(run, run->serial);
  Resume(*run);
  return handle;
}

void RoutineRunner::Resume(RoutineRun& run) {
  run.running = true;
  run.innermost.resume();
  run.running = false;
  if (run.outermost.done() || run.stopped) [[unlikely]]
    Finish(run);
  else if (run.wait == RoutineRun::Wait::EndOfFrame) [[unlikely]]
    someWaitForEnd = true;
}

void RoutineRunner::Finish(RoutineRun& run) {
  if (const std::exception_ptr failure = run.outermost.promise().failure)
    Guarded(run.stopped ? nullptr : run.owner, "routine", [&] { std::rethrow_exception(failure); });
  Free(run);
}

// Unlinks the run first: the destructors of its locals may start or stop others.
void RoutineRunner::Free(RoutineRun& run) {
  if (run.owner) {
    (run.previous ? run.previous->next : run.owner->routines) = run.next;
    if (run.next) run.next->previous = run.previous;
    run.owner = nullptr;
  }
  ++run.serial;
  std::exchange(run.outermost, {}).destroy();
}

void RoutineRunner::Stop(RoutineHandle handle) {
  if (handle.IsDone()) return;
  RoutineRun& run = *handle.run;
  // A routine that stops itself still finishes its running stretch.
  if (run.running)
    run.stopped = true;
  else
    Free(run);
}

void RoutineRunner::StopAll(Component& owner) {
  while (RoutineRun* run = owner.routines) {
    if (!run->running) {
      Free(*run);
      continue;
    }
    // Unlinked now, since the owner may be gone before the running stretch ends.
    owner.routines = run->next;
    if (run->next) run->next->previous = nullptr;
    run->owner = nullptr;
    run->stopped = true;
  }
}

void RoutineRunner::ResumeFrame() {
  Runs& runs = TheRuns();
  const std::size_t count = runs.active.size();
  bool hasGaps = false;
  // Routines that are started in this pass have already run to their first wait.
  for (std::size_t i = 0; i < count; ++i) {
    RoutineRun& run = *runs.active[i];
    if (!run.outermost) [[unlikely]]
      hasGaps = true;
    else if (IsOver(run))
      Resume(run);
    else if (run.stopped) [[unlikely]]
      Free(run);
  }
  if (!hasGaps) return;
  std::erase_if(runs.active, [&](RoutineRun* run) {
    if (!run->outermost) runs.idle.push_back(run);
    return !run->outermost;
  });
}

void RoutineRunner::ResumeEndOfFrame() {
  // Few ever wait for this, so most frames need not look at all of them again.
  if (!std::exchange(someWaitForEnd, false)) return;
  Runs& runs = TheRuns();
  for (std::size_t i = 0; i < runs.active.size(); ++i)
    if (RoutineRun* run = runs.active[i];
        run->outermost && run->wait == RoutineRun::Wait::EndOfFrame && !run->running) {
      run->wait = RoutineRun::Wait::Frame;
      Resume(*run);
    }
}

std::size_t RoutineRunner::Count() {
  std::size_t count = 0;
  for (const RoutineRun* run : TheRuns().active) count += bool(run->outermost);
  return count;
}

}  // namespace kestrune
