#include "engine/skeleton/AnimationPlay.h"

#include <deque>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Time.h"

namespace kestrune {

namespace {

struct Plays {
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
  for (auto& call : calls) call = {};
  ThePlays().idle.push_back(this);
}

void AnimationPlay::Raise(Moment moment, std::string_view event) {
  // Copied, since a handler may end this play.
  const auto call = calls[int(moment)];
  call(event);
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
  if (moment == Moment::Start && mine->started) {
    Guarded(owner, "start of an animation", [&] { handler({}); });
    return *this;
  }
  auto& call = mine->calls[int(moment)];
  if (owner)
    call.Add(owner, std::move(handler));
  else
    call.AddForever(std::move(handler));
  return *this;
}

}  // namespace kestrune
