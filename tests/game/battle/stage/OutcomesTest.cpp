#include "engine/skeleton/Skeleton.h"
#include "game/app/places/PlaceChanger.h"
#include "game/data/GameData.h"
#include "game/data/records/PVPRewardData.h"
#include "game/modes/tower/TowerFloorResult.h"
#include "game/net/requests/Ranking.h"
#include "game/ui/RewardWindow.h"
#include "tests/game/battle/stage/StageTest.h"

namespace kestrune {

namespace {

class OutcomesTest : public StageTest {
 protected:
  // The loads that an outcome has asked for do not happen.
  void CancelLoads() { PlaceChanger::Of(*root).StopAllRoutines(); }
  // Starts a boss fight that belongs to the given mode.
  Ref<Player> StartAs(bool StageManager::* mode) {
    CancelLoads();
    const Ref<Player> boss = StartBossFight(3, 4).Boss[0];
    overlay.DeactivateResultUI();
    overlay.DieMessage->Hide();
    root->HUD->TowerFloorResult->object->Hide();
    *stage.*mode = true;
    stage->TowerFloor = 7;
    return boss;
  }
  Ref<Player> StartArena() {
    root->Ranking = Held<Ranking>::Make();
    root->PVPEnemyData = Held<PVPPlayerData>::Make();
    Start(0, 1);
    stage->IsPVP = true;
    const Ref<Player> opponent = stage->PVPHero = stage->PlayerPrefab->Make<Player>(stage->EnemyTeam.Get());
    opponent->IsEnemy = true;
    opponent->InitPlayerData(*hero->CData, 1);
    opponent->StopAI();
    return opponent;
  }
};

TEST_F(OutcomesTest, AFallenHeroGoesBackToTheStartOfItsHalfOfTheStage) {
  const struct {
    int section, back, challenge;
    bool rotating = false;
  } cases[] = {{3, 0, -1}, {4, 0, 4}, {7, 5, -1}, {9, 5, 9}, {4, 0, 9, true}};
  for (const auto& fall : cases) {
    SCOPED_TRACE(fall.section);
    SaveManager::SetValue(user.IsChallenging, false, UserData::DataType::UserInfo);
    user.IsRotatingStage = fall.rotating;
    Start(0, fall.section);
    hero->KillSelf();
    ASSERT_TRUE(WaitUntil([&] { return root->IsLoadingStage; }, 2));
    CancelLoads();
    EXPECT_EQ(user.CurrentSection, fall.back);
    EXPECT_EQ(user.IsChallenging ? user.ChallengingStage : -1, fall.challenge);
    EXPECT_TRUE(overlay.DieMessage->IsShown());
  }
}

TEST_F(OutcomesTest, AHeroWhoFallsFirstLosesThoughTheBossFollowsAndALevelIsGained) {
  const Ref<Player> boss = StartBossFight(0, 9).Boss[0];
  Kill({hero, boss});
  hero->UpdatePlayerData(2);
  ASSERT_TRUE(WaitUntil([&] { return root->IsLoadingStage; }, 2));
  EXPECT_EQ(std::pair(user.CurrentStage, user.CurrentSection), std::pair(0, 5));
}

TEST_F(OutcomesTest, EachModeEndsInItsOwnWayAndLeavesTheStageProgressAlone) {
  const Ref<Object> tower = root->HUD->TowerFloorResult->object, guild = overlay.GuildDungeonClear->object;
  const struct {
    bool StageManager::* mode;
    bool wins;
    Ref<Object> shown;
  } cases[] = {{&StageManager::IsDungeon, false, overlay.DieMessage},
               {&StageManager::IsDungeon, true, overlay.Clear->object},
               {&StageManager::IsTower, false, tower},
               {&StageManager::IsTower, true, tower},
               {&StageManager::IsGuildBoss, false, guild},
               {&StageManager::IsGuildDungeon, false, guild},
               {&StageManager::IsGuildDungeon, true, guild}};
  for (const auto& end : cases) {
    SCOPED_TRACE(&end - cases);
    const Ref<Player> boss = StartAs(end.mode);
    const int best = user.BestTowerFloor;
    ASSERT_FALSE(end.shown->IsShown());
    Kill(end.wins ? std::vector{boss, hero} : std::vector{hero});
    EXPECT_TRUE(WaitUntil([&] { return end.shown->IsShown(); }, 5));
    EXPECT_EQ(stage->Result, end.wins ? Outcome::Won : Outcome::Lost);
    EXPECT_EQ(user.BestTowerFloor, stage->IsTower && end.wins ? 7 : best);
    EXPECT_EQ(std::tuple(user.CurrentStage, user.CurrentSection, user.IsChallenging), std::tuple(3, 4, false));
  }
}

TEST_F(OutcomesTest, OfTwoArenaHeroesWhoFallTogetherTheFirstLosesAndOneRewardIsPaid) {
  const PVPRewardData& reward = *root->GameData->GetTableDataByID<PVPRewardData>(0);
  ASSERT_EQ(Item(reward.ItemList[0]), Item::PVPCoin);
  for (const bool wins : {false, true}) {
    const Ref<Player> opponent = StartArena();
    const int coins = user.PVPCoin;
    overlay.DeactivateResultUI();
    Kill(wins ? std::vector{opponent, hero} : std::vector{hero, opponent});
    Wait(1.5f);
    EXPECT_EQ(std::pair(overlay.Win->object->IsShown(), overlay.Lose->object->IsShown()), std::pair(wins, !wins));
    Wait(3);
    EXPECT_EQ(user.PVPCoin, coins + reward.ItemCnt[0]);
  }
}

}  // namespace

}  // namespace kestrune
