#pragma once

#include <deque>
#include <string>

#include "engine/scene/Ref.h"
#include "engine/skeleton/PlayedAnimation.h"

namespace kestrune {

class SkeletonAnimation;

// One play of an animation on a skeleton. Plays are used again but never freed, so that a handle can always ask whether
// its own still lasts.
struct alignas(64) AnimationPlay {
  using Moment = PlayedAnimation::Moment;

  // --- What every frame looks at, on one cache line.
  // Null for a missing animation, which is over at once.
  const SkeletonAnimation* animation = nullptr;
  bool loop = false, started = false, complete = false;
  float time = 0;
  std::size_t nextEvent = 0;
  // It does not move in the frame in which it began.
  std::uint64_t since = 0;
  std::uint32_t serial = 0;
  AnimationPlay* next = nullptr;

  std::string name;

  struct Call {
    Moment moment;
    bool hasOwner;
    Ref<Component> owner;
    PlayedAnimation::Handler handler;
  };
  // Keeps its memory for the next play, and the calls in their places while one of them adds another.
  std::deque<Call> calls;

  static AnimationPlay& Make(const SkeletonAnimation* animation, std::string_view name, bool loop);
  void Free();
  void Raise(Moment moment, std::string_view event = {});

 private:
  // A call may end its own play, which is then used again only when all calls have returned.
  int raising = 0;
  bool isFreed = false;
  void Recycle();
};

}  // namespace kestrune
