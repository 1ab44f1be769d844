/*
 * Shows warning areas and ties their return to the pool either to the end of the filling or to a
 * fixed time.
 */
#include "game/skills/kit/Warnings.h"

#include "engine/tween/Tween.h"

namespace kestrune {

PlayedAnimation FillWarning(const Ref<Object>& warning, float speed) {
  Skeleton& figure = FigureOf(warning);
  // Written for speed 1 too, since a pooled figure may still have the speed of its last use.
  figure.TimeScale = speed;
  return figure.Set("attack_area");
}

void WarnCircle(Ref<Template> area, Vec3 position, float scale, float speed) {
  const Ref<Object> circle = ShowEffect(area, position, scale);
  ReturnAfter(circle, FillWarning(circle, speed));
}

void WarnAlong(Ref<Template> area, Vec3 position, float degrees, Vec2 fromScale, Vec2 toScale) {
  const Ref<Object> bar = ShowEffect(area, position);
  bar->SetWorldTurn(degrees);
  bar->SetLocalScale(Vec3(fromScale, 1));
  Tween::Scale(bar, Vec3(toScale, 1), 0.5f);
  FillWarning(bar);
  FigureOf(bar).Queue("area_blink");
  // Filling and blinking take 1.333 + 0.667 = 2 s at speed 1.
  ReturnAfter(bar, 2);
}

}  // namespace kestrune
