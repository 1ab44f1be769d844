#pragma once

#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "engine/base/Tasks.h"

namespace kestrune {

// How a stand-in answers from now on.
class Script {
 public:
  enum class Outcome { Success, Cancel, Failure };
  Outcome NextOutcome = Outcome::Success;
  // Holds the answers back until the test sends them.
  bool IsLate = false;
  void SendLateAnswers() {
    for (const auto& answer : std::exchange(late, {})) answer();
  }

 protected:
  // Runs the answer at once or, while IsLate is set, keeps it for SendLateAnswers.
  void Answer(std::function<void()> answer) {
    if (IsLate)
      late.push_back(std::move(answer));
    else
      answer();
  }
  template <class T = void>
  Task<T> Answer(typename Task<T>::Value value = {}) {
    const Promise<T> promise;
    Answer([promise, outcome = NextOutcome, value = std::move(value)] {
      if (outcome == Outcome::Success)
        promise.Fulfil(value);
      else
        promise.Fail(outcome == Outcome::Cancel ? "cancelled" : "failed");
    });
    return promise.GetTask();
  }

 private:
  std::vector<std::function<void()>> late;
};

}  // namespace kestrune
