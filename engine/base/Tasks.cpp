#include "engine/base/Tasks.h"

#include <openssl/crypto.h>

#include <algorithm>
#include <atomic>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

#include "engine/base/Log.h"

namespace kestrune {

namespace {

class Queue {
 public:
  void Add(std::function<void()> action) {
    {
      const std::lock_guard lock(mutex);
      actions.push_back(std::move(action));
    }
    added.notify_one();
  }
  // The next action, or an empty one.
  std::function<void()> Take() {
    const std::lock_guard lock(mutex);
    return TakeLocked();
  }
  // Waits for the next action. An empty one means that the queue is closed and nothing is left.
  std::function<void()> Await() {
    std::unique_lock lock(mutex);
    added.wait(lock, [&] { return isClosed || !actions.empty(); });
    return TakeLocked();
  }
  void Close() {
    {
      const std::lock_guard lock(mutex);
      isClosed = true;
    }
    added.notify_all();
  }

 private:
  std::function<void()> TakeLocked() {
    if (actions.empty()) return nullptr;
    std::function<void()> action = std::move(actions.front());
    actions.pop_front();
    return action;
  }

  std::mutex mutex;
  std::condition_variable added;
  std::deque<std::function<void()>> actions;
  bool isClosed = false;
};

// Never destroyed: other threads may still report while the program ends.
Queue& MainQueue() {
  static Queue& queue = *new Queue;
  return queue;
}

std::atomic<int> unfinished = 0;

class Workers {
 public:
  Workers() {
    // One core stays free for the frame.
    const unsigned count = std::clamp(std::thread::hardware_concurrency(), 2u, 5u) - 1;
    for (unsigned i = 0; i < count; ++i)
      threads.emplace_back([this] {
        while (const auto work = queue.Await()) work();
      });
  }
  ~Workers() {
    queue.Close();
    for (std::thread& thread : threads) thread.join();
  }

  Queue queue;

 private:
  std::vector<std::thread> threads;
};

}  // namespace

void Tasks::RunOnMainThread(std::function<void()> action) {
  MainQueue().Add(std::move(action));
}

void Tasks::RunInBackground(std::function<void()> work) {
  // Initialised before the workers, OpenSSL cleans up only after they have ended.
  OPENSSL_init_crypto(OPENSSL_INIT_LOAD_CRYPTO_STRINGS, nullptr);
  static Workers workers;
  ++unfinished;
  workers.queue.Add([work = std::move(work)] {
    work();
    if (--unfinished == 0) unfinished.notify_all();
  });
}

void Tasks::WaitForWorkers() {
  while (const int count = unfinished) unfinished.wait(count);
}

bool Tasks::Pump() {
  bool any = false;
  while (const auto action = MainQueue().Take()) {
    Guard(action);
    any = true;
  }
  return any;
}

void Tasks::Guard(const std::function<void()>& action) {
  try {
    action();
  } catch (...) {
    Log::Error("An action on the main thread failed: {}", Describe(std::current_exception()));
  }
}

std::string Tasks::Describe(const std::exception_ptr& error) {
  try {
    std::rethrow_exception(error);
  } catch (const std::exception& e) {
    return e.what();
  } catch (...) {
    return "an unknown error";
  }
}

}  // namespace kestrune
