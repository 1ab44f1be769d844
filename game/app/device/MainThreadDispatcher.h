#pragma once

#include <functional>
#include <utility>

#include "engine/base/Tasks.h"

namespace kestrune {

// Hands work from any thread to the main one, which does it in the order of the calls with its next frame.
struct MainThreadDispatcher {
  static void RunOnMainThread(std::function<void()> action) { Tasks::RunOnMainThread(std::move(action)); }
};

}  // namespace kestrune
