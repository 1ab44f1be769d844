#include <numeric>

#include "engine/ui/Button.h"
#include "game/arena/PVPBattleListPopup.h"
#include "game/arena/PVPUI.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/units/Player.h"
#include "game/data/records/DishData.h"
#include "game/hud/StageUI.h"
#include "game/modes/worldboss/WorldBoss.h"
#include "game/state/SaveManager.h"
#include "game/town/DishSelectPopup.h"
#include "game/town/restaurant/Dishes.h"
#include "game/ui/ContentUI.h"
#include "harness/StagePlay.h"
#include "harness/TowerPlay.h"
#include "tests/game/PlayedGameTest.h"

namespace kestrune {

namespace {

class TownMeal : public PlayedGameTest {
 protected:
  static constexpr int AttackDish = 24;

  TownMeal() {
    Run(game.Play("ready-month"));
    Windows().CloseAllContent();
    SaveManager::SetListIdx(User().Dishes, AttackDish, 2, UserData::DataType::Cook);
  }

  static bool TimerRuns() { return Hud().StageUI->StageTimerObj->IsShown(); }

  // The fight that is being loaded waits for the choice and for the meal, and is fought with the bonus.
  static void EatBefore(const std::function<bool()>& hasBegun, double mealSeconds = 1.8) {
    ASSERT_TRUE(BootedGame::RunUntil([] { return IsOpen(Windows().DishSelectPopup); }));
    DishSelectPopup& choice = *Windows().DishSelectPopup;
    const Player& hero = StagePlay::Hero();
    const double attack = hero.MaxAtkPower, health = hero.HP;
    Wait(6);
    ASSERT_TRUE(IsOpen(Windows().DishSelectPopup));
    EXPECT_FALSE(hasBegun());
    EXPECT_EQ(hero.HP, health);

    const auto& best = choice.RecommendList->Entries();
    choice.RecommendList->OnTap(int(std::ranges::find(best, AttackDish, &GridItem::id) - best.begin()));
    choice.StartBtn->Press();
    const double start = Time::Now();
    ASSERT_TRUE(BootedGame::RunUntil([] { return !StageManager::Instance()->onUseDish; }));
    EXPECT_NEAR(Time::Now() - start, mealSeconds, 0.15);
    EXPECT_NEAR(hero.MaxAtkPower / attack, 1 + DishRow(AttackDish)->Stat / 100, 1e-4);
    ASSERT_TRUE(BootedGame::RunUntil(hasBegun));
    EXPECT_GT(hero.MaxAtkPower, attack);
    EXPECT_TRUE(Hud().DishGroup->IsShownInTree());
    EXPECT_EQ(User().Dishes[AttackDish], 1);
  }
};

TEST_F(TownMeal, TheArenaFightWaitsForTheMealAndHasItsBonus) {
  Hud().PVPButton->Press();
  Wait(2);
  Windows().PVPUI->BattleButton->Press();
  Wait(0.5f);
  Windows().PVPUI->BattleListPopup->EnemyItems.at(0)->BattleBtn->Press();
  EatBefore(TimerRuns, 1.2);
}

TEST_F(TownMeal, TheTowerFightWaitsForTheMealWhoseBonusEndsWithTheFight) {
  Run(TowerPlay::OpenLobby());
  TowerPlay::PressStart();
  EatBefore([] { return StageManager::Instance()->TowerStart; });
  Root::Instance()->LoadStage(false, false);
  ASSERT_TRUE(BootedGame::RunUntil([] { return BootedGame::IsIn("Stage") && !StageManager::Instance()->IsTower; }));
  EXPECT_FALSE(StageManager::Instance()->usedDish);
  EXPECT_FALSE(Hud().DishGroup->IsShownInTree());
}

TEST_F(TownMeal, TheGuildBossFightWaitsForTheMealAndHasItsBonus) {
  Root::Instance()->LoadGuildBoss();
  EatBefore(TimerRuns);
}

TEST_F(TownMeal, TheGuildDungeonFightWaitsForTheMealAndHasItsBonus) {
  Root& root = *Root::Instance();
  root.GuildDungeonIdx = 2;
  root.GuildDungeonLevel = 50;
  root.LoadGuildDungeon();
  EatBefore(TimerRuns);
}

TEST_F(TownMeal, TheWorldBossFightWaitsForTheMealAndHasItsBonus) {
  Root::Instance()->LoadWorldBoss();
  EatBefore([] { return WorldBoss::Instance()->GameStart(); });
}

TEST_F(TownMeal, AStageBossLeavesFiveIngredientsFromLevelSixty) {
  constexpr int BossSection = 9;
  for (const auto [level, expected] : {std::pair{59, 0}, {60, 5}}) {
    SaveManager::SetValue(User().PlayerLevel, level, UserData::DataType::UserInfo);
    for (int id = 0; id < 5; ++id) SaveManager::SetListIdx(User().Ingredients, id, 0, UserData::DataType::Cook);
    Run(StagePlay::GoTo(1, BossSection));
    Run(StagePlay::EnterSection(BossSection));
    Run(StagePlay::BossFight());
    StagePlay::KillBosses();
    Run(StagePlay::NextLoad());
    EXPECT_EQ(std::accumulate(User().Ingredients.begin(), User().Ingredients.end(), 0), expected) << level;
  }
}

}  // namespace

}  // namespace kestrune
