#include "game/arena/PVPBattleListPopup.h"
#include "game/arena/PVPUI.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/units/Player.h"
#include "game/data/records/DishData.h"
#include "game/hud/StageUI.h"
#include "game/modes/worldboss/WorldBoss.h"
#include "game/modes/worldboss/WorldBossPlayer.h"
#include "game/modes/worldboss/overlay/BattleUI.h"
#include "game/town/DishSelectPopup.h"
#include "game/town/restaurant/Dishes.h"
#include "tests/game/arena/ArenaTest.h"

namespace kestrune {

namespace {

constexpr int Dish = 24;

class MealBeforeBattleTest : public ArenaTest {
 protected:
  MealBeforeBattleTest() {
    SaveManager::SetListIdx(User().Dishes, Dish, 2, Topic::Cook);
    Wait(0.1f);
  }

  static bool ShowsClock() { return Hud().StageUI->StageTimerObj->IsShown(); }
  static bool ChoiceOpens() {
    return BootedGame::RunUntil([] { return IsOpen(Windows().DishSelectPopup); });
  }
  // The player takes a while to choose. The fight begins only after the meal.
  static void Eat(const std::function<bool()>& hasBegun) {
    ASSERT_TRUE(ChoiceOpens());
    const StageManager& stage = *StageManager::Instance();
    stage.Hero->Invincible = true;
    Wait(4);
    EXPECT_FALSE(hasBegun() || stage.Hero->IsAIActive());
    Windows().DishSelectPopup->RecommendList->OnTap(0);
    Windows().DishSelectPopup->StartBtn->Press();
    ASSERT_TRUE(BootedGame::RunUntil(hasBegun));
    EXPECT_FALSE(stage.onUseDish);
    EXPECT_TRUE(stage.Hero->IsAIActive());
    EXPECT_EQ(User().Dishes[Dish], 1);
    EXPECT_EQ(stage.Hero->GetDishBuff(DishRow(Dish)->StatType), DishRow(Dish)->Stat);
  }
};

TEST_F(MealBeforeBattleTest, TheTowerClockStartsOnlyAfterTheMeal) {
  Root::Instance()->LoadTowerAfterTime(90, 0);
  Eat(ShowsClock);
}

TEST_F(MealBeforeBattleTest, AClimbGoesOnWithoutAPlayerWhoIsAway) {
  Root::Instance()->LoadTowerAfterTime(90, 0);
  ASSERT_TRUE(ChoiceOpens());
  Hud().ActivatePowerSaveMode();
  ASSERT_TRUE(BootedGame::RunUntil(ShowsClock));
  Root::Instance()->LoadTowerAfterTime(91, 0);
  ASSERT_TRUE(BootedGame::RunUntil([] { return !ShowsClock(); }));
  EXPECT_TRUE(BootedGame::RunUntil(ShowsClock));
  EXPECT_EQ(User().Dishes[Dish], 2);
}

TEST_F(MealBeforeBattleTest, TheArenaClockStartsOnlyAfterTheMeal) {
  Hud().PVPButton->Press();
  ASSERT_TRUE(BootedGame::RunUntil([] { return IsOpen(Windows().PVPUI); }));
  Windows().PVPUI->BattleButton->Press();
  const auto& rows = Windows().PVPUI->BattleListPopup->EnemyItems;
  ASSERT_TRUE(BootedGame::RunUntil([&] { return !rows.empty() && rows[0]->BattleBtn->Interactable; }));
  rows[0]->BattleBtn->Press();
  Eat(ShowsClock);
}

// During a long meal the dragon button can already be pressed, so the boss's companions may fall before the start.
TEST_F(MealBeforeBattleTest, CompanionsThatFallBeforeTheStartLeaveTheWorldBossOpenToAttack) {
  Root::Instance()->LoadWorldBoss();
  ASSERT_TRUE(ChoiceOpens());
  WorldBoss& fight = *WorldBoss::Instance();
  for (const Ref<Player>& enemy : std::vector(fight.EnemyList))
    if (!enemy->IsBoss) enemy->AddDamage(1e9, 0, {}, false, false);
  ASSERT_EQ(fight.EnemyList.size(), 1u);
  Eat([&] { return fight.GameStart(); });
  EXPECT_TRUE(BootedGame::RunUntil([&] { return fight.Overlay().MyScore > 0; }, 10));
}

}  // namespace

}  // namespace kestrune
