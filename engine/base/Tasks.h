#pragma once

#include <concepts>
#include <exception>
#include <functional>
#include <memory>
#include <optional>
#include <stdexcept>
#include <string>
#include <type_traits>
#include <utility>
#include <variant>
#include <vector>

namespace kestrune {

// Background work as the main thread sees it. It becomes done inside Tasks::Pump, never in the middle of a frame's
// code, so a handle needs no locks. Copies stand for the same work.
template <class T = void>
class Task {
 public:
  using Value = std::conditional_t<std::is_void_v<T>, std::monostate, T>;

  bool IsDone() const { return state->isDone; }
  bool HasFailed() const { return state->isDone && state->error; }
  // What went wrong, for the log.
  std::string ErrorText() const;
  // The work's result; throws what the work threw.
  Value& Result() const {
    if (!IsDone()) throw std::logic_error("the task is not done");
    if (state->error) std::rethrow_exception(state->error);
    return *state->value;
  }

  // Calls back once the task is done, whatever its end; at once when it already is.
  void Then(std::function<void()> action) const {
    if (IsDone()) {
      action();
    } else {
      state->followers.push_back(std::move(action));
    }
  }

 private:
  friend class Tasks;
  template <class U>
  friend class Promise;

  struct State {
    bool isDone = false;
    std::optional<Value> value;
    std::exception_ptr error;
    std::vector<std::function<void()>> followers;
  };
  std::shared_ptr<State> state = std::make_shared<State>();
};

// Work on other threads and the way back to the main thread.
class Tasks {
 public:
  // The work runs on another thread and touches nothing that belongs to the main one. What has been started is
  // finished before the program ends.
  template <std::invocable Work>
  static auto Run(Work work) {
    using T = std::invoke_result_t<Work>;
    Task<T> task;
    RunInBackground([state = task.state, work = std::move(work)]() mutable {
      try {
        if constexpr (std::is_void_v<T>) {
          work();
          state->value.emplace();
        } else {
          state->value.emplace(work());
        }
      } catch (...) {
        state->error = std::current_exception();
      }
      RunOnMainThread([state = std::move(state)] { Finish(*state); });
    });
    return task;
  }

  // Done when all of them are; it fails with the first error among them.
  template <class T>
  static Task<> WhenAll(const std::vector<Task<T>>& tasks) {
    Task<> all;
    const auto left = std::make_shared<std::size_t>(tasks.size());
    const auto finish = [tasks, left, state = all.state] {
      if (*left > 0 && --*left > 0) return;
      for (const Task<T>& task : tasks)
        if (!state->error) state->error = task.state->error;
      state->value.emplace();
      Finish(*state);
    };
    if (tasks.empty()) finish();
    for (const Task<T>& task : tasks) task.Then(finish);
    return all;
  }

  // From any thread; the actions run in the order of the calls.
  static void RunOnMainThread(std::function<void()> action);
  // To be called once a frame on the main thread: runs the waiting actions, and those that they add. True when there
  // were any.
  static bool Pump();
  // Blocks until no work is left in the background, so that a clock that is stepped by hand does not get ahead of it.
  static void WaitForWorkers();

  static std::string Describe(const std::exception_ptr& error);

 private:
  template <class T>
  friend class Promise;

  static void RunInBackground(std::function<void()> work);
  // A follower that throws must not keep the others from their call.
  static void Guard(const std::function<void()>& action);

  template <class State>
  static void Finish(State& state) {
    state.isDone = true;
    for (const auto& follower : std::exchange(state.followers, {})) Guard(follower);
  }
};

// The other end of a task that waits for an answer from elsewhere instead of for work in Tasks::Run. Callable from any
// thread; only the first Fulfil or Fail counts.
template <class T>
class Promise {
 public:
  const Task<T>& GetTask() const { return task; }

  void Fulfil(typename Task<T>::Value value = {}) const {
    Tasks::RunOnMainThread([state = task.state, value = std::move(value)]() mutable {
      if (state->isDone) return;
      state->value.emplace(std::move(value));
      Tasks::Finish(*state);
    });
  }
  void Fail(std::string error) const {
    Tasks::RunOnMainThread([state = task.state, error = std::move(error)] {
      if (state->isDone) return;
      state->error = std::make_exception_ptr(std::runtime_error(error));
      Tasks::Finish(*state);
    });
  }

 private:
  Task<T> task;
};

template <class T>
std::string Task<T>::ErrorText() const {
  return HasFailed() ? Tasks::Describe(state->error) : std::string();
}

}  // namespace kestrune
