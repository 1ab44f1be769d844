#include "engine/scene/Ref.h"

#include <deque>
#include <vector>

namespace kestrune {

namespace {

// Counters stay in place for the whole run. They are left alive at exit, when static objects still end.
struct Counters {
  std::deque<std::uint32_t> all;
  std::vector<std::uint32_t*> idle;
};

Counters& TheCounters() {
  static Counters& counters = *new Counters;
  return counters;
}

}  // namespace

Life::Life() {
  Counters& counters = TheCounters();
  if (counters.idle.empty()) {
    counter = &counters.all.emplace_back(1);
  } else {
    counter = counters.idle.back();
    counters.idle.pop_back();
  }
  born = *counter;
}

void Life::End() {
  if (HasEnded()) return;
  ++*counter;
  // A counter that has gone all the way round is retired, so that no old handle can match again.
  if (*counter != 0) TheCounters().idle.push_back(counter);
}

}  // namespace kestrune
