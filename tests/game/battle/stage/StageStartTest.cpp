#include <gmock/gmock.h>

#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rect.h"
#include "game/battle/stage/SectionTrigger.h"
#include "game/battle/units/DissolveController.h"
#include "game/battle/units/VirtualJoyStick.h"
#include "game/data/CharacterId.h"
#include "game/data/GameData.h"
#include "game/data/records/CharacterData.h"
#include "game/data/records/CoworkerData.h"
#include "game/data/records/StageData.h"
#include "tests/game/battle/stage/StageTest.h"

namespace kestrune {

namespace {

using StageStartTest = StageTest;
using testing::ElementsAre;

TEST_F(StageStartTest, ResumesBeforeTheSavedSection) {
  for (const int saved : {0, 3, 7}) {
    SCOPED_TRACE(saved);
    Start(1, saved);
    EXPECT_EQ(stage->CurrentSectionIndex, saved - 1);
    EXPECT_EQ(stage->CurrentSection()->Index(), std::max(saved - 1, 0));
    EXPECT_EQ(stage->IsStartFromFirst, saved == 0);
    EXPECT_FALSE(stage->SelectedMap->TutorialSection->SectionTrigger);
    EXPECT_LT(Distance(hero->object->WorldPosition(), Section(saved).PlayerSpawnPoint->WorldPosition()), 1);
    for (int i = 0; i < 10; ++i) {
      EXPECT_EQ(bool(Section(i).SectionTrigger), i >= saved) << i;
      EXPECT_EQ(Section(i).EnemyList.empty(), i < saved) << i;
    }
    EXPECT_TRUE(saved == 0 || Section(saved - 1).SectionCoinList.empty());
    ASSERT_EQ(stage->Boss.size(), 2u);
    EXPECT_EQ(bool(stage->Boss[0]), saved < 5);
    EXPECT_EQ(stage->Boss[1]->SkeletonAnim()->Current(), "off");
    EXPECT_EQ(stage->Boss[1]->CharacterLevel, root->GameData->GetTableDataByID<StageData>(1)->SectionLevel[9]);
    EXPECT_FALSE(root->JoyStick->Locked);
  }
}

TEST_F(StageStartTest, ARotationChoosesTheMapAndAChallengeShowsItsNumber) {
  user.IsRotatingStage = user.IsChallenging = true;
  user.RotateStage = 3;
  user.ChallengingStage = 9;
  Start(7, 0);
  EXPECT_EQ(stage->SelectedMap->Index, 3);
  EXPECT_TRUE(overlay.ChallengeStageBtn->IsShown());
  EXPECT_EQ(overlay.ChallengeStageNum->Text(), "80");

  user.RotateStage = -7;
  Start(7, 0);
  EXPECT_EQ(stage->SelectedMap->Index, 0);
}

TEST_F(StageStartTest, ARotationsBossesAreAsStrongAsOneOfTheLastMap) {
  const auto& last = *root->GameData->GetTableDataByID<CharacterData>(CharacterId::GunnerCaptain);
  const auto& levels = root->GameData->GetTableDataByID<StageData>(49)->SectionLevel;
  user.IsRotatingStage = true;
  for (user.RotateStage = 0; user.RotateStage <= root->GetMaxMapIdx(); ++user.RotateStage) {
    Start(49, 0);
    for (int section = 0; section < 10; ++section)
      for (const Ref<Player>& enemy : Section(section).EnemyList) {
        SCOPED_TRACE(enemy->CData->ID);
        const double level = levels[section],
                     strength = std::max(enemy->EntireHP / last.HPMOD, enemy->MaxAtkPower / last.ATKMOD) / level;
        if (enemy->IsBoss && user.RotateStage < root->GetMaxMapIdx())
          EXPECT_NEAR(strength, 1, 0.001);
        else
          EXPECT_EQ(enemy->CharacterLevel, level);
      }
  }
}

TEST_F(StageStartTest, ASavedSectionBeyondTheMapStartsAtTheLast) {
  Start(0, 44);
  EXPECT_EQ(std::pair(user.CurrentSection, stage->CurrentSectionIndex), std::pair(9, 8));
}

TEST_F(StageStartTest, AFirstPlayWalksFromTheLandingIntoTheFirstSection) {
  user.Tutorial = Tutorial::Start;
  Start(0, 0);
  const auto topBar = [&] { return Rect::Of(*root->HUD->TopUI).AnchoredPosition().y; };
  EXPECT_TRUE(stage->IsTutorialSection() && root->IsOnTutorial && root->JoyStick->Locked);
  EXPECT_EQ(topBar(), 200);
  EXPECT_FALSE(overlay.TransformationCoinText->object->IsShownInTree());
  EXPECT_FALSE(Section(2).TransformationTotem);

  root->HUD->AutoCombat = true;
  hero->StartAI();
  ASSERT_TRUE(WaitUntil([&] { return !root->IsOnTutorial; }));
  EXPECT_TRUE(stage->IsTutorialSection() && root->HUD->IsAutoSkill && !root->JoyStick->Locked);
  EXPECT_EQ(topBar(), -125);
  EXPECT_TRUE(overlay.TransformationCoinText->object->IsShownInTree());
  EXPECT_TRUE(WaitUntil([&] { return stage->CurrentSection()->Index() == 0; }));
}

TEST_F(StageStartTest, FollowersCloseRanksAndMakeRoomForALateDragon) {
  const auto slots = [&] {
    std::vector<int> ids;
    for (int slot = 0; const Ref<Player> unit = stage->GetFollower(slot, hero); ++slot) ids.push_back(unit->CoworkerID);
    return ids;
  };
  for (const int id : {5, 7}) root->AddCoworkerCard(id);
  user.CoworkerList = {5, -1, 7};
  user.Tutorial = Tutorial::Stat;
  Start(0, 0);
  EXPECT_THAT(slots(), ElementsAre(5, 7));
  const float coolDown = root->GameData->GetTableDataByID<CoworkerData>(7)->BuffCoolDown;
  EXPECT_NEAR(stage->GetFollower(1, hero)->FollowerBuffCoolDown, coolDown + 2 - 2.1f, 0.1f);

  SaveManager::SetValue(user.Tutorial, Tutorial::Transform, UserData::DataType::Quest);
  stage->SpawnDragon();
  EXPECT_THAT(slots(), ElementsAre(-1, 5, 7));

  stage->GetFollower(1, hero)->OnSuicideAttack();
  Wait(1.9f);
  EXPECT_FALSE(stage->GetFollower(1, hero));
  ASSERT_TRUE(WaitUntil([&] { return bool(stage->GetFollower(1, hero)); }, 0.2f));
  const Player& back = *stage->GetFollower(1, hero);
  EXPECT_TRUE(back.IsLocalFollower);
  EXPECT_LT(Distance(back.object->WorldPosition(), hero->object->WorldPosition() + Vec3(2, 1.5f)), 0.01f);
}

TEST_F(StageStartTest, TheAIStartsHalfASecondAfterTheDissolveButNotInTheArena) {
  Start(0, 0);
  for (const bool inArena : {false, true}) {
    stage->IsPVP = inArena;
    hero->DissolveController->Appear();
    Wait(0.75f);
    EXPECT_NEAR(hero->NormalAnim->Dissolve, 0.5f, 0.03f);
    Wait(1.15f);
    EXPECT_EQ(hero->NormalAnim->Dissolve, 0);
    EXPECT_FALSE(hero->IsAIActive());
    Wait(0.2f);
    EXPECT_EQ(hero->IsAIActive(), !inArena);
  }
}

}  // namespace

}  // namespace kestrune
