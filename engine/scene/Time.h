#pragma once

#include <cstdint>

namespace kestrune {

// The clocks of the running world. Game time follows the time scale, real time does not.
class Time {
 public:
  // The longest step a frame may take; after a stall the world goes on instead of leaping.
  static constexpr float LongestFrame = 0.1f;
  static constexpr float FixedStep = 0.02f;

  static float Delta() { return delta; }
  static float RealDelta() { return realDelta; }
  // Seconds since the world began.
  static double Now() { return now; }
  static double RealNow() { return realNow; }
  static std::uint64_t Frame() { return frame; }

  static float Scale() { return scale; }
  static void SetScale(float newScale) { scale = newScale < 0 ? 0 : newScale; }

  // The device's own clock in Unix seconds. Tests and tours may set it; it then runs on with real time.
  static std::int64_t DeviceSeconds();
  static void SetDeviceSeconds(std::int64_t seconds);
  // These pass while the device sleeps, too, and nobody can set them.
  static std::int64_t UptimeSeconds();

 private:
  friend class World;
  static void Reset();
  static void Advance(float seconds);

  static inline float delta = 0, realDelta = 0, scale = 1;
  static inline double now = 0, realNow = 0;
  static inline std::uint64_t frame = 0;
};

}  // namespace kestrune
