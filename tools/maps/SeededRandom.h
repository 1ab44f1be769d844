#pragma once

#include <random>
#include <string_view>

namespace kestrune {

// Chance that comes out the same in every build, on every machine.
class SeededRandom {
 public:
  explicit SeededRandom(std::string_view seed) {
    std::seed_seq sequence(seed.begin(), seed.end());
    engine.seed(sequence);
  }

  float Between(float from, float to) { return from + (to - from) * float(engine() >> 8) / float(1 << 24); }
  bool Toss() { return engine() & 1; }

 private:
  std::mt19937 engine;
};

}  // namespace kestrune
