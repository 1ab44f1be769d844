#pragma once

#include <string_view>

#include "engine/draw/DrawScope.h"

namespace kestrune {

// A number or word that pops up over a unit, floats up and fades. There are hundreds of them, so only the drawing
// moves, not the objects.
class TextEffect : public DrawScope {
  CONTENT(TextEffect);

 public:
  FIELD(Ref<class Label>, Text);
  FIELD(float, LifeTime, 0.7f);
  // How far it floats, and how many times its size it has at first.
  FIELD(float, Rise, 0.9f);
  FIELD(float, Pop, 1.5f);

  void SetText(Vec3 pos, std::string_view value, Color color);
  void DestroySelf();
  // What it covers once it has floated up.
  Rectangle Area() const;

  void OnCreate() override;
  void Apply(DrawState& state) const override;

 private:
  Routine Last();

  double start = 0;
  Vec2 way;
  Color outline;
};

}  // namespace kestrune
