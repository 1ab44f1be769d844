#pragma once

#include <concepts>
#include <coroutine>
#include <cstdint>
#include <exception>
#include <functional>
#include <utility>

#include "engine/scene/Time.h"

namespace kestrune {

class Component;
struct RoutineRun;

// --- What a routine can wait for. A wait ends on the first frame at or past its time, never in the frame it began.
struct NextFrame {};
struct EndOfFrame {};
struct Seconds {
  float seconds;
};
struct RealSeconds {
  float seconds;
};
// Goes on once the condition holds; asked once a frame.
struct Until {
  std::function<bool()> condition;
};

// Anything that runs by itself and can say whether it has ended: tweens, tasks, requests, loads, other routines.
template <class T>
concept Waitable = requires(const T& thing) {
  { thing.IsDone() } -> std::convertible_to<bool>;
};

// What a function returns that waits over frames with co_await. It does nothing until a component starts it, or another
// routine awaits it and so makes it a part of itself. Parameters are taken by value; capturing lambdas can't be
// routines.
class [[nodiscard]] Routine {
 public:
  struct promise_type;
  using Handle = std::coroutine_handle<promise_type>;

  Routine() = default;
  Routine(Routine&& other) noexcept : handle(std::exchange(other.handle, {})) {}
  Routine& operator=(Routine&& other) noexcept {
    std::swap(handle, other.handle);
    return *this;
  }
  ~Routine() {
    if (handle) handle.destroy();
  }

 private:
  friend class RoutineRunner;
  friend struct promise_type;
  explicit Routine(Handle handle) : handle(handle) {}

  Handle handle;
};

// Names a started routine; harmless when that one has ended.
class RoutineHandle {
 public:
  RoutineHandle() = default;
  bool IsDone() const;

 private:
  friend class RoutineRunner;
  friend class Component;
  RoutineHandle(RoutineRun* run, std::uint32_t serial) : run(run), serial(serial) {}

  RoutineRun* run = nullptr;
  std::uint32_t serial = 0;
};

// One started routine.
struct RoutineRun {
  enum class Wait : std::uint8_t { Frame, EndOfFrame, Seconds, RealSeconds, Condition };

  Wait wait = Wait::Frame;
  bool running = false, stopped = false;
  std::uint32_t serial = 0;
  std::uint64_t since = 0;
  double until = 0;
  // Tells whether a condition holds, with the awaiter that asked.
  bool (*isOver)(void*) = nullptr;
  void* awaiter = nullptr;
  // Where to go on: the innermost of the routines that await one another.
  std::coroutine_handle<> innermost;
  Routine::Handle outermost;

  Component* owner = nullptr;
  RoutineRun* next = nullptr;
  RoutineRun* previous = nullptr;

  void WaitFor(Wait kind, double time = 0) {
    wait = kind;
    until = time;
    since = Time::Frame();
  }
  template <class Awaiter>
  void WaitFor(Awaiter* asking) {
    WaitFor(Wait::Condition);
    awaiter = asking;
    isOver = [](void* condition) { return static_cast<Awaiter*>(condition)->IsOver(); };
  }
};

struct Routine::promise_type {
  RoutineRun* run = nullptr;
  Handle awaiting;
  std::exception_ptr failure;

  // The memory of coroutines comes from free lists: a fight starts many short routines.
  static void* operator new(std::size_t size);
  static void operator delete(void* frame, std::size_t size);

  Routine get_return_object() { return Routine(Handle::from_promise(*this)); }
  std::suspend_always initial_suspend() noexcept { return {}; }
  void return_void() {}
  void unhandled_exception() { failure = std::current_exception(); }

  struct BackToAwaiting {
    bool await_ready() noexcept { return false; }
    std::coroutine_handle<> await_suspend(Handle ended) noexcept {
      promise_type& promise = ended.promise();
      if (!promise.awaiting) return std::noop_coroutine();
      promise.run->innermost = promise.awaiting;
      return promise.awaiting;
    }
    void await_resume() noexcept {}
  };
  BackToAwaiting final_suspend() noexcept { return {}; }

  struct Pause {
    RoutineRun::Wait kind;
    double until = 0;
    bool await_ready() { return false; }
    void await_suspend(Handle handle) { handle.promise().run->WaitFor(kind, until); }
    void await_resume() {}
  };
  Pause await_transform(NextFrame) { return {RoutineRun::Wait::Frame}; }
  Pause await_transform(EndOfFrame) { return {RoutineRun::Wait::EndOfFrame}; }
  Pause await_transform(Seconds wait) { return {RoutineRun::Wait::Seconds, Time::Now() + wait.seconds}; }
  Pause await_transform(RealSeconds wait) { return {RoutineRun::Wait::RealSeconds, Time::RealNow() + wait.seconds}; }

  struct ConditionWait {
    std::function<bool()> condition;
    bool await_ready() { return false; }
    void await_suspend(Handle handle) { handle.promise().run->WaitFor(this); }
    void await_resume() {}
    bool IsOver() { return condition(); }
  };
  ConditionWait await_transform(Until wait) { return {std::move(wait.condition)}; }

  // What has ended already costs no frame.
  template <Waitable T>
  struct ThingWait {
    T thing;
    bool await_ready() { return thing.IsDone(); }
    void await_suspend(Handle handle) { handle.promise().run->WaitFor(this); }
    void await_resume() {}
    bool IsOver() { return thing.IsDone(); }
  };
  template <Waitable T>
  ThingWait<T> await_transform(T thing) {
    return {std::move(thing)};
  }

  struct InnerRoutine {
    Routine inner;
    bool await_ready() { return !inner.handle; }
    std::coroutine_handle<> await_suspend(Handle handle) {
      promise_type& promise = inner.handle.promise();
      promise.run = handle.promise().run;
      promise.awaiting = handle;
      promise.run->innermost = inner.handle;
      return inner.handle;
    }
    void await_resume() {
      if (inner.handle && inner.handle.promise().failure) std::rethrow_exception(inner.handle.promise().failure);
    }
  };
  InnerRoutine await_transform(Routine inner) { return {std::move(inner)}; }
};

// Starts, resumes and ends the routines of the world.
class RoutineRunner {
 public:
  static RoutineHandle Start(Component& owner, Routine routine);
  static void Stop(RoutineHandle handle);
  static void StopAll(Component& owner);
  // Resumes all whose wait is over, in the order of their start.
  static void ResumeFrame();
  static void ResumeEndOfFrame();
  static std::size_t Count();

 private:
  friend class RoutineHandle;
  static void Resume(RoutineRun& run);
  static void Finish(RoutineRun& run);
  static void Free(RoutineRun& run);
};

}  // namespace kestrune
