#include "game/skills/kit/Geometry.h"

#include <numbers>

#include "engine/base/Random.h"
#include "engine/navigation/NavAgent.h"
#include "engine/navigation/NavMesh.h"
#include "game/battle/units/Player.h"
#include "game/skills/kit/Gates.h"

namespace kestrune {

namespace {

constexpr float DegreesPerRadian = 180 / std::numbers::pi_v<float>;

}  // namespace

Vec3 PositionOf(const Player& unit) {
  return unit.object->WorldPosition();
}

float DistanceBetween(const Player& a, const Player& b) {
  return Distance(PositionOf(a), PositionOf(b));
}

Vec3 FacingOf(const Player& unit) {
  return {unit.LooksRight() ? 1.0f : -1.0f, 0};
}

Vec3 PushedBy(const Player& unit, Vec3 way) {
  const Vec3 place = PositionOf(unit) + way;
  return unit.NavMeshAgent ? Vec3(unit.NavMeshAgent->PushedTo(place), place.z) : place;
}

bool IsOpenWay(const Player& unit, Vec3 way) {
  constexpr float Near = 0.1f;
  return Distance(PushedBy(unit, way), PositionOf(unit) + way) < Near;
}

Vec3 AtAngle(float degrees) {
  return {std::cos(degrees / DegreesPerRadian), std::sin(degrees / DegreesPerRadian)};
}

float AngleOf(Vec3 direction) {
  return std::atan2(direction.y, direction.x) * DegreesPerRadian;
}

Vec3 RandomDirection() {
  return AtAngle(float(Random::Range(0, 360)));
}

Vec3 RandomInSquare() {
  const float x = RandomDirection().x;
  return {x, RandomDirection().y};
}

Vec3 Direction(Vec3 from, Vec3 to, Vec3 fallback) {
  const Vec3 direction = (Vec2(to) - Vec2(from)).Normalized();
  return direction == Vec3() ? fallback : direction;
}

bool IsInCone(Vec3 apex, Vec3 aim, Vec3 point, float reach, float halfAngle) {
  // Rounding must not turn away what lies exactly on the edge.
  constexpr float Tolerance = 1e-6f;
  const Vec3 way = Direction(apex, point), axis = Direction({}, aim);
  return Distance(apex, point) < reach && way.x * axis.x + way.y * axis.y >= AtAngle(halfAngle).x - Tolerance;
}

Vec3 NavPointOnRing(Vec3 center, float radius) {
  constexpr int MostTries = 32;
  for (int i = 0; i < MostTries; ++i) {
    const Vec3 direction = RandomDirection();
    const Vec3 candidate = InsideGates(center + direction * (radius - Random::Between(0.0f, 2.0f)));
    if (const std::optional<Vec2> ground = NavMesh::NearestPoint(candidate, 1)) return *ground;
  }
  return center;
}

float PerFrame(float amount) {
  return amount * 60 * Time::Delta();
}

}  // namespace kestrune
