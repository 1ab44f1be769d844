#pragma once

#include <concepts>
#include <cstdint>
#include <functional>
#include <string_view>
#include <utility>

namespace kestrune {

class Component;
struct AnimationPlay;

// Names one play of an animation, running or queued. Calls can be hung on it until it ends:
//
//   Anim->Set("attack").OnEvent(this, [this](std::string_view key) { Hit(key); }).OnComplete(this, [this] { Rest(); });
//
// An owner before the call bounds it to the owner's life. When another animation takes its place, the order is: the old
// one is interrupted (even if it was complete), the new one starts, the old one ends. A routine can wait for it.
class PlayedAnimation {
 public:
  PlayedAnimation() = default;
  explicit PlayedAnimation(AnimationPlay* play);

  // At once when it has started already.
  template <class... Call>
  PlayedAnimation OnStart(Call&&... call) {
    return Hang(Moment::Start, std::forward<Call>(call)...);
  }
  // At each event key, with its name.
  template <class... Call>
  PlayedAnimation OnEvent(Call&&... call) {
    return Hang(Moment::Event, std::forward<Call>(call)...);
  }
  template <class... Call>
  PlayedAnimation OnInterrupt(Call&&... call) {
    return Hang(Moment::Interrupt, std::forward<Call>(call)...);
  }
  // Replaced or cleared.
  template <class... Call>
  PlayedAnimation OnEnd(Call&&... call) {
    return Hang(Moment::End, std::forward<Call>(call)...);
  }
  // Played through; in a loop after each pass.
  template <class... Call>
  PlayedAnimation OnComplete(Call&&... call) {
    return Hang(Moment::Complete, std::forward<Call>(call)...);
  }

  // Played through or replaced.
  bool IsDone() const;

 private:
  friend class Skeleton;
  friend struct AnimationPlay;

  enum class Moment { Start, Event, Interrupt, End, Complete };
  using Handler = std::function<void(std::string_view)>;

  template <class Call>
  static Handler AsHandler(Call&& call) {
    if constexpr (std::invocable<Call, std::string_view>)
      return std::forward<Call>(call);
    else
      return [call = std::forward<Call>(call)](std::string_view) mutable { call(); };
  }
  template <class Owner, class Call>
  PlayedAnimation Hang(Moment moment, Owner* owner, Call&& call) {
    return Add(moment, owner, AsHandler(std::forward<Call>(call)));
  }
  template <class Call>
  PlayedAnimation Hang(Moment moment, Call&& call) {
    return Add(moment, nullptr, AsHandler(std::forward<Call>(call)));
  }
  PlayedAnimation Add(Moment moment, Component* owner, Handler handler);
  AnimationPlay* Play() const;

  AnimationPlay* play = nullptr;
  std::uint32_t serial = 0;
};

}  // namespace kestrune
