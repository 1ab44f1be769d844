#include "engine/navigation/NavGate.h"
#include "engine/physics/Colliders.h"
#include "engine/ui/Button.h"
#include "game/app/CamController.h"
#include "game/battle/stage/CustomEnemySpawner.h"
#include "game/battle/stage/Scenery.h"
#include "game/battle/stage/SectionGate.h"
#include "game/battle/stage/ShilouetteObject.h"
#include "game/battle/stage/SummonPortal.h"
#include "game/battle/stage/TimeBaseObstacle.h"
#include "game/battle/stage/TransformationTotem.h"
#include "game/battle/stage/drops/SectionCoin.h"
#include "game/skills/kit/Tossing.h"
#include "tests/game/battle/stage/StageTest.h"

namespace kestrune {

namespace {

class SectionTest : public StageTest {
 protected:
  static bool IsClosed(const StageSection& section) { return section.SectionGate.back()->Get<NavGate>()->IsEnabled(); }
  static int Count(const StageSection& section, int character) {
    return int(
        std::ranges::count(section.EnemyList, character, [](const Ref<Player>& unit) { return unit->CData->ID; }));
  }
};

TEST_F(SectionTest, WavesFollowEachOtherAndTheLastKillClearsOnce) {
  user.PlayerLevel = 80;
  Start(0, 1);
  StageSection& section = Enter(1);
  EXPECT_TRUE(IsClosed(section));
  EXPECT_TRUE(Section(2).EnemyList[0]->IsAIActive() && !Section(3).EnemyList[0]->IsEnabled());
  EXPECT_EQ(std::pair(user.CurrentSection, user.MaxStage), std::pair(1, 1));
  Kill(section.EnemyList);
  EXPECT_EQ(section.spawnWave, 2);
  EXPECT_TRUE(IsClosed(section));

  const int boxes = user.ItemBox;
  Kill(section.EnemyList);
  EXPECT_FALSE(IsClosed(section));
  stage->SpawnOneEnemy(stage->EnemyPrefab, 1, hero->object->WorldPosition())->KillSelf();
  EXPECT_EQ(root->StageClearCount, 1);
  EXPECT_EQ(user.Exp, 150 * 2 + 170);
  Wait(3);
  EXPECT_EQ(user.ItemBox, boxes + 1);
}

TEST_F(SectionTest, ATreeTurnsSeeThroughWhileTheHeroIsBehindIt) {
  Start(0, 1);
  Ref<BoxCollider> behind;
  stage->SelectedMap->object->ForEachInChildren<ShilouetteObject>([&](ShilouetteObject& tree) {
    if (!behind) behind = tree.Get<BoxCollider>();
  });
  const Ref<Scenery> tree = behind->Get<Scenery>();
  hero->WarpPos(behind->Bounds().Center());
  EXPECT_TRUE(WaitUntil([&] { return tree->Opacity == 0.2f; }, 1));
  hero->WarpPos(Section(1).PlayerSpawnPoint->WorldPosition());
  EXPECT_TRUE(WaitUntil([&] { return tree->Opacity == 1; }, 1));
}

TEST_F(SectionTest, ExperienceIsCappedAndHalvedForASectionClearedBefore) {
  user.PlayerLevel = 80;
  for (const auto [best, paid] : {std::pair(123, 15000), {125, 7500}}) {
    SaveManager::SetValue(user.MaxStage, best, UserData::DataType::UserInfo);
    Start(12, 3);
    const double before = user.Exp;
    Enter(3).EndWave();
    EXPECT_EQ(user.Exp - before, paid);
  }
}

TEST_F(SectionTest, ASectionWhoseFirstWaveFellEarlyGoesOnWhenItIsEntered) {
  Start(0, 1);
  Kill(Section(1).EnemyList);
  EXPECT_EQ(Section(1).spawnWave, 1);
  EXPECT_FALSE(Enter(1).HasNoEnemy());
}

TEST_F(SectionTest, WhoeverIsBeyondAClosedGateComesBack) {
  Start(1, 2);
  StageSection& section = Enter(2);
  const float left = section.BorderLeft->WorldPosition().x, right = section.BorderRight->WorldPosition().x;
  const std::vector<Ref<Player>> enemies = section.EnemyList;
  enemies.at(0)->IsBoss = true;
  enemies.at(1)->PlType = PlayerType::AttackObject;
  const Ref<Player> astray[] = {enemies[0], enemies[1], enemies.at(2), hero};
  for (const Ref<Player>& unit : astray) {
    const float x = unit == enemies[0] ? left - 7 : right + 7;
    unit->WarpPos({x, unit->object->WorldPosition().y});
    ASSERT_NEAR(unit->object->WorldPosition().x, x, 3);
  }
  enemies.at(3)->WarpPos({right - 2, 0});
  const auto isInside = [&](const Ref<Player>& unit) {
    const float x = unit->object->WorldPosition().x;
    return x > left && x < right;
  };
  EXPECT_TRUE(WaitUntil([&] { return std::ranges::all_of(astray, isInside); }, 8));
  EXPECT_NEAR(enemies[3]->object->WorldPosition().x, right - 2, 0.5) << "one that is inside stays where it is";
}

TEST_F(SectionTest, WhoeverIsThrownAtAClosedGateIsNeverSeenBehindIt) {
  Start(1, 2);
  StageSection& section = Enter(2);
  const float gate = section.SectionGate.back()->object->WorldPosition().x;
  // A totem is looked at first, while the game stands still.
  ASSERT_TRUE(WaitUntil([] { return Time::Scale() > 0; }));
  const Ref<Player> enemy = section.EnemyList.at(0);
  enemy->WarpPos({gate - 2, 0});
  float farthest = gate - 2;
  const auto watch = [&](float seconds) {
    for (; seconds > 0; seconds -= Frame) {
      Wait(Frame);
      farthest = std::max(farthest, enemy->object->WorldPosition().x);
    }
  };
  Shove(*enemy, {5, 0}, 0.2f);
  watch(0.3f);
  EXPECT_GT(farthest, gate - 1.5f);
  for (int i = 0; i < 5; ++i) {
    Launch(*enemy, 3);
    watch(2);
  }
  EXPECT_LT(farthest, gate);
}

TEST_F(SectionTest, WavesGoOnWhileOnlyBossesAreLeft) {
  StageSection& section = StartBossFight(0, 4);
  section.Spawners.push_back(Section(5).Spawners[0]);
  std::vector<Ref<Player>> minions = section.EnemyList;
  std::erase(minions, section.Boss[0]);
  const Ref<Player> last = minions.back();
  minions.pop_back();
  Kill(minions);
  EXPECT_EQ(section.spawnWave, 1);
  last->KillSelf();
  EXPECT_EQ(section.spawnWave, 2);
}

TEST_F(SectionTest, ATotemIsShownInFrozenTimeAndThenOneThiefComes) {
  Start(0, 2);
  root->StageClearCount = 2;
  root->SetTimeScale(1.5f);
  StageSection& section = Enter(2);
  Wait(1.9f);
  EXPECT_EQ(Time::Scale(), 0);
  EXPECT_FALSE(root->CamController->IsOriginPriority());
  Wait(1);
  EXPECT_EQ(Time::Scale(), 1.5f);
  EXPECT_TRUE(root->CamController->IsOriginPriority());
  section.SpawnThief();
  EXPECT_EQ(Count(section, 1020), 1);
}

TEST_F(SectionTest, AHeroWhoIsFasterThanHisEnemiesEntersWhenTheyAreThere) {
  Begin(0, 2);
  Wait(Frame);
  EXPECT_FALSE(Enter(2, 3).HasNoEnemy());
  EXPECT_TRUE(WaitUntil([] { return Time::Scale() == 0; }, 1)) << "the totem is shown";
}

TEST_F(SectionTest, ATotemLightsTheDragonButtonFromNearAndRestsTenSeconds) {
  Start(0, 2);
  TransformationTotem& totem = *Enter(2).TransformationTotem;
  const auto standAt = [&](float distance) {
    totem.object->SetWorldPosition(hero->object->WorldPosition() + Vec3(distance, 0));
    Wait(1.2f);
  };
  Wait(3);
  standAt(2.51f);
  EXPECT_FALSE(totem.IsUsed || totem.IsVisible());
  standAt(2.49f);
  EXPECT_TRUE(totem.IsUsed && root->HUD->DragonSkillButton->object->IsShown());
  EXPECT_EQ(stage->TransformationCoin, 27);
  Wait(9.5f);
  EXPECT_TRUE(totem.IsUsed);
  // The dragon button is still lit, so the totem is not used again at once.
  Wait(2);
  EXPECT_TRUE(!totem.IsUsed && totem.IsVisible());
}

TEST_F(SectionTest, APortalSummonsItsShareOnceItsSectionIsEntered) {
  Start(0, 1);
  const Ref<Player> unit =
      Section(1).SpawnOneEnemy(Template::Find("Unit/Portal"), 20003, Section(1).CenterPos->WorldPosition());
  SummonPortal& portal = *unit->Get<SummonPortal>();
  const int wave = Section(1).GetAliveEnemyCount() - 11;
  portal.SetMaxSummonCount(2);
  hero->Invincible = true;
  Wait(6);
  EXPECT_EQ(portal.CoolDownTime, 5);
  stage->SelectedMap->Index = 99;
  Enter(1);
  for (const int left : {1, 0, 0}) {
    Wait(5.1f);
    EXPECT_EQ(portal.GetRemainedEnemyCount(), left);
    EXPECT_EQ(Section(1).GetAliveEnemyCount(), wave + 3);
  }
}

TEST_F(SectionTest, RubbleGoesSomeSecondsAfterTheEntry) {
  Start(0, 7);
  const Ref<TimeBaseObstacle> rubble = Enter(7).TimeBaseObstacles.at(0);
  Wait(rubble->Time);
  EXPECT_TRUE(rubble);
  EXPECT_TRUE(WaitUntil([&] { return !rubble; }, 2));
}

TEST_F(SectionTest, ATimedRespawnComesOnlyWhileItsSectionIsCurrent) {
  Start(0, 0);
  hero->Invincible = true;
  for (const int index : {0, 1}) {
    const Ref<Player> unit =
        Section(index).SpawnOneEnemy(stage->EnemyPrefab, 21 + index, Section(index).CenterPos->WorldPosition());
    unit->SpawnAfterTime = true;
    unit->KillSelf();
  }
  Wait(25);
  EXPECT_EQ(Count(Section(0), 21), 0);
  Wait(22);
  EXPECT_EQ(std::pair(Count(Section(0), 21), Count(Section(0), 22)), std::pair(1, 0));
}

TEST_F(SectionTest, AnEarthquakeTakesEightPercentUnlessItsMakerFallsInTheWarning) {
  Start(0, 1);
  hero->DEF = hero->Avoidance = 0;
  hero->HP = hero->EntireHP = 10000;
  for (const bool falls : {true, false}) {
    const Ref<Player> maker =
        stage->SpawnOneEnemy(stage->EnemyPrefab, 1, hero->object->WorldPosition() + Vec3(1.5f, 0));
    maker->StopAI();
    maker->CRI = 0;
    stage->CurrentSection()->DoEarthQuake(maker);
    Wait(1);
    if (falls) maker->Retire(), maker->HP = 0;
    Wait(7);
    EXPECT_EQ(hero->HP, falls ? 10000 : 10000 - 2 * 800);
  }
}

TEST_F(SectionTest, EndlessSpawningHoldsAtTwentyFiveAndEndsWithTheTimer) {
  Start(0, 1);
  StageSection& section = Enter(1);
  hero->Invincible = section.InfiniteSpawn = true;
  section.Spawners[0]->InfinitSpawnData.assign(3, section.Spawners[0]->SpawnData[0]);
  overlay.StartStageTimer(10, {});
  section.SpawnInfinite();
  Wait(8);
  EXPECT_GE(section.EnemyList.size(), 25u);
  EXPECT_LE(section.EnemyList.size(), 27u);
  overlay.StopStageTimer();
  Kill(section.EnemyList);
  Wait(1);
  EXPECT_TRUE(section.EnemyList.empty());
}

TEST_F(SectionTest, AGuildDungeonStepWakesTheNextWhenAllOfItsOwnHaveFallen) {
  Start(0, 1);
  StageSection& section = Enter(1);
  stage->IsGuildDungeon = true;
  section.TotalGuildDungeonStep = 1;
  section.GuildDungeonBarricades.emplace_back().CamFocusPoint = section.CenterPos;
  section.Spawners[1]->SpawnData.back().GuildDungeonStep = 1;
  section.SpawnEnemy();
  const Ref<Player> waiting = stage->GuildDungeonEnemyDic.at(1).at(0);
  const Ref<Player> member = stage->Enlist(stage->PlayerPrefab->Make<Player>(stage->MyTeam.Get()), 0, 1);
  EXPECT_TRUE(waiting->Invincible && !waiting->IsAIActive());

  hero->Invincible = member->Invincible = true;
  Kill(stage->GuildDungeonEnemyDic.at(0));
  EXPECT_EQ(std::pair(stage->GuildDungeonStep, Time::Scale()), std::pair(1, 0.0f));
  EXPECT_TRUE(!waiting->Invincible && waiting->IsAIActive());
  Wait(5.3f);
  EXPECT_EQ(Time::Scale(), 1);
  EXPECT_TRUE(hero->object->IsShown() && !member->object->IsShown());
}

}  // namespace

}  // namespace kestrune
