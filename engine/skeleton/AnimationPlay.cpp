/*
 * Lends out plays of animations from a pool and calls back at their moments. Make takes an idle
 * play or adds one, Raise runs the calls hung on it, and Free puts it back. Free also changes the
 * serial, by which a PlayedAnimation sees that its play is over before it reads more of it.
 */
#include "engine/skeleton/AnimationPlay.h"

#include <deque>
#include <vector>

#include "engine/scene/Component.h"

namespace kestrune {

namespace {

struct Plays {
  // A deque, since handles and the idle list hold addresses that must survive growth.
  std::deque<AnimationPlay> all;
  std::vector<AnimationPlay*> idle;
};

Plays& ThePlays() {
  static Plays& plays = *new Plays;
  return plays;
}

}  // namespace

AnimationPlay& AnimationPlay::Make(const SkeletonAnimation* animation, std::string_view name, bool loop) {
  Plays& plays = ThePlays();
  AnimationPlay* play;
  if (plays.idle.empty()) {
    play = &plays.all.emplace_back();
  } else {
    play = plays.idle.back();
    plays.idle.pop_back();
  }
  // The serial stays as Free left it; set back, it would match old handles again.
  play->animation = animation;
  play->name = name;
  play->loop = loop;
  play->started = play->complete = false;
  play->time = 0;
  play->nextEvent = 0;
  play->next = nullptr;
  return *play;
}

void AnimationPlay::Free() {
  ++serial;
  isFreed = true;
  Recycle();
}

void AnimationPlay::Recycle() {
  // While a Raise is running, clearing the calls would destroy the handler that is being executed.
  // The outermost Raise comes back here.
  if (!isFreed || raising > 0) return;
  isFreed = false;
  calls.clear();
  ThePlays().idle.push_back(this);
}

void AnimationPlay::Raise(Moment moment, std::string_view event) {
  if (isFreed) return;
  ++raising;
  // The count is taken first, so a call added by a handler waits for the next moment.
  for (std::size_t i = 0, count = calls.size(); i < count; ++i) {
    const Call& call = calls[i];
    if (call.moment == moment && (call.owner || !call.hasOwner))
      Guarded(call.owner.Get(), "event", [&] { call.handler(event); });
  }
  --raising;
  Recycle();
}

PlayedAnimation::PlayedAnimation(AnimationPlay* play) : play(play), serial(play->serial) {}

AnimationPlay* PlayedAnimation::Play() const {
  return play && play->serial == serial ? play : nullptr;
}

bool PlayedAnimation::IsDone() const {
  const AnimationPlay* mine = Play();
  return !mine || mine->complete;
}

PlayedAnimation PlayedAnimation::Add(Moment moment, Component* owner, Handler handler) {
  AnimationPlay* mine = Play();
  if (!mine) return *this;
  // This moment will not be raised again for the play, so the handler runs now.
  if (moment == Moment::Start && mine->started) {
    Guarded(owner, "start of an animation", [&] { handler({}); });
    return *this;
  }
  mine->calls.push_back({moment, owner != nullptr, owner, std::move(handler)});
  return *this;
}

}  // namespace kestrune
