#include "game/battle/units/NumberRoom.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/Camera.h"
#include "engine/scene/Time.h"
#include "engine/skeleton/Skeleton.h"
#include "game/app/Root.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/units/Player.h"
#include "game/hud/HUD.h"
#include "game/hud/StageUI.h"

namespace kestrune {

Vec2 NumberRoom::Aside(const Rectangle& area, float seconds) {
  // Offsets to try in turn, in sizes of a number: rows above one another, and below the first one where buttons cover
  // the rest. Farther off, nobody would know to whom the number belongs.
  constexpr Vec2 Ways[] = {{0, 0},  {-1, 0},  {1, 0},  {0, 1},  {-1, 1},  {1, 1},  {0, 2},   {-1, 2}, {1, 2},
                           {0, 3},  {-1, 3},  {1, 3},  {-2, 1}, {2, 1},   {-2, 2}, {2, 2},   {-2, 0}, {2, 0},
                           {0, -1}, {-1, -1}, {1, -1}, {0, -2}, {-1, -2}, {1, -2}, {-2, -1}, {2, -1}};
  constexpr float UsualWidth = 1.8f;
  const double now = Time::Now();
  std::erase_if(taken, [=](const Place& place) { return place.until <= now; });
  const Ref<Player> hero = StageManager::Instance()->Hero;
  const Rectangle figure = hero ? hero->SkeletonAnim()->Area() : Rectangle{};
  const Root& root = *Root::Instance();
  const auto covered = root.HUD->StageUI->CoveredAreas();
  const Rectangle view = root.MainCam->View();
  const Vec2 step{std::max(area.Size().x, UsualWidth), area.Size().y};
  // If all places are taken, the number covers the one that fades first.
  Vec2 chosen;
  double soonest = INFINITY;
  for (const Vec2 share : Ways) {
    const Vec2 way{share.x * step.x, share.y * step.y};
    const Rectangle place{area.min + way, area.max + way};
    if (place.min.x < view.min.x || place.max.x > view.max.x || (hero && figure.Overlaps(place))) continue;
    if (std::ranges::any_of(covered, [&](const Rectangle& other) { return other.Overlaps(place); })) continue;
    double free = now;
    for (const Place& other : taken)
      if (other.area.Overlaps(place)) free = std::max(free, other.until);
    if (free >= soonest) continue;
    soonest = free;
    chosen = way;
    if (free == now) break;
  }
  taken.push_back({{area.min + chosen, area.max + chosen}, now + seconds});
  return chosen;
}

}  // namespace kestrune
