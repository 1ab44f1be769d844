#pragma once

#include <string_view>

#include "engine/base/Color.h"
#include "engine/scene/Component.h"

namespace kestrune {

// A number or word that pops up over a unit, floats up and fades.
class TextEffect : public Component {
  CONTENT(TextEffect);

 public:
  FIELD(Ref<class Label>, Text);
  FIELD(float, LifeTime, 0.7f);
  // How far it floats, in interface units, and how many times its size it has at first.
  FIELD(float, Rise, 56);
  FIELD(float, Pop, 1.5f);

  void SetText(Vec3 pos, std::string_view value, Color color);
  void DestroySelf();

  void OnCreate() override;
  void OnFrame() override;

 private:
  void Move();

  float age = 0;
  Color outline;
};

}  // namespace kestrune
