#include "engine/draw/Particles.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace kestrune {

REGISTER(Particles);

namespace {

constexpr float DegreesToRadians = 0.017453293f;
// Times before and after all that a clock can show.
constexpr double NotPlaying = -1e9, Never = std::numeric_limits<double>::infinity();

Color ColorAt(const std::vector<Color>& colors, float share) {
  if (colors.empty()) return {1, 1, 1, 1 - share};
  const float place = share * float(colors.size() - 1);
  const auto index = std::size_t(place);
  if (index + 1 >= colors.size()) return colors.back();
  const Color &a = colors[index], &b = colors[index + 1];
  const float part = place - float(index);
  return {std::lerp(a.r, b.r, part), std::lerp(a.g, b.g, part), std::lerp(a.b, b.b, part), std::lerp(a.a, b.a, part)};
}

}  // namespace

double Particles::Clock() const {
  return RealTime ? Time::RealNow() : Time::Now();
}

void Particles::OnShow() {
  if (PlayOnShow) Play();
}

void Particles::OnHide() {
  particles.clear();
  end = NotPlaying;
}

void Particles::Play() {
  start = Clock() + Delay;
  end = Endless ? Never : start + Seconds;
  begun = 0;
  lastDrawn = NotPlaying;
}

void Particles::Stop() {
  end = std::min(end, Clock());
}

bool Particles::IsPlaying() const {
  return Clock() < end + Life.to;
}

int Particles::CountUntil(double time) const {
  time = std::min(time, end);
  if (time < start) return 0;
  // A thousandth, so that the last one isn't lost to rounding.
  return Burst + int((time - start) * Rate + 0.001);
}

void Particles::Emit(double now) {
  const Vec2 place{object->ToWorld().tx, object->ToWorld().ty};
  // Particles born since the last picture begin along the way that the object has made, unless it was out of sight.
  const bool hasMoved = !Follow && now - lastDrawn < 0.1;
  const int count = CountUntil(now);
  // Particles that lived and died unseen are left out.
  begun = std::max(begun, CountUntil(now - Life.to));
  for (; begun < count; ++begun) {
    const double born = begun < Burst ? start : start + (begun - Burst + 1) / double(Rate);
    const auto share = float(hasMoved ? std::clamp((born - lastDrawn) / (now - lastDrawn), 0.0, 1.0) : 1.0);
    particles.push_back(Make(born, Lerp(lastPlace, place, share)));
  }
  lastDrawn = now;
  lastPlace = place;
}

Particles::Particle Particles::Make(double born, Vec2 place) {
  const auto draw = [this] { return float(random() - random.min()) / float(random.max() - random.min()); };
  const auto pick = [&]<class T>(const std::vector<T>& list, T otherwise) {
    return list.empty() ? otherwise : list[std::min(std::size_t(draw() * float(list.size())), list.size() - 1)];
  };
  const float angle = draw() * 360 * DegreesToRadians, way = FromEdge ? 1 : std::sqrt(draw());
  Vec2 offset{std::cos(angle) * Area.x * way, std::sin(angle) * Area.y * way};
  const float direction = Direction.At(draw()) * DegreesToRadians;
  Vec2 speed = (FromEdge ? offset.Normalized() : Vec2{std::cos(direction), std::sin(direction)}) * Speed.At(draw());
  float size = Size.At(draw()), turn = Turn.At(draw());
  if (!Follow) {
    const Transform2& toWorld = object->ToWorld();
    offset = place + toWorld.Direction(offset);
    speed = toWorld.Direction(speed);
    size *= toWorld.Scale();
  }
  const Ref<class Sprite> sprite = pick(Sprites, Ref<class Sprite>());
  return {born,
          Life.At(draw()),
          offset,
          speed,
          size,
          turn,
          Spin.At(draw()),
          pick(Tints, Color{}),
          sprite ? sprite.Get() : &Sprite::Glow()};
}

Rectangle Particles::Bounds() const {
  const float life = Life.to;
  const float reach = std::max(Area.x, Area.y) + Speed.Farthest() * life + Pull.Length() * life * life / 2 +
                      Size.Farthest() * (1 + Stretch * Speed.Farthest());
  const Rectangle near = object->ToWorld().BoundsOf({{-reach, -reach}, {reach, reach}});
  if (particles.empty()) return near;
  return {{std::min(near.min.x, covered.min.x), std::min(near.min.y, covered.min.y)},
          {std::max(near.max.x, covered.max.x), std::max(near.max.y, covered.max.y)}};
}

void Particles::Draw(Painter& painter) {
  const double now = Clock();
  Emit(now);
  std::erase_if(particles, [now](const Particle& particle) { return now >= particle.born + particle.life; });
  covered = {object->WorldPosition(), object->WorldPosition()};
  for (const Particle& particle : particles) DrawOne(painter, particle, float(now - particle.born));
}

void Particles::DrawOne(Painter& painter, const Particle& particle, float age) {
  const Transform2& toWorld = object->ToWorld();
  const float share = age / particle.life, scale = toWorld.Scale();
  // How far it has come for a speed of 1, and for a pull of 1.
  const float left = std::exp(-Drag * age), way = Drag > 0 ? (1 - left) / Drag : age;
  const float fall = Drag > 0 ? (age - way) / Drag : age * age / 2;
  const Vec2 pull = Pull * (Follow ? 1 : scale);
  Vec2 place = particle.place + particle.speed * way + pull * fall;
  Vec2 speed = particle.speed * left + pull * way;
  float size = particle.size * Growth.At(share);
  if (Follow) {
    place = toWorld * place;
    speed = toWorld.Direction(speed);
    size *= scale;
  }
  covered.min = {std::min(covered.min.x, place.x - size), std::min(covered.min.y, place.y - size)};
  covered.max = {std::max(covered.max.x, place.x + size), std::max(covered.max.y, place.y + size)};

  float turn = particle.turn + particle.spin * age, length = size;
  if (Stretch > 0) {
    turn += std::atan2(speed.y, speed.x) / DegreesToRadians;
    length *= 1 + Stretch * speed.Length() / scale;
  }
  const Vec2 shape = particle.sprite->size / std::max(particle.sprite->size.x, particle.sprite->size.y) / 2;
  const Vec2 half{shape.x * length, shape.y * size};
  painter.Draw(*particle.sprite, Transform2::Make(place, turn, {1, 1}), {-half, half},
               {.color = particle.tint * ColorAt(Colors, share), .glow = !Solid});
}

}  // namespace kestrune
