#include "game/ui/LaserLine.h"

#include <algorithm>
#include <numbers>

#include "engine/draw/Light.h"
#include "engine/draw/LineRenderer.h"
#include "engine/draw/Particles.h"

namespace kestrune {

REGISTER(LaserLine);

constexpr float Pi = std::numbers::pi_v<float>;

void LaserLine::OnCreate() {
  line = Get<LineRenderer>();
  lit = Get<Light>();
  line->InWorld = true;
  SetEnable(false);
}

void LaserLine::SetEnable(bool on) {
  line->SetEnabled(on);
  lit->SetEnabled(on);
  for (const Ref<Object>& end : {startParticles, endParticles})
    end->ForEachInChildren<Particles>([on](Particles& particles) {
      // When the whole laser is just being shown, the particles' own OnShow follows this call and must not undo it.
      particles.PlayOnShow = on;
      on ? particles.Play() : particles.Stop();
    });
}

void LaserLine::SetPositions(Vec3 start, Vec3 end) {
  line->Points = {start, end};
  const Vec2 along = Vec2(end - start).Normalized();
  const float turn = std::atan2(along.y, along.x) * 180 / Pi;
  startParticles->SetWorldPosition(start);
  startParticles->SetWorldTurn(turn);
  endParticles->SetWorldPosition(end);
  endParticles->SetWorldTurn(turn);
  if (Vec2(start) != Vec2(end)) SetShapePath(*lit, Capsule(start, end, std::move(lit->Shape)));
}

void LaserLine::SetShapePath(Light& light, std::vector<Vec2> points) {
  light.Shape = std::move(points);
}

// Worked out in the object's own space, so that it lies along the beam however the object is turned or mirrored.
std::vector<Vec2> LaserLine::Capsule(Vec2 start, Vec2 end, std::vector<Vec2> points) const {
  const Transform2 toOwn = object->ToWorld().Inverse();
  const Vec2 ends[] = {toOwn * start, toOwn * end};
  const Vec2 along = ends[1] - ends[0];
  const float step = 2 * Pi / float(std::max(circleVertices, 1));
  float left = std::atan2(along.y, along.x) + Pi / 2;
  points.clear();
  for (const Vec2 center : ends) {
    for (int i = 0; i <= circleVertices / 2; ++i) {
      const float angle = left + step * float(i);
      points.push_back(center + Vec2{std::cos(angle), std::sin(angle)} * lightRadius);
    }
    left += Pi;
  }
  return points;
}

}  // namespace kestrune
