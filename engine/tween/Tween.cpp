/*
 * Starts tweens and sets them up through handles. The state lives in runs that TweenRunner hands
 * out, steps and reuses; a handle holds a pointer to one and the serial it had at the start. Every
 * start goes through TweenRunner::Make, after which the chained calls change the run before its
 * first step. Sequences take other runs in as parts, each with its own start on the sequence's
 * time.
 */
#include "engine/tween/Tween.h"

#include <algorithm>

#include "engine/tween/TweenRunner.h"

namespace kestrune {

namespace {

Object& AsObject(void* thing) {
  // The pointer must have been an Object* when it became void*, as the template Start in the
  // header passes it.
  return *static_cast<Object*>(thing);
}

}  // namespace

using TweenValue::Floats, TweenValue::Merge, TweenValue::Split;

const TweenAccess Tween::PlaceAccess{
    [](void* thing, Floats& value) { value = Split(AsObject(thing).WorldPosition()); },
    [](void* thing, const Floats& value) { AsObject(thing).SetWorldPosition(Merge<Vec3>(value)); }};
const TweenAccess Tween::LocalPlaceAccess{
    [](void* thing, Floats& value) { value = Split(AsObject(thing).LocalPosition()); },
    [](void* thing, const Floats& value) { AsObject(thing).SetLocalPosition(Merge<Vec3>(value)); }};
const TweenAccess Tween::TurnAccess{[](void* thing, Floats& value) { value = Split(AsObject(thing).LocalTurn()); },
                                    [](void* thing, const Floats& value) { AsObject(thing).SetLocalTurn(value[0]); }};
const TweenAccess Tween::ScaleAccess{
    [](void* thing, Floats& value) { value = Split(AsObject(thing).LocalScale()); },
    [](void* thing, const Floats& value) { AsObject(thing).SetLocalScale(Merge<Vec3>(value)); }};

// Here the target is the run itself, which holds the two-way function. That function takes a
// changeable reference, so writing hands it a copy.
static const TweenAccess FreeAccess{
    [](void* run, Floats& value) { static_cast<TweenRun*>(run)->freeAccess(value, false); },
    [](void* run, const Floats& value) {
      Floats written = value;
      static_cast<TweenRun*>(run)->freeAccess(written, true);
    }};

Tween::Tween(TweenRun* run) : run(run), serial(run->serial) {}

// Ending a run raises its serial, so an old handle gets null here even after the run has been
// given to another tween.
TweenRun* Tween::Run() const {
  return run && run->serial == serial ? run : nullptr;
}

// An empty handle and a killed tween count as done. The flag is needed for parts of a sequence,
// which keep their serial after they arrive, until the sequence ends.
bool Tween::IsDone() const {
  const TweenRun* mine = Run();
  return !mine || mine->finished;
}

Tween Tween::Start(Ref<Object> object, void* target, const TweenAccess& access, Axes axes, Floats to, float seconds) {
  TweenRun& started = TweenRunner::Make(TweenRun::Kind::Line);
  started.object = object;
  started.target = target;
  // Only the address is kept, so the access table must outlive the run.
  started.access = &access;
  started.axes = axes;
  started.to = to;
  started.duration = seconds;
  started.curve = Curve(Ease::OutQuad);
  return Tween(&started);
}

Tween Tween::StartFree(Ref<Object> object, std::function<void(Floats&, bool write)> access, Floats to, float seconds) {
  const Tween tween = Start(object, nullptr, FreeAccess, All, to, seconds);
  tween.run->target = tween.run;
  tween.run->freeAccess = std::move(access);
  return tween;
}

Tween Tween::Hop(float height, int hops) {
  run->kind = TweenRun::Kind::Jump;
  run->bend = height;
  run->swings = hops;
  return *this;
}

// The goal serves as the strength here. Swings are half waves: 10 vibrations over 0.5 seconds make
// 5, and very short punches still get 2.
Tween Tween::Punch(int vibrations, float elasticity) {
  run->kind = TweenRun::Kind::Punch;
  run->bend = elasticity;
  run->swings = std::max(2, int(vibrations * run->duration));
  return *this;
}

Tween Tween::Shake(int vibrations) {
  run->kind = TweenRun::Kind::Shake;
  // The first and last turning points are at rest, so 3 swings leave two that push.
  run->swings = std::max(3, int(vibrations * run->duration));
  run->shakeNumber = ++TweenRunner::shakes;
  return *this;
}

// --- Sequences

Tween Tween::Sequence() {
  TweenRun& started = TweenRunner::Make(TweenRun::Kind::Sequence);
  return Tween(&started);
}

// The part's start changes from a clock time to an offset within the sequence. Its duration is
// read now: what is added to a nested sequence later does not lengthen the outer one.
static void AddPart(TweenRun& sequence, TweenRun& part, double start) {
  part.isPart = true;
  part.start = sequence.lastPartStart = start;
  sequence.duration = std::max(sequence.duration, start + part.duration);
  sequence.parts.push_back(&part);
}

// In a sequence 0.5 seconds long, appending 0.3 starts at 0.5 and makes it 0.8; joining 0.4 then
// starts at 0.5 too and makes it 0.9.
Tween Tween::Append(Tween part) {
  if (Run() && part.Run()) AddPart(*run, *part.run, run->duration);
  return *this;
}

Tween Tween::Join(Tween part) {
  if (Run() && part.Run()) AddPart(*run, *part.run, run->lastPartStart);
  return *this;
}

Tween Tween::Wait(float seconds) {
  if (!Run()) return *this;
  // A Join after this starts together with the wait, not after it.
  run->lastPartStart = run->duration;
  run->duration += seconds;
  return *this;
}

Tween Tween::AppendCall(Action action) {
  TweenRun& call = TweenRunner::Make(TweenRun::Kind::Call);
  call.done = std::move(action);
  return Append(Tween(&call));
}

// --- How it runs

Tween Tween::Ease(const Curve& curve) {
  // On a sequence the curve bends the time that its parts get. Punches and shakes do not use it.
  if (Run()) run->curve = curve;
  return *this;
}

Tween Tween::RealTime() {
  if (Run()) {
    run->real = true;
    // The start was taken from the other clock, so it has to be taken again.
    run->start = run->Clock();
  }
  return *this;
}

Tween Tween::BackAndForth() {
  // Such a run never arrives, so its done action is not called.
  if (Run()) run->backAndForth = true;
  return *this;
}

Tween Tween::SetDone(Action action) {
  if (Run()) run->done = std::move(action);
  return *this;
}

// --- End

void Tween::Kill() {
  if (Run()) TweenRunner::End(*run);
}

void Tween::KillOnObject(const Object& object) {
  TweenRunner::KillOn(object, false);
}

void Tween::KillAll(Object* object) {
  if (object) TweenRunner::KillOn(*object, true);
}

}  // namespace kestrune
