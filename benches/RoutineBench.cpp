#include <memory>
#include <vector>

#include "benches/Bench.h"
#include "engine/scene/Component.h"
#include "engine/scene/Object.h"
#include "engine/scene/Routine.h"
#include "engine/scene/World.h"

namespace kestrune {
namespace {

class Ticker : public Component {
  CONTENT(Ticker);

 public:
  int Ticks = 0;

  Routine Tick() {
    for (;;) {
      ++Ticks;
      co_await NextFrame{};
    }
  }
  // The same step as a method that is called each frame.
  virtual void TickOnce() { ++Ticks; }
};
REGISTER(Ticker);

BENCH(Routines) {
  constexpr int Count = 1000;
  World world;
  std::vector<Ticker*> tickers;
  for (int i = 0; i < Count; ++i) {
    tickers.push_back(Object::Make("ticker")->Add<Ticker>().Get());
    tickers.back()->StartRoutine(tickers.back()->Tick());
  }
  const auto resume = [&] { world.Step(0); };
  const auto call = [&] {
    for (Ticker* ticker : tickers) {
      benchmark::DoNotOptimize(ticker);
      ticker->TickOnce();
    }
  };
  Bench::Compare("resuming a routine, against a virtual call", {resume, Count}, {call, Count}, 4);
}

}  // namespace
}  // namespace kestrune
