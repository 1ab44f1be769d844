#include <gmock/gmock.h>

#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/base/Setting.h"
#include "engine/base/Tasks.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/CamController.h"
#include "game/app/Root.h"
#include "game/app/loaders/HeroSkillLoader.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/units/VirtualJoyStick.h"
#include "game/data/GameData.h"
#include "game/data/records/CharacterData.h"
#include "game/data/records/HeroSkillData.h"
#include "game/modes/WorldBossRankItem.h"
#include "game/modes/worldboss/WorldBoss.h"
#include "game/modes/worldboss/WorldBossPlayer.h"
#include "game/modes/worldboss/overlay/BattleUI.h"
#include "game/modes/worldboss/overlay/WorldBossSkillSocket.h"
#include "game/net/requests/Ranking.h"
#include "game/skills/hero/HeroSkillExecutor.h"
#include "game/skills/hero/Skill.h"
#include "game/skills/kit/Geometry.h"
#include "game/state/SaveManager.h"
#include "harness/BootedGame.h"
#include "harness/Onlooker.h"
#include "tests/game/GameTest.h"

namespace kestrune {
namespace {

using testing::ElementsAre;

constexpr float Frame = 1 / 60.0f;
constexpr Setting<int> Speed{"WorldBossTimeScale"};

class WorldBossFight : public GameTest {
 protected:
  WorldBossFight() { Random::Seed(1); }
  ~WorldBossFight() override {
    Speed.Delete();
    EXPECT_EQ(Log::ErrorCount(), errors);
  }

  static bool WaitUntil(const std::function<bool()>& condition, float seconds = 15) {
    for (; seconds > 0 && !condition(); seconds -= Frame) {
      Tasks::WaitForWorkers();
      Wait(Frame);
    }
    return condition();
  }
  void Load(std::vector<int> dragons) {
    SaveManager::SetValue(root->UserData->WorldBossDragonList, dragons, UserData::DataType::Property);
    root->LoadWorldBoss();
    ASSERT_TRUE(WaitUntil([] { return WorldBoss::Instance() && WorldBoss::Instance()->Boss; }));
    fight = WorldBoss::Instance();
    overlay = &fight->Overlay();
    hero = StageManager::Instance()->Hero;
    boss = fight->Boss;
    hero->HP = hero->EntireHP = 1e6;
  }
  void Begin(std::vector<int> dragons = {-1, -1, -1, -1}) {
    Load(std::move(dragons));
    ASSERT_TRUE(WaitUntil([this] { return fight->GameStart() && !root->IsLoadingStage; }));
  }
  // The boss stands alone and never attacks, nobody moves, and the clock stands.
  void BeginStill(std::vector<int> dragons = {-1, -1, -1, -1}) {
    Begin(std::move(dragons));
    overlay->Stop();
    fight->StopAllAI();
    KillCompanions();
    boss->AttackDelay = 1000;
    boss->DEF = hero->DEF = 0;
    Wait(2);
    hero->StopNavMesh();
    hero->HP = hero->EntireHP;
  }
  void KillCompanions() {
    while (fight->EnemyList.size() > 1) Strike(fight->EnemyList.back(), 1e9, {});
  }
  static void Strike(Ref<Player> victim, double damage, Ref<Player> by, float critical = 0) {
    victim->AddDamage(damage, critical, by, false, false);
  }
  double LostPercent() const { return 100 * (1 - hero->HP / hero->EntireHP); }
  std::vector<double> Dealt() const {
    std::vector<double> dealt;
    for (const auto& entry : fight->DamageDic) dealt.push_back(entry.damage);
    return dealt;
  }

  const int errors = Log::ErrorCount();
  Ref<WorldBoss> fight;
  Ref<BattleUI> overlay;
  Ref<Player> hero;
  Ref<WorldBossPlayer> boss;
};

TEST_F(WorldBossFight, TheTeamFightsByItselfAndTheBossIsSafeUntilItStandsAlone) {
  Begin({0, -1, 1, -1});
  ASSERT_EQ(fight->EnemyList.size(), 3u);
  ASSERT_TRUE(WaitUntil([&] { return std::ranges::count(Dealt(), 0) == 0; }));
  EXPECT_EQ(Dealt().size(), 3u);
  EXPECT_TRUE(WaitUntil([&] { return hero->HP < hero->EntireHP; }));
  Strike(fight->EnemyList.back(), 1e9, {});
  Strike(boss, 1000, hero);
  EXPECT_EQ(boss->HP, boss->EntireHP);

  KillCompanions();
  Wait(3);
  const std::vector<double> before = Dealt();
  Wait(5);
  for (std::size_t i = 0; i < before.size(); ++i) EXPECT_GT(Dealt()[i], before[i]) << i;
  EXPECT_LT(boss->HP, boss->EntireHP);
}

TEST_F(WorldBossFight, HitsAreScoredWholeAndTheBossRisesAgainBelowZero) {
  BeginStill({0, -1, -1, -1});
  boss->DEF = 100;
  boss->HP = 1000;
  Strike(boss, 300, hero);
  Strike(boss, 100, fight->MyTeamList[1], 100);
  Strike(boss, 0, hero);
  Strike(boss, 100, {});
  EXPECT_THAT(Dealt(), ElementsAre(225, 107));
  EXPECT_EQ(boss->HP, 1000 - 225 - 107 - 50);

  boss->DEF = 0;
  Strike(boss, 3e9, hero);
  Wait(Frame);
  EXPECT_EQ(overlay->BestScore->Text(), "3,000,000,332");
  EXPECT_EQ(overlay->BossLevel->Text(), "2");
  EXPECT_EQ(boss->HP, boss->CData->HP + boss->CData->HPMOD);
  EXPECT_FALSE(fight->IsOver());

  overlay->UpdateBossHP(5e9, 2.5e9);
  Wait(Frame);
  EXPECT_EQ(overlay->BossHP->Text(), "2500000000/5000000000");
  EXPECT_EQ(overlay->BossHPFill->Fill, 0.5f);
}

TEST_F(WorldBossFight, TheStoolFlashesUntilTheBossIsBelowSeventyPercent) {
  BeginStill();
  Strike(boss, 1, hero);
  EXPECT_GT(boss->BossStool->Overlay.a, 0);
  EXPECT_EQ(boss->NormalAnim->Overlay.a, 0);
  boss->HP = boss->EntireHP / 2;
  Wait(1);
  Strike(boss, 1, hero);
  EXPECT_EQ(boss->BossStool->Overlay.a, 0);
  EXPECT_GT(boss->NormalAnim->Overlay.a, 0);
}

TEST_F(WorldBossFight, PatternsAreChosenByCompanionsAndStool) {
  Begin();
  const auto table = [&] {
    std::string patterns;
    for (int roll = 0; roll < 10; ++roll) patterns += "FLS"[int(fight->ChoosePattern(roll))];
    return patterns;
  };
  EXPECT_EQ(table(), "FFFFFFFFFF");
  KillCompanions();
  EXPECT_EQ(table(), "FFFLLLLLLL");
  boss->hasStool = false;
  EXPECT_EQ(table(), "LLFFFFSSSS");
}

TEST_F(WorldBossFight, PatternsHitWhoStaysInTheirBoxAndSpareWhoLeaves) {
  BeginStill();
  const struct {
    Routine (WorldBoss::*pattern)();
    double percent;
    Vec3 push, refuge;
  } cases[] = {{&WorldBoss::BossFireRoutine, 20, {-1, 0}, {-4, -7}},
               {&WorldBoss::BossLaserRoutine, 24, {0, -1}, {-12, 0}},
               {&WorldBoss::BossShockWaveRoutine, 20, {-1, 0}, {-4, -4}}};
  for (const auto& [pattern, percent, push, refuge] : cases)
    for (const bool dodges : {false, true}) {
      SCOPED_TRACE(testing::Message() << percent << (dodges ? " dodged" : ""));
      const Vec3 start(-4, 0.5f);
      hero->WarpPos(start);
      hero->HP = hero->EntireHP;
      const RoutineHandle run = fight->StartRoutine((*fight.*pattern)());
      Wait(0.5f);
      EXPECT_FALSE(boss->IsAIActive());
      EXPECT_EQ(LostPercent(), 0);
      if (dodges) hero->WarpPos(refuge);
      ASSERT_TRUE(WaitUntil([&] { return run.IsDone(); }));
      Wait(0.4f);
      EXPECT_NEAR(LostPercent(), dodges ? 0 : percent, 0.01);
      if (!dodges) EXPECT_GT(Distance(PositionOf(*hero), start) - Distance(PositionOf(*hero), start + push * 2), 1.9f);
      EXPECT_TRUE(boss->IsAIActive());
      EXPECT_LT(Distance(PositionOf(*boss), fight->originBossPos), 0.01f);
    }
  EXPECT_NE(boss->OriginAttackDelay, 2);
  boss->HP = 0.7 * boss->EntireHP;
  fight->StartRoutine(fight->BossShockWaveRoutine());
  Wait(1.2f);
  EXPECT_EQ(boss->OriginAttackDelay, 2);
}

TEST_F(WorldBossFight, TheClockTimesPatternsAndStoolAndItsSpeedEndsWithTheFight) {
  Speed.Set(3);
  Begin();
  EXPECT_EQ(Time::Scale(), 2);
  hero->StopAI();
  hero->Invincible = true;
  std::string shown;
  int ticks = 0, lastPattern = 0, stoolTick = 0;
  ASSERT_TRUE(WaitUntil(
      [&] {
        if (std::exchange(shown, overlay->Timer->Text()) == overlay->Timer->Text()) return fight->IsOver();
        if (++ticks == 1) EXPECT_EQ(shown, "00 : 01 : 59");
        if (overlay->PatternTime == 0) EXPECT_NEAR(ticks - std::exchange(lastPattern, ticks), 12, 1);
        if (!stoolTick && !boss->hasStool) stoolTick = ticks;
        return fight->IsOver();
      },
      63));
  EXPECT_EQ(ticks, 120);
  EXPECT_GT(lastPattern, 106);
  EXPECT_EQ(stoolTick, 75);
  EXPECT_FALSE(boss->BossStool->object->IsShown());
  EXPECT_TRUE(overlay->Result->IsShown());
  ASSERT_TRUE(WaitUntil([] { return !WorldBoss::Instance(); }));
  EXPECT_EQ(Time::Scale(), 1);
}

TEST_F(WorldBossFight, TheBreakingStoolStunsTheHeroAndOnlyPushesDragons) {
  BeginStill({0, -1, -1, -1});
  const Ref<Player> dragon = fight->MyTeamList[1];
  const float before = Distance(PositionOf(*dragon), PositionOf(*boss));
  fight->DestroyBossStool();
  Wait(0.6f);
  EXPECT_TRUE(hero->IsStun());
  EXPECT_FALSE(dragon->IsStun());
  EXPECT_GT(Distance(PositionOf(*dragon), PositionOf(*boss)), before + 3);
}

TEST_F(WorldBossFight, ABossAtExactlyZeroDiesAndNothingGoesOnAfterIt) {
  BeginStill();
  overlay->AccelBtn->Press();
  EXPECT_EQ(Time::Scale(), 1.5f);
  EXPECT_EQ(Speed.Get(), 2);
  fight->StartRoutine(fight->BossFireRoutine());
  boss->HP = 100;
  Strike(boss, 100, hero);
  EXPECT_TRUE(overlay->Result->IsShown());
  EXPECT_EQ(Time::Scale(), 0.25f);
  EXPECT_FALSE(root->CamController->IsOriginPriority());
  Wait(4);
  EXPECT_EQ(LostPercent(), 0);
  EXPECT_FALSE(boss->IsAIActive());
  EXPECT_TRUE(WaitUntil([] { return Onlooker::Reads("Total damage 100"); }));
  ASSERT_TRUE(WaitUntil([] { return !WorldBoss::Instance(); }));
  EXPECT_EQ(Time::Scale(), 1);
  EXPECT_TRUE(root->CamController->IsOriginPriority());
}

TEST_F(WorldBossFight, AHeroKilledByAPatternTakesItsDragonsAlongAndIsPaidWithoutAResult) {
  BeginStill({0, 1, -1, -1});
  const auto pies = root->UserData->DragonPie;
  hero->HP = 1;
  fight->StartRoutine(fight->BossFireRoutine());
  ASSERT_TRUE(WaitUntil([&] { return fight->MyTeamList.empty(); }));
  ASSERT_TRUE(WaitUntil([&] { return fight->IsOver(); }));
  EXPECT_FALSE(overlay->Result->IsShown());
  ASSERT_TRUE(WaitUntil([] { return BootedGame::IsIn("Stage"); }));
  Wait(1);
  EXPECT_EQ(root->UserData->DragonPie, pies + 100);
}

TEST_F(WorldBossFight, TheStickSteersHeroAndDragonsAndTheyFightOnAfterwards) {
  Begin({0, -1, -1, -1});
  KillCompanions();
  boss->AttackDelay = 1000;
  ASSERT_TRUE(WaitUntil([&] { return hero->HeroAttackStack > 0 && hero->ActionState == ActionState::Idle; }));
  const Vec3 start = PositionOf(*hero);
  fight->JoyStick->Drag(Vec2(fight->JoyStick->object->WorldPosition()) + Vec2(-1, 0));
  Wait(1.5f);
  EXPECT_NEAR(PositionOf(*hero).x, start.x - 1.5f * hero->MoveSpeed, 0.3f);
  EXPECT_FALSE(hero->Target || hero->LooksRight());
  EXPECT_LT(Distance(PositionOf(*fight->MyTeamList[1]), PositionOf(*hero)), 4);
  fight->JoyStick->Release();
  const double dealt = Dealt()[0];
  EXPECT_TRUE(WaitUntil([&] { return Dealt()[0] > dealt; }));
}

TEST_F(WorldBossFight, TheHealerDragonHealsTheHeroWhileItFights) {
  Begin({5, -1, -1, -1});
  KillCompanions();
  boss->AttackDelay = 1000;
  Wait(2);
  hero->HP = 1000;
  EXPECT_TRUE(WaitUntil([&] { return hero->HP > 1000; }, 8));
}

TEST_F(WorldBossFight, SkillButtonsWaitForTheStartAndClonesScoreForTheHero) {
  constexpr int ClonePartner = 22;
  SaveManager::SetListIdx(root->UserData->WorldBossSkillList, 0, ClonePartner, UserData::DataType::Property);
  Load({-1, -1, -1, -1});
  const HeroSkillExecutor& executor = *hero->Get<HeroSkillExecutor>();
  overlay->SkillSockets[0]->SkillBtn->Press();
  EXPECT_EQ(executor.SkillCoolDownList[0], 0);
  ASSERT_TRUE(WaitUntil([&] { return fight->GameStart(); }));
  hero->AttackDelay = 1000;
  overlay->SkillSockets[0]->SkillBtn->Press();
  EXPECT_TRUE(WaitUntil([&] { return Dealt()[0] > 0; }, 6));
  EXPECT_EQ(overlay->MyScore, Dealt()[0]);
  EXPECT_TRUE(overlay->SkillSockets[0]->CoolDownImg->object->IsShown());
  Wait(7);
  EXPECT_FALSE(overlay->DragonSkillButton->object->IsShown());
}

TEST_F(WorldBossFight, EveryCardCanBeCastWithoutAMap) {
  Begin();
  hero->Invincible = true;
  for (const HeroSkillData& card : root->GameData->TableDataDic<HeroSkillData>()) {
    root->HeroSkillLoader->GetSkill(card.ID)->Execute(*hero);
    Wait(0.3f);
  }
  Wait(9);
  EXPECT_GT(Dealt()[0], 0);
  EXPECT_TRUE(WaitUntil([&] { return hero->ActionState == ActionState::Attack && hero->IsAIActive(); }, 8));
}

TEST_F(WorldBossFight, TheButtonOffersTheDragonsInTurnAndEachCastsAndFightsOn) {
  for (const std::vector<int>& deck : {std::vector{-1, 5, -1, 2}, {0, 1, 3, 4}, {6, 7, -1, -1}}) {
    Begin(deck);
    KillCompanions();
    hero->Invincible = true;
    const std::size_t count = fight->MyTeamList.size() - 1;
    Button& button = *overlay->DragonSkillButton;
    for (std::size_t turn = 0; turn < std::max<std::size_t>(count, 3); ++turn) {
      SCOPED_TRACE(testing::Message() << deck[1] << " " << turn);
      ASSERT_TRUE(WaitUntil([&] { return button.Interactable; }, 8));
      EXPECT_EQ(overlay->DisabledDragonButton[turn % count]->Color.a, 0);
      const Ref<Player> dragon = fight->MyTeamList[1 + turn % count];
      button.Press();
      EXPECT_GT(dragon->TransformSkillCoolTimes[0], 0);
      Wait(5.9f);
      EXPECT_FALSE(button.object->IsShown());
      EXPECT_NE(dragon->ActionState, ActionState::Skill);
    }
    fight->Leave();
    ASSERT_TRUE(WaitUntil([] { return BootedGame::IsIn("Stage"); }));
  }
}

TEST_F(WorldBossFight, ThePlayerClimbsThroughTheLiveTopFive) {
  BeginStill();
  const WorldBossRankData& own = *root->Ranking->WorldBossRankInfo.MyRankData();
  EXPECT_EQ(overlay->rankData.size(), 1u);
  overlay->rankData.clear();
  for (const int score : {900, 800, 700, 600, 500}) {
    const auto rival = overlay->rankData.emplace_back(Held<WorldBossRankData>::Make());
    rival->Nickname = "Rival" + std::to_string(score);
    rival->Score = score;
  }
  const auto scoresAfter = [&](double damage) {
    overlay->UpdateMyScore(damage);
    Wait(Frame);
    std::string scores;
    for (const Ref<WorldBossRankItem>& row : overlay->RankItems) scores += row->Score->Text() + " ";
    return scores;
  };
  EXPECT_EQ(scoresAfter(500.9), "900 800 700 600 500 ");
  EXPECT_EQ(scoresAfter(150), "900 800 700 650 600 ");
  EXPECT_EQ(own.Rank, 4);
  EXPECT_EQ(scoresAfter(350), "1,000 900 800 700 600 ");
  EXPECT_EQ(own.Score, 1000);
}

}  // namespace
}  // namespace kestrune
