/*
 * Keeps the pool of runs and moves them on. Make takes a run from the pool and puts it on the
 * active list; Update steps each one there that still has a target, and a sequence steps its own
 * parts. End only marks a run and cuts off its handles, since it may be called from a callback in
 * the middle of a step. Recycle clears the ended runs and returns them to the pool once the
 * stepping is over.
 */
#include "engine/tween/TweenRunner.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/base/Log.h"

namespace kestrune {

namespace {

constexpr float Pi = std::numbers::pi_v<float>;

// Never freed, so that a handle can always ask whether its run still belongs to it.
struct Runs {
  // A deque, since growing at its end leaves the addresses of its runs as they are.
  std::deque<TweenRun> all;
  std::vector<TweenRun*> idle, ended;
  // In the order of their start.
  std::vector<TweenRun*> active;
};

Runs& TheRuns() {
  static Runs& runs = *new Runs;
  return runs;
}

// A number from 0 to 1 that depends on nothing but its seed: shakes leave the game's own chance alone.
float Scatter(std::uint32_t seed) {
  seed = (seed ^ (seed >> 16)) * 0x45d9f3bu;
  seed = (seed ^ (seed >> 16)) * 0x45d9f3bu;
  return float((seed ^ (seed >> 16)) & 0xffff) / 0xffff;
}

// Where a shake has pushed its value at its n-th turning point: to the other side each time, ever less far.
Vec2 ShakenTo(const TweenRun& run, int turn) {
  // Zero at both ends, so a shake starts and stops at the value it found.
  if (turn <= 0 || turn >= run.swings) return {};
  // Odd turns point between 180 and 270 degrees, even ones between 0 and 90. With 5 swings the
  // first push has 0.8 of the strength and the fourth 0.2.
  const float angle = (turn % 2 + Scatter(run.shakeNumber * 97u + turn) / 2) * Pi;
  return Vec2{std::cos(angle), std::sin(angle)} * (1 - float(turn) / run.swings);
}

}  // namespace

TweenRun& TweenRunner::Make(TweenRun::Kind kind) {
  Runs& runs = TheRuns();
  TweenRun* run;
  if (runs.idle.empty()) {
    run = &runs.all.emplace_back();
  } else {
    run = runs.idle.back();
    runs.idle.pop_back();
  }
  run->kind = kind;
  run->start = run->Clock();
  runs.active.push_back(run);
  return *run;
}

void TweenRunner::End(TweenRun& run) {
  if (run.ended) return;
  run.ended = true;
  // From here on no handle finds the run, though it is cleared later.
  ++run.serial;
  TheRuns().ended.push_back(&run);
  for (TweenRun* part : run.parts) End(*part);
}

// Only between steps: a tween may end inside its own callback.
void TweenRunner::Recycle() {
  Runs& runs = TheRuns();
  // Ended runs must leave this list before they can be handed out again, or they would stand in it
  // twice. Parts leave it as well: only their sequence steps them.
  std::erase_if(runs.active, [](const TweenRun* run) { return run->ended || run->isPart; });
  for (std::size_t i = 0; i < runs.ended.size(); ++i) {
    TweenRun& run = *runs.ended[i];
    std::vector<TweenRun*> parts = std::move(run.parts);
    parts.clear();
    // The serial survives the clearing, or an old handle could match again. The emptied list of
    // parts is kept for its memory.
    const std::uint32_t serial = run.serial;
    run = {};
    run.serial = serial;
    run.parts = std::move(parts);
    runs.idle.push_back(&run);
  }
  runs.ended.clear();
}

TweenRunner::~TweenRunner() {
  for (TweenRun* run : TheRuns().active) End(*run);
  Recycle();
  shakes = 0;
}

void TweenRunner::Update() {
  Runs& runs = TheRuns();
  // Callbacks may start tweens, which lengthens the list and may move it. Hence the index, and the
  // count taken beforehand: new tweens wait for the next update.
  const std::size_t count = runs.active.size();
  for (std::size_t i = 0; i < count; ++i) {
    TweenRun& run = *runs.active[i];
    if (run.ended || run.isPart) continue;
    if (!HasTarget(run)) {
      End(run);
      continue;
    }
    try {
      // An exception ends this tween alone; the others still get their step.
      Step(run, run.Clock() - run.start);
    } catch (const std::exception& error) {
      Log::Error("tween on {}: {}", run.object ? run.object->Path() : "several", error.what());
      End(run);
    }
  }
  Recycle();
}

void TweenRunner::Step(TweenRun& run, double time) {
  double t = run.duration > 0 ? time / run.duration : 1;
  // Folds the time into a zigzag: 0.5 and 1.5 durations both give 0.5, and 2 gives 0 again.
  if (run.backAndForth) t = 1 - std::abs(std::fmod(t, 2) - 1);
  const bool arrived = t >= 1 && !run.backAndForth;
  // On arrival a sequence gets its full duration whatever its curve says, so that no part's start
  // is missed.
  if (run.kind == TweenRun::Kind::Sequence)
    StepSequence(run, arrived ? run.duration : run.curve.At(float(t)) * run.duration);
  else if (run.kind != TweenRun::Kind::Call)
    StepValue(run, float(std::min(t, 1.0)));
  // A part's callback may have killed this very sequence, whose own action must then not run.
  if (!arrived || run.ended) return;

  run.finished = true;
  // The action is taken out and the run ended first, so the callback already finds the tween done.
  // A part is not ended here; that comes with its sequence.
  Action done = std::exchange(run.done, {});
  if (!run.isPart) End(run);
  done.Run();
}

void TweenRunner::StepValue(TweenRun& run, float t) {
  // For a part this is the moment its turn comes, so it starts from what the parts before it have
  // left.
  if (!run.begun) {
    run.begun = true;
    run.access->read(run.target, run.from);
  }
  TweenValue::Floats value = run.from;
  const auto& to = run.to;
  if (run.kind == TweenRun::Kind::Punch) {
    // A sine that dies away. Swings to the far side are scaled by the elasticity; at 0 there are
    // none.
    const float swing = std::sin(t * run.swings * Pi) * (1 - t);
    for (int i = 0; i < 4; ++i) value[i] += t < 1 ? to[i] * (swing < 0 ? swing * run.bend : swing) : 0;
  } else if (run.kind == TweenRun::Kind::Shake) {
    const int turn = int(t * run.swings);
    // Goes straight from one turning point to the next; t * swings gives the point in whole
    // numbers and the way beyond it in the fraction.
    const Vec2 push = Lerp(ShakenTo(run, turn), ShakenTo(run, turn + 1), t * run.swings - turn);
    value[0] += to[0] * push.x;
    value[1] += to[1] * push.y;
  } else {
    const float way = run.curve.At(t);
    // At the end the goal is copied, as the sum could miss it by a rounding error.
    for (int i = 0; i < 4; ++i) value[i] = way == 1 ? to[i] : value[i] + (to[i] - value[i]) * way;
    if (run.kind == TweenRun::Kind::Jump) {
      // Each hop is a parabola with its top in the middle: with 2 hops, way 0.25 gives hop 0.5 and
      // the full height. At the goal the fraction would start anew, so it is set to 0.
      const float hop = way >= 1 ? 0 : way * run.swings - std::floor(way * run.swings);
      value[1] += 4 * run.bend * hop * (1 - hop);
    }
  }
  // What other tweens do to the other axes stays.
  if (run.axes != Tween::All) {
    TweenValue::Floats present{};
    run.access->read(run.target, present);
    for (int i = 0; i < 4; ++i)
      if (!(run.axes & 1 << i)) value[i] = present[i];
  }
  run.access->write(run.target, value);
}

void TweenRunner::StepSequence(TweenRun& run, double time) {
  // A part's callback may end the sequence or add to it, so both are checked on each round.
  for (std::size_t i = 0; i < run.parts.size() && !run.ended; ++i) {
    TweenRun& part = *run.parts[i];
    if (!part.ended && !part.finished && time >= part.start && HasTarget(part)) Step(part, time - part.start);
  }
}

// Whether it still has something to move; what never had a target always goes on.
bool TweenRunner::HasTarget(const TweenRun& run) {
  // Calls do not count as targets: a sequence of calls alone goes on, but one whose objects are
  // all gone ends, even with calls still to come.
  if (run.access) return bool(run.object);
  bool hadTarget = false;
  for (const TweenRun* part : run.parts) {
    if (part->kind == TweenRun::Kind::Call) continue;
    if (HasTarget(*part)) return true;
    hadTarget = true;
  }
  return !hadTarget;
}

void TweenRunner::Detach(TweenRun& run, const Object& object, bool below) {
  // Only the reference is dropped. In a sequence such a part is passed over while the parts on
  // other objects go on.
  if (run.object && (run.object == &object || (below && run.object->IsInside(&object)))) run.object = {};
  for (TweenRun* part : run.parts) Detach(*part, object, below);
}

void TweenRunner::KillOn(const Object& object, bool below) {
  for (TweenRun* run : TheRuns().active) {
    if (run->ended || run->isPart) continue;
    Detach(*run, object, below);
    if (!HasTarget(*run)) End(*run);
  }
}

}  // namespace kestrune
