#include "game/battle/units/ai/HeroTargeting.h"

#include "engine/skeleton/Skeleton.h"
#include "game/battle/units/ai/Targeting.h"
#include "game/data/CharacterId.h"
#include "game/data/records/CharacterData.h"
#include "game/skills/kit/Geometry.h"

namespace kestrune::ai {

Vec3 GetNearestTargetHitPosition(const Player& hero, const Player& target) {
  // The position of the hanging boss is high above the ground from which it is fought.
  const Vec2 size = target.SkeletonAnim()->Area().Size();
  const Vec3 center = target.object->WorldPosition();
  const float side = hero.object->WorldPosition().x < center.x ? -1 : 1;
  const Vec3 way =
      target.CData->ID == CharacterId::HangingBoss ? Vec3(side * size.x, -size.y) : Vec3(side * size.x / 2, 0);
  return Player::IsValidPosition(center + way) && IsOpenWay(target, way) ? center + way : center;
}

Ref<Player> FindHeroTarget(const Player& hero, bool knowsArena) {
  return hero.IsSteered() ? nullptr : FindTargetInRange(hero, Opponents(hero, knowsArena));
}

}  // namespace kestrune::ai
