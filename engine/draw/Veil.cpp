#include "engine/draw/Veil.h"

#include <array>
#include <cmath>

#include "engine/draw/Camera.h"
#include "engine/draw/Sprite.h"

namespace kestrune {

REGISTER(Veil);

namespace {

// The share of the way across the screen on which diamonds grow at the same time.
constexpr float WaveLength = 0.45f;

}  // namespace

void Veil::Draw(Painter& painter) {
  const Ref<Camera> camera = Camera::OfInterface();
  if (Factor <= 0 || !camera) return;
  const Rectangle view = camera->View();
  const bool mirrored = object->ToWorld().a < 0;
  std::array<Vertex, 4> corners;
  for (int i = 0; i < 4; ++i) {
    // From -1 to 1 on the way across the screen.
    const Vec2 corner{i == 1 || i == 2 ? 1.0f : -1.0f, i >= 2 ? 1.0f : -1.0f};
    const float across = (corner.x * Way.x + corner.y * Way.y) / (std::abs(Way.x) + std::abs(Way.y));
    const float distance = (mirrored ? 1 - across : 1 + across) / 2;
    Vertex& vertex = corners[i];
    vertex.position = view.Center() + Vec2{corner.x * view.Size().x, corner.y * view.Size().y} / 2;
    vertex.uv = Sprite::White().uv.Center();
    vertex.page = Sprite::White().page;
    vertex.color = Color.Packed();
    vertex.diamonds = 255;
    vertex.dissolve = 1 - (Factor * (1 + WaveLength) - distance) / WaveLength;
  }
  painter.DrawMesh(corners, std::array<std::uint16_t, 6>{0, 1, 2, 0, 2, 3});
}

}  // namespace kestrune
