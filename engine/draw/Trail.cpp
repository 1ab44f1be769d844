#include "engine/draw/Trail.h"

#include <algorithm>
#include <vector>

namespace kestrune {

REGISTER(Trail);

Rectangle Trail::Bounds() const {
  const Vec2 here = object->WorldPosition();
  Rectangle area{here, here};
  for (const Place& past : way) {
    area.min = {std::min(area.min.x, past.place.x), std::min(area.min.y, past.place.y)};
    area.max = {std::max(area.max.x, past.place.x), std::max(area.max.y, past.place.y)};
  }
  const float reach = Width * object->ToWorld().Scale();
  return {area.min - Vec2{reach, reach}, area.max + Vec2{reach, reach}};
}

void Trail::Draw(Painter& painter) {
  const Vec2 here = object->WorldPosition();
  const double now = Time::Now();
  if (way.empty() || !(way.front().place == here)) way.push_front({here, now});
  while (!way.empty() && now - way.back().time > Seconds) way.pop_back();
  if (way.size() < 2) return;

  static std::vector<Painter::RibbonPoint> band;
  band.clear();
  const float width = Width * object->ToWorld().Scale();
  for (const Place& past : way) {
    const float left = 1 - float(now - past.time) / Seconds;
    band.push_back({past.place, width * left, Color.WithAlpha(Color.a * left)});
  }
  painter.DrawRibbon(band, true, Glow);
}

}  // namespace kestrune
