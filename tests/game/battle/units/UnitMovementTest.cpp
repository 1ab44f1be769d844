#include <gtest/gtest.h>

#include "engine/navigation/NavAgent.h"
#include "engine/scene/World.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "engine/ui/WidgetGroup.h"
#include "game/app/Root.h"
#include "game/battle/Sandbox.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/StageSection.h"
#include "game/battle/units/Player.h"
#include "game/battle/units/VirtualJoyStick.h"
#include "game/hud/HUD.h"

namespace kestrune {
namespace {

class UnitMovementTest : public testing::Test {
 protected:
  static Vec2 PlaceOf(const Ref<Player>& unit) { return unit->object->WorldPosition(); }
  static float Gap(const Ref<Player>& a, const Ref<Player>& b) { return Distance(PlaceOf(a), PlaceOf(b)); }
  World world;
  Sandbox field;
};

TEST_F(UnitMovementTest, EnemiesSeeWhoIsNearWalkThereAndStopInRange) {
  const Ref<Player> hero = field.AddHero({4, 6}), enemy = field.AddEnemy(1, {14, 6});
  hero->StopAI();
  field.Run(0.5f);
  EXPECT_EQ(enemy->Target, hero);
  EXPECT_FALSE(enemy->LooksRight());
  EXPECT_EQ(enemy->SkeletonAnim()->Current(), "rush");
  field.Run(6);
  EXPECT_LE(Gap(hero, enemy), enemy->AttackRange);
  EXPECT_GT(Gap(hero, enemy), enemy->AttackRange - 0.3f);
  EXPECT_TRUE(enemy->ActionState == ActionState::Attack || enemy->ActionState == ActionState::Idle);
}

}  // namespace
}  // namespace kestrune
