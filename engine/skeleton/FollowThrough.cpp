/*
 * Finishes an animated pose: two-bone limbs are scaled and turned to meet their goal, and loose
 * bones lag behind like damped springs. Apply walks the bones in order, works out each one's place
 * from its parent's, and corrects limbs and loose parts as it reaches them, so that later bones
 * build on corrected places. Angles are in degrees, and the swing carries its state from one call
 * to the next.
 */
#include "engine/skeleton/FollowThrough.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/skeleton/SkeletonData.h"

namespace kestrune {

namespace {

constexpr float Degrees = 180 / std::numbers::pi_v<float>;
// A limb that is too long for its way is shortened by this share of the difference, and bends for the rest.
constexpr float Softness = 0.5f;
// How soon a loose part comes to rest: 1 would not swing at all.
constexpr float Damping = 0.35f;
constexpr float MostSwing = 50;
// The longest step of the spring in seconds: a frame of 0.01 is cut into 3.
constexpr float Step = 1 / 240.0f;

float Angle(Vec2 v) {
  return std::atan2(v.y, v.x) * Degrees;
}
float Cross(Vec2 a, Vec2 b) {
  return a.x * b.y - a.y * b.x;
}
Vec2 PlaceOf(const Transform2& bone) {
  return {bone.tx, bone.ty};
}

}  // namespace

// Holds the data by reference, so the data must outlive it and keep its number of bones and loose
// parts.
FollowThrough::FollowThrough(const SkeletonData& data)
    : data(data), places(data.bones.size()), swinging(data.loose.size()) {}

// Must cover what Reach and Swing write. A limb's goal is only read, so it is not marked.
void FollowThrough::Mark(const SkeletonData& data, std::vector<bool>& values) {
  for (const SkeletonData::Limb& limb : data.limbs) {
    const std::size_t upper = limb.upper * SkeletonData::BoneValues;
    for (const int value : {SkeletonData::Turn, SkeletonData::ScaleX, SkeletonData::ScaleY})
      values[upper + value] = true;
    values[limb.lower * SkeletonData::BoneValues + SkeletonData::Turn] = true;
  }
  for (const SkeletonData::Loose& loose : data.loose)
    values[loose.bone * SkeletonData::BoneValues + SkeletonData::Turn] = true;
}

void FollowThrough::Apply(std::vector<float>& pose, float seconds) {
  // Both lists must rise by bone without repeats, since an entry that the walk has passed would
  // hold up all after it. A goal must come before its limb's upper bone, or Reach would see its
  // place from an earlier pose.
  auto limb = data.limbs.begin();
  auto loose = data.loose.begin();
  for (std::size_t bone = 0; bone < data.bones.size(); ++bone) {
    Place(pose, bone);
    if (limb != data.limbs.end() && limb->upper == bone) Reach(pose, limb++ - data.limbs.begin());
    if (loose != data.loose.end() && loose->bone == bone) Swing(pose, loose++ - data.loose.begin(), seconds);
  }
  isFirst = false;
}

void FollowThrough::Place(const std::vector<float>& pose, std::size_t bone) {
  const float* value = &pose[bone * SkeletonData::BoneValues];
  const int parent = data.bones[bone].parent;
  const Transform2 own = Transform2::Make({value[SkeletonData::X], value[SkeletonData::Y]}, value[SkeletonData::Turn],
                                          {value[SkeletonData::ScaleX], value[SkeletonData::ScaleY]});
  places[bone] = parent < 0 ? own : places[parent] * own;
}

bool FollowThrough::IsMirrored(std::size_t bone) const {
  const int parent = data.bones[bone].parent;
  return parent >= 0 && places[parent].a * places[parent].d < places[parent].b * places[parent].c;
}

void FollowThrough::Turn(std::vector<float>& pose, std::size_t bone, float degrees) {
  // In a mirrored space a turn shows the other way round. Only this bone is placed anew; its
  // children must be placed afterwards.
  pose[bone * SkeletonData::BoneValues + SkeletonData::Turn] += IsMirrored(bone) ? -degrees : degrees;
  Place(pose, bone);
}

void FollowThrough::Reach(std::vector<float>& pose, std::size_t index) {
  const SkeletonData::Limb& limb = data.limbs[index];
  const Vec2 restStart = PlaceOf(data.restBones[limb.upper]), restMiddle = PlaceOf(data.restBones[limb.lower]),
             restEnd = PlaceOf(data.restBones[limb.goal]);
  const float upper = Distance(restStart, restMiddle), lower = Distance(restMiddle, restEnd);
  const Vec2 way = PlaceOf(places[limb.goal]) - PlaceOf(places[limb.upper]);
  // At least 1, so that a goal lying on the start of the limb does not lead to a division by zero.
  const float distance = std::max(way.Length(), 1.0f), share = distance / Distance(restStart, restEnd);
  // With a rest distance of 100 and bones of 110 together, a goal at 80 gives 0.9, and bending
  // does the rest. From 100 to 110 the limb only straightens; at 132 it is stretched by 1.2.
  const float scale = share < 1 ? std::lerp(1, share, Softness) : std::max(1.0f, distance / (upper + lower));
  float* value = &pose[limb.upper * SkeletonData::BoneValues];
  value[SkeletonData::ScaleX] *= scale;
  value[SkeletonData::ScaleY] *= scale;
  Place(pose, limb.upper);

  // The corner at the upper end of the triangle, on the side where the limb bends at rest.
  const float a = upper * scale, b = lower * scale;
  // The law of cosines: sides of 50, 50 and 50 give 60 degrees. The clamp keeps acos defined when
  // rounding or a goal too near leaves no true triangle.
  const float corner =
      std::acos(std::clamp((a * a + distance * distance - b * b) / (2 * a * distance), -1.0f, 1.0f)) * Degrees;
  const bool bendsLeft = Cross(restEnd - restStart, restMiddle - restStart) > 0;
  const Vec2 toMiddle = data.restBones[limb.upper].Inverse() * restMiddle;
  const Vec2 toEnd = data.restBones[limb.lower].Inverse() * restEnd;
  const float upperWay = Angle(way) + (bendsLeft != IsMirrored(limb.upper) ? corner : -corner);
  // Compares directions to the next joint, not the bone's own axis, which need not point at that
  // joint.
  Turn(pose, limb.upper, upperWay - Angle(places[limb.upper].Direction(toMiddle)));
  // The upper bone has turned, so the lower one needs its new place before it is aimed at the
  // goal.
  Place(pose, limb.lower);
  Turn(pose, limb.lower,
       Angle(PlaceOf(places[limb.goal]) - PlaceOf(places[limb.lower])) - Angle(places[limb.lower].Direction(toEnd)));
}

void FollowThrough::Swing(std::vector<float>& pose, std::size_t index, float seconds) {
  const SkeletonData::Loose& loose = data.loose[index];
  Swinging& state = swinging[index];
  const Vec2 place = PlaceOf(places[loose.bone]), tip = places[loose.bone].Direction(loose.tip);
  const float goal = Angle(tip), length = std::max(tip.Length(), 1.0f);
  // The first pose has none before it, so the part starts without swing.
  if (isFirst) state = {goal, 0, place, {}};
  if (seconds > 0) {
    const Vec2 velocity = (place - state.place) / seconds, push = (velocity - state.velocity) / seconds;
    // Takes the shorter way round: from 170 to a goal of -170 the angle becomes -190, 20 degrees
    // off instead of 340.
    state.angle = goal + std::remainder(state.angle - goal, 360.0f);
    const float strength = loose.frequency * 2 * std::numbers::pi_v<float>;
    const int steps = int(std::ceil(seconds / Step));
    const float time = seconds / steps;
    for (int i = 0; i < steps; ++i) {
      const Vec2 way = Transform2::Make({}, state.angle, {1, 1}).Direction({1, 0});
      // A pull to the goal, a brake, and the bone's acceleration across the part, which drives it
      // the opposite way. The speed changes before the angle uses it, which keeps the spring
      // steadier.
      state.speed += (strength * strength * (goal - state.angle) - 2 * Damping * strength * state.speed -
                      Cross(way, push) / length * Degrees) *
                     time;
      state.angle += state.speed * time;
      if (std::abs(state.angle - goal) > MostSwing) {
        state.angle = std::clamp(state.angle, goal - MostSwing, goal + MostSwing);
        // Without this the part would press on against its limit before it could return.
        state.speed = 0;
      }
    }
    state.place = place;
    state.velocity = velocity;
  }
  // The animated turn stays in the pose; only the lag is added.
  Turn(pose, loose.bone, state.angle - goal);
}

}  // namespace kestrune
