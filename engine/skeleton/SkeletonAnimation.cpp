#include "engine/skeleton/SkeletonAnimation.h"

#include <algorithm>
#include <cmath>

namespace kestrune {

void SkeletonAnimation::Bake() const {
  steps = std::max(1, int(std::ceil(seconds * StepsPerSecond)));
  rows.reserve((steps + 1) * channels.size());
  for (int step = 0; step <= steps; ++step)
    for (const Channel& channel : channels) {
      const float moved = channel.motion.At(length * step / steps, length, loop);
      rows.push_back(channel.isFactor ? channel.rest * moved : channel.rest + moved);
    }
}

void SkeletonAnimation::Pose(float time, float* values) const {
  if (channels.empty()) return;
  if (rows.empty()) Bake();
  const float place = seconds > 0 ? std::clamp(time / seconds, 0.0f, 1.0f) * steps : 0;
  const int step = std::min(int(place), steps - 1);
  const float share = place - step;
  const float* before = &rows[step * channels.size()];
  const float* after = before + channels.size();
  for (std::size_t i = 0; i < channels.size(); ++i)
    values[channels[i].value] = before[i] + (after[i] - before[i]) * share;
}

}  // namespace kestrune
