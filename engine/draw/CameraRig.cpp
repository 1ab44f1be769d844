/*
 * Chooses the enabled virtual camera with the highest priority and moves the world camera to it,
 * blending when the choice changes. Without a world camera or a candidate, nothing is moved.
 */
#include "engine/draw/CameraRig.h"

#include <cmath>

#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/tween/Ease.h"

namespace kestrune {

namespace {

// World units for a noise of 1.
constexpr float NoiseReach = 0.09f;

// Several swings that never fall into step.
Vec2 Shaken(double time) {
  // The weights add up to 1, so each axis stays within -1 and 1; a noise of 2 shifts the picture
  // by at most 0.18 units.
  const auto swing = [time](double a, double b, double c) {
    return float(std::sin(time * a) * 0.5 + std::sin(time * b + 1) * 0.3 + std::sin(time * c + 2) * 0.2);
  };
  return {swing(71, 113, 37), swing(83, 101, 43)};
}

}  // namespace

void CameraRig::Update() {
  const Ref<Camera> camera = Camera::OfWorld();
  if (!camera) return;
  const Vec2 screen = Screen::Size();
  VirtualCamera* best = nullptr;
  World::Get().ForEach<VirtualCamera>([&](VirtualCamera& candidate) {
    if (!candidate.IsEnabled()) return;
    candidate.MoveOn(Time::RealDelta(), screen.x / screen.y);
    // On equal priority the one visited first stays.
    if (!best || candidate.Priority > best->Priority) best = &candidate;
  });
  if (!best) return;

  if (lead != best) {
    lead = best;
    blended = last ? 0 : 1;
    // Starting from the last shot, even one in mid-blend, avoids a jump. The very first shot has
    // nothing to blend from and is taken at once.
    if (last) from = *last;
  }
  Shot shot{best->object->WorldPosition(), best->Size};
  blended = best->BlendSeconds > 0 ? std::min(blended + Time::RealDelta() / best->BlendSeconds, 1.0f) : 1;
  if (blended < 1) {
    const float share = Eased(Ease::InOutCubic, blended);
    shot = {Lerp(from.middle, shot.middle, share), std::lerp(from.size, shot.size, share)};
  }
  // Kept before the shaking is added, so noise never enters the start of a later blend.
  last = shot;
  if (best->Noise > 0) shot.middle += Shaken(Time::RealNow()) * (best->Noise * NoiseReach);
  camera->Size = shot.size;
  camera->object->SetWorldPosition({shot.middle, camera->object->WorldPosition().z});
}

}  // namespace kestrune
