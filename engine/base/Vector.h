#pragma once

#include <algorithm>
#include <cmath>

namespace kestrune {

struct Vec2 {
  float x = 0, y = 0;

  constexpr Vec2 operator+(Vec2 o) const { return {x + o.x, y + o.y}; }
  constexpr Vec2 operator-(Vec2 o) const { return {x - o.x, y - o.y}; }
  constexpr Vec2 operator-() const { return {-x, -y}; }
  constexpr Vec2 operator*(float f) const { return {x * f, y * f}; }
  constexpr Vec2 operator/(float f) const { return {x / f, y / f}; }
  constexpr Vec2& operator+=(Vec2 o) { return *this = *this + o; }
  constexpr Vec2& operator-=(Vec2 o) { return *this = *this - o; }
  // Equal means "nearly": positions pass through many transforms.
  constexpr bool operator==(Vec2 o) const { return (*this - o).LengthSquared() < 1e-10f; }

  constexpr float LengthSquared() const { return x * x + y * y; }
  float Length() const { return std::sqrt(LengthSquared()); }
  // Zero for a vector too short to have a direction.
  Vec2 Normalized() const {
    const float length = Length();
    return length > 1e-5f ? *this / length : Vec2{};
  }
};

struct Vec3 {
  float x = 0, y = 0, z = 0;

  constexpr Vec3() = default;
  constexpr Vec3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
  constexpr Vec3(Vec2 v, float z = 0) : x(v.x), y(v.y), z(z) {}
  constexpr operator Vec2() const { return {x, y}; }

  constexpr Vec3 operator+(Vec3 o) const { return {x + o.x, y + o.y, z + o.z}; }
  constexpr Vec3 operator-(Vec3 o) const { return {x - o.x, y - o.y, z - o.z}; }
  constexpr Vec3 operator-() const { return {-x, -y, -z}; }
  constexpr Vec3 operator*(float f) const { return {x * f, y * f, z * f}; }
  constexpr Vec3 operator/(float f) const { return {x / f, y / f, z / f}; }
  constexpr Vec3& operator+=(Vec3 o) { return *this = *this + o; }
  constexpr Vec3& operator-=(Vec3 o) { return *this = *this - o; }
  constexpr bool operator==(Vec3 o) const { return (*this - o).LengthSquared() < 1e-10f; }

  constexpr float LengthSquared() const { return x * x + y * y + z * z; }
  float Length() const { return std::sqrt(LengthSquared()); }
  Vec3 Normalized() const {
    const float length = Length();
    return length > 1e-5f ? *this / length : Vec3{};
  }
};

constexpr float Lerp(float a, float b, float t) {
  return a + (b - a) * std::clamp(t, 0.0f, 1.0f);
}
constexpr Vec2 Lerp(Vec2 a, Vec2 b, float t) {
  return a + (b - a) * std::clamp(t, 0.0f, 1.0f);
}
constexpr Vec3 Lerp(Vec3 a, Vec3 b, float t) {
  return a + (b - a) * std::clamp(t, 0.0f, 1.0f);
}

// Moves towards the goal without passing it.
inline Vec3 MoveTowards(Vec3 from, Vec3 to, float step) {
  const Vec3 way = to - from;
  const float length = way.Length();
  return length <= step || length == 0 ? to : from + way / length * step;
}

inline float Distance(Vec2 a, Vec2 b) {
  return (a - b).Length();
}

struct Rectangle {
  Vec2 min, max;

  constexpr Vec2 Size() const { return max - min; }
  constexpr Vec2 Center() const { return (min + max) / 2; }
  constexpr bool Contains(Vec2 p) const { return p.x >= min.x && p.x <= max.x && p.y >= min.y && p.y <= max.y; }
  constexpr bool Overlaps(const Rectangle& o) const {
    return min.x <= o.max.x && max.x >= o.min.x && min.y <= o.max.y && max.y >= o.min.y;
  }
};

// A turn, scale and move in the plane: x' = a x + c y + tx, y' = b x + d y + ty.
struct Transform2 {
  float a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;

  static Transform2 Make(Vec2 position, float degrees, Vec2 scale) {
    const float angle = degrees * 0.017453292519943295f;
    const float cosine = degrees == 0 ? 1 : std::cos(angle), sine = degrees == 0 ? 0 : std::sin(angle);
    return {cosine * scale.x, sine * scale.x, -sine * scale.y, cosine * scale.y, position.x, position.y};
  }

  constexpr Vec2 operator*(Vec2 p) const { return {a * p.x + c * p.y + tx, b * p.x + d * p.y + ty}; }
  constexpr Vec2 Direction(Vec2 v) const { return {a * v.x + c * v.y, b * v.x + d * v.y}; }
  // The other transform first, then this one.
  constexpr Transform2 operator*(const Transform2& o) const {
    return {a * o.a + c * o.b, b * o.a + d * o.b,        a * o.c + c * o.d,
            b * o.c + d * o.d, a * o.tx + c * o.ty + tx, b * o.tx + d * o.ty + ty};
  }
  // How much larger or smaller things get, whatever their direction.
  float Scale() const { return std::sqrt(std::abs(a * d - b * c)); }
  // The upright rectangle around a transformed one.
  Rectangle BoundsOf(const Rectangle& area) const {
    const Vec2 center = *this * area.Center(), half = area.Size() / 2;
    const Vec2 reach{std::abs(a * half.x) + std::abs(c * half.y), std::abs(b * half.x) + std::abs(d * half.y)};
    return {center - reach, center + reach};
  }
  Transform2 Inverse() const {
    const float determinant = a * d - b * c;
    if (std::abs(determinant) < 1e-20f) return {0, 0, 0, 0, 0, 0};
    const float f = 1 / determinant;
    return {d * f, -b * f, -c * f, a * f, (c * ty - d * tx) * f, (b * tx - a * ty) * f};
  }
};

}  // namespace kestrune
