#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace kestrune {

class Light;

// A beam between two points: a line, a capsule of light around it, and particles at both ends.
class LaserLine : public Component {
  CONTENT(LaserLine);

 public:
  FIELD(float, lightRadius, 0.5f);
  FIELD(int, circleVertices, 10);
  FIELD(Ref<Object>, startParticles);
  FIELD(Ref<Object>, endParticles);

  void SetEnable(bool on);
  // In the world.
  void SetPositions(Vec3 start, Vec3 end);
  static void SetShapePath(Light& light, std::vector<Vec2> points);

  void OnCreate() override;

 private:
  // `points` is the light's last shape; only its memory is used again.
  std::vector<Vec2> Capsule(Vec2 start, Vec2 end, std::vector<Vec2> points) const;

  Ref<class LineRenderer> line;
  Ref<Light> lit;
};

}  // namespace kestrune
