#include "engine/base/Random.h"

#include <openssl/rand.h>

#include <cmath>
#include <random>
#include <stdexcept>

namespace kestrune {

namespace {

std::mt19937_64& Source() {
  static std::mt19937_64 source{std::random_device{}()};
  return source;
}

// A random number from 0 to 1, both included.
double Unit() {
  return double(Source()() >> 11) / double((1ull << 53) - 1);
}

}  // namespace

void Random::Seed(std::uint64_t seed) {
  Source().seed(seed);
}

int Random::Range(int min, int end) {
  return end > min ? Between(min, end - 1) : min;
}

int Random::Between(int min, int max) {
  if (max <= min) return min;
  const auto count = std::uint64_t(std::int64_t(max) - min + 1);
  return int(min + std::int64_t((Source()() >> 32) * count >> 32));
}

float Random::Between(float min, float max) {
  return std::lerp(min, max, float(Unit()));
}

double Random::Between(double min, double max) {
  return std::lerp(min, max, Unit());
}

Vec2 Random::InUnitCircle() {
  for (;;) {
    const Vec2 point{Between(-1.0f, 1.0f), Between(-1.0f, 1.0f)};
    if (point.LengthSquared() <= 1) return point;
  }
}

Vec3 Random::InUnitSphere() {
  for (;;) {
    const Vec3 point{Between(-1.0f, 1.0f), Between(-1.0f, 1.0f), Between(-1.0f, 1.0f)};
    if (point.LengthSquared() <= 1) return point;
  }
}

std::string Random::SecureBytes(std::size_t count) {
  std::string bytes(count, '\0');
  if (RAND_bytes(reinterpret_cast<unsigned char*>(bytes.data()), int(count)) != 1)
    throw std::runtime_error("the system gives no secure random bytes");
  return bytes;
}

}  // namespace kestrune
