#pragma once

#include <random>
#include <vector>

#include "engine/draw/Drawable.h"
#include "engine/draw/FromTo.h"
#include "engine/draw/Sprite.h"
#include "engine/tween/Curve.h"

namespace kestrune {

// Many small pictures that fly, fade and turn: sparks, smoke, coins, flashes. Their places follow from their age alone,
// so nothing is computed for them while they are out of sight. Lengths are in the object's own space, so that a scaled
// or mirrored object has a scaled or mirrored effect; turns and directions are in degrees, 90 is up.
class Particles : public Drawable {
  CONTENT(Particles);

 public:
  // --- How many: a burst at the start, then so many a second.
  FIELD(int, Burst, 0);
  FIELD(float, Rate, 0);
  FIELD(float, Seconds, 0);
  FIELD(bool, Endless, false);
  FIELD(float, Delay, 0);
  FIELD(bool, PlayOnShow, true);
  FIELD(bool, RealTime, false);

  // --- What each looks like. Of several sprites and tints one is picked.
  OPTIONAL_FIELD(std::vector<Ref<class Sprite>>, Sprites);
  FIELD(std::vector<Color>, Tints);
  FIELD(FromTo, Size, 0.3f);
  FIELD(FromTo, Turn, 0);
  // They cover what is behind them instead of adding light to it.
  FIELD(bool, Solid, false);

  // --- Over its life: colours at even distances, and what its size is multiplied by.
  FIELD(FromTo, Life, 0.5f, 0.8f);
  FIELD(std::vector<Color>, Colors);
  FIELD(Curve, Growth, std::vector<Vec2>{{0, 1}});

  // --- Where it begins, and how it moves. With FromEdge it begins on the edge of the area and flies away from the
  // middle, or towards it with a speed below 0.
  FIELD(Vec2, Area);
  FIELD(bool, FromEdge, false);
  FIELD(FromTo, Direction, 0, 360);
  FIELD(FromTo, Speed, 0);
  FIELD(FromTo, Spin, 0);
  FIELD(Vec2, Pull);
  // The share of its speed that it loses in a second, about.
  FIELD(float, Drag, 0);
  // Above 0, each points where it flies, and is longer by this share for each unit of speed.
  FIELD(float, Stretch, 0);
  // They go along with the object instead of being left behind.
  FIELD(bool, Follow, false);

  void Play();
  // No new ones; those that fly end their lives.
  void Stop();
  METHOD(Play);
  METHOD(Stop);
  // Until the last one is gone.
  bool IsPlaying() const;

  void OnShow() override;
  void OnHide() override;
  Rectangle Bounds() const override;
  void Draw(Painter& painter) override;

 private:
  struct Particle {
    double born;
    float life;
    Vec2 place, speed;
    float size, turn, spin;
    Color tint;
    const class Sprite* sprite;
  };

  double Clock() const;
  // How many have begun until then, since the last call of Play.
  int CountUntil(double time) const;
  void Emit(double now);
  Particle Make(double born, Vec2 place);
  void DrawOne(Painter& painter, const Particle& particle, float age);

  std::vector<Particle> particles;
  double start = 0, end = -1e9, lastDrawn = -1e9;
  int begun = 0;
  Vec2 lastPlace;
  // What they covered when they were last drawn.
  Rectangle covered;
  // A generator of its own, so that effects never change the game's random numbers.
  static inline unsigned made = 0;
  std::minstd_rand random{++made * 2654435761u};
};

}  // namespace kestrune
