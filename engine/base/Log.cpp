#include "engine/base/Log.h"

#include <atomic>
#include <cstdio>
#include <mutex>
#include <utility>

namespace kestrune {

namespace {
std::atomic<int> errors = 0;
std::recursive_mutex mutex;
Log::Listener listener;
}  // namespace

void Log::Write(Level level, std::string_view text) {
  if (level == Level::Error) ++errors;
  const std::lock_guard lock(mutex);
  if (listener) return listener(level, text);
  constexpr const char* names[] = {"", "warning: ", "error: "};
  std::fprintf(stderr, "%s%.*s\n", names[int(level)], int(text.size()), text.data());
}

int Log::ErrorCount() {
  return errors;
}

Log::Capture::Capture(Listener newListener) {
  const std::lock_guard lock(mutex);
  previous = std::exchange(listener, std::move(newListener));
}

Log::Capture::~Capture() {
  const std::lock_guard lock(mutex);
  listener = std::move(previous);
}

}  // namespace kestrune
