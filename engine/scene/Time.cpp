#include "engine/scene/Time.h"

#include <algorithm>
#include <chrono>
#include <ctime>
#include <optional>

namespace kestrune {

namespace {
// Device seconds at real time 0, once they have been set.
std::optional<double> deviceStart;
}  // namespace

std::int64_t Time::DeviceSeconds() {
  if (deviceStart) return std::int64_t(*deviceStart + realNow);
  using namespace std::chrono;
  return duration_cast<seconds>(system_clock::now().time_since_epoch()).count();
}

std::int64_t Time::UptimeSeconds() {
  if (deviceStart) return DeviceSeconds();
  timespec uptime{};
  clock_gettime(CLOCK_BOOTTIME, &uptime);
  return uptime.tv_sec;
}

void Time::SetDeviceSeconds(std::int64_t seconds) {
  deviceStart = double(seconds) - realNow;
}

void Time::Reset() {
  delta = realDelta = 0;
  scale = 1;
  now = realNow = 0;
  frame = 0;
  deviceStart.reset();
}

void Time::Advance(float seconds) {
  realDelta = std::clamp(seconds, 0.0f, LongestFrame);
  delta = realDelta * scale;
  realNow += realDelta;
  now += delta;
  ++frame;
}

}  // namespace kestrune
