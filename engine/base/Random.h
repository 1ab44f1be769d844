#pragma once

#include <cstddef>
#include <cstdint>
#include <string>

#include "engine/base/Vector.h"

namespace kestrune {

// The one source of chance, for the main thread. Seeded, it repeats itself.
class Random {
 public:
  static void Seed(std::uint64_t seed);

  // A whole number from min up to, but not including, end; min when there is none.
  static int Range(int min, int end);
  // Both ends included.
  static int Between(int min, int max);
  static float Between(float min, float max);
  static double Between(double min, double max);
  // Evenly spread over the disc or ball of radius 1.
  static Vec2 InUnitCircle();
  static Vec3 InUnitSphere();

  // Bytes that nobody can guess, for keys and tokens; not seedable, for any thread.
  static std::string SecureBytes(std::size_t count);
};

}  // namespace kestrune
