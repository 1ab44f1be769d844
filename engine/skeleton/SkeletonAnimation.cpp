/*
 * Computes the values that an animation moves, first directly from its motions and later from rows
 * baked in the background. Pose starts the baking on first use, answers by the slow way while it
 * runs, and mixes two neighbouring rows once they are there. The cached members and the table of
 * running tasks have no lock, so Pose has to be called from one thread.
 */
#include "engine/skeleton/SkeletonAnimation.h"

#include <algorithm>
#include <cmath>
#include <map>

#include "engine/base/Tasks.h"
#include "engine/skeleton/FollowThrough.h"
#include "engine/skeleton/SkeletonData.h"

namespace kestrune {

void SkeletonAnimation::PoseAsWritten(float time, std::vector<float>& pose) const {
  for (const Channel& channel : channels) {
    // With a length of 2, time 1.8 and 0.5 ahead, the motion is read at 0.3. Outside a loop, ahead
    // has no effect.
    const float at = loop && length > 0 ? std::fmod(time + channel.ahead, length) : time;
    const float value = channel.motion.At(at, length, loop);
    float& target = pose[channel.value];
    switch (channel.effect) {
      case Channel::Effect::Add: target += value; break;
      case Channel::Effect::Multiply: target *= value; break;
      // A motion at 0.25 divides by 0.5 and so doubles the target; the motion has to stay above 0.
      case Channel::Effect::Widen: target /= std::sqrt(value); break;
      case Channel::Effect::Set: target = value;
    }
  }
}

// It takes milliseconds, so it is done in the background; the rows stay empty meanwhile.
void SkeletonAnimation::Bake(const SkeletonData& data) const {
  static std::map<const SkeletonAnimation*, Task<std::vector<float>>> underWay;
  // Pose calls again while the rows are empty, and such a later call fetches the finished result.
  if (const auto found = underWay.find(this); found != underWay.end()) {
    if (!found->second.IsDone()) return;
    rows = std::move(found->second.Result());
    underWay.erase(found);
    return;
  }
  std::vector<bool> moves(data.rest.size());
  for (const Channel& channel : channels) moves[channel.value] = true;
  FollowThrough::Mark(data, moves);
  for (std::size_t i = 0; i < moves.size(); ++i)
    if (moves[i]) moved.push_back(std::uint16_t(i));
  // Half a second gives 30 steps and 31 rows. At least one step keeps the divisions by steps
  // valid.
  steps = std::max(1, int(std::ceil(seconds * StepsPerSecond)));
  // Without this, an animation that moves nothing would start a new task at each pose, as its rows
  // stay empty.
  if (moved.empty()) return;

  // The task uses this animation and the data by address, so both must outlive it.
  underWay[this] = Tasks::Run([this, &data] {
    std::vector<float> baked;
    baked.reserve((steps + 1) * moved.size());
    FollowThrough follow(data);
    // Loose parts need some passes until they swing the same way in each.
    constexpr int PassesToSettle = 4;
    for (int pass = loop && !data.loose.empty() ? PassesToSettle : 0; pass >= 0; --pass)
      for (int step = 0; step <= steps; ++step) {
        std::vector<float> pose = data.rest;
        PoseAsWritten(length * times * step / steps, pose);
        // The first step of a pass is the same moment as the last of the pass before, so no time
        // passes for the loose parts.
        follow.Apply(pose, step == 0 ? 0 : seconds / steps);
        if (pass > 0) continue;
        for (const std::uint16_t value : moved) baked.push_back(pose[value]);
      }
    return baked;
  });
}

void SkeletonAnimation::Pose(const SkeletonData& data, float time, float* values) const {
  if (rows.empty()) Bake(data);
  if (rows.empty()) {
    // Until the rows are there, each pose is worked out by itself, with loose parts that hang still.
    std::vector<float> pose = data.rest;
    // Playing time becomes key time: halfway through 3 seconds with a length of 1 and 2 times, the
    // motions stand at 1.
    PoseAsWritten(seconds > 0 ? length * times * std::clamp(time / seconds, 0.0f, 1.0f) : 0, pose);
    FollowThrough(data).Apply(pose, 0);
    for (const std::uint16_t value : moved) values[value] = pose[value];
    return;
  }
  const float place = seconds > 0 ? std::clamp(time / seconds, 0.0f, 1.0f) * steps : 0;
  // At the very end the last pair of rows is used with a share of 1, so that no row beyond the
  // last is read.
  const int step = std::min(int(place), steps - 1);
  const float share = place - step;
  const float* before = rows.data() + step * moved.size();
  const float* after = before + moved.size();
  for (std::size_t i = 0; i < moved.size(); ++i) values[moved[i]] = before[i] + (after[i] - before[i]) * share;
}

}  // namespace kestrune
