#include "engine/skeleton/Skeleton.h"
#include "game/app/loaders/HeroSkillLoader.h"
#include "game/battle/stage/SectionGate.h"
#include "game/battle/stage/TransformationTotem.h"
#include "game/battle/stage/drops/SectionCoin.h"
#include "game/battle/units/AttackType.h"
#include "game/battle/units/DissolveController.h"
#include "game/battle/units/Transformation.h"
#include "game/battle/units/ai/HeroTargeting.h"
#include "game/data/GameData.h"
#include "game/data/records/CharacterData.h"
#include "game/data/records/CustomizeData.h"
#include "game/data/records/DragonSwordRuneData.h"
#include "game/data/records/JewelData.h"
#include "game/data/records/SwordTrainingData.h"
#include "game/skills/hero/PlayerBuff.h"
#include "game/skills/hero/Skill.h"
#include "tests/game/battle/stage/StageTest.h"

namespace kestrune {

namespace {

// Writes its letter down and is over at once.
struct NotedSkill : Skill {
  NotedSkill(std::string& turns, char letter) : turns(turns), letter(letter) {}
  void Execute(Player& hero) const override {
    turns += letter;
    hero.ActionState = ActionState::Idle;
  }
  std::string& turns;
  char letter;
};

class HeroTest : public StageTest {
 protected:
  HeroTest() { root->HUD->AutoCombat = true; }
  // Stands still and takes every blow.
  Ref<Player> AddDummy(int character, Vec3 offset) {
    const Ref<Player> dummy =
        stage->SpawnOneEnemy(stage->EnemyPrefab, character, hero->object->WorldPosition() + offset);
    dummy->StopAI();
    dummy->IgnoreKnockback = true;
    dummy->HP = dummy->EntireHP = 1e12;
    return dummy;
  }
  void StartInField() {
    Start(0, 1);
    for (const Ref<Player>& enemy : std::exchange(Enter(1).EnemyList, {})) enemy->Retire();
    hero->HeroNormalSkill = nullptr;
  }
};

TEST_F(HeroTest, SwingsTwiceBeforeEachSwordSkillAndCastsTheClassSkillWhenItIsReady) {
  std::string turns;
  NotedSkill sword(turns, 'S'), classSkill(turns, 'C');
  StartInField();
  AddDummy(1, {2, 0});
  Wait(0.6f);
  hero->DragonSwordSkill = &sword;
  hero->HeroNormalSkill = &classSkill;
  hero->StartAI();
  int stack = 0;
  WaitUntil([&] {
    if (std::exchange(stack, hero->HeroAttackStack) < hero->HeroAttackStack) turns += '-';
    return turns.size() >= 7;
  });
  EXPECT_EQ(turns, "C--S--S");
}

TEST_F(HeroTest, FightsAGiantAtTheNearerSideOfItsBodyAndHurtsItFromThere) {
  StartInField();
  const Ref<Player> giant = AddDummy(2001, {9, 0});
  const float halfWidth = giant->SkeletonAnim()->Area().Size().x / 2, center = giant->object->WorldPosition().x;
  EXPECT_FLOAT_EQ(ai::GetNearestTargetHitPosition(*hero, *giant).x, center - halfWidth);
  EXPECT_FLOAT_EQ(ai::GetNearestTargetHitPosition(*giant, *giant).x, center + halfWidth);
  hero->StartAI();
  ASSERT_TRUE(WaitUntil([&] { return giant->HP < giant->EntireHP; }, 3));
  EXPECT_GT(center - hero->object->WorldPosition().x, hero->AttackRange);
}

TEST_F(HeroTest, TakesTheStartCoinsBeforeTheFightAndTheOthersBeforeTheNextSection) {
  Start(0, 0);
  hero->StartAI();
  ASSERT_TRUE(WaitUntil([&] { return hero->ActionState >= ActionState::Attack; }));
  EXPECT_TRUE(Section(0).StartSectionCoinList.empty());
  Section(0).SectionCoinList.at(0)->object->SetWorldPosition(hero->object->WorldPosition() + Vec3(-4, 0));
  Section(0).EndWave();
  ASSERT_TRUE(WaitUntil([&] { return stage->CurrentSectionIndex == 1; }));
  EXPECT_TRUE(Section(0).SectionCoinList.empty());
}

TEST_F(HeroTest, FightsOnWhenTheTotemIsBehindAClosedGate) {
  Start(1, 2);
  StageSection& section = Enter(2);
  for (const Ref<Player>& enemy : std::exchange(section.EnemyList, {})) enemy->Retire();
  section.StartSectionCoinList.clear();
  const Vec3 gate = section.SectionGate.back()->object->WorldPosition();
  hero->WarpPos(gate - Vec3(3, 0));
  section.TransformationTotem->object->SetWorldPosition(gate + Vec3(3, 0));
  const Ref<Player> dummy = AddDummy(1, {-6, 0});
  ASSERT_TRUE(WaitUntil([&] { return section.TransformationTotem->IsVisible(); }));
  hero->StartAI();
  EXPECT_TRUE(WaitUntil([&] { return dummy->HP < dummy->EntireHP; }, 3));
}

TEST_F(HeroTest, TurnsBackOnlyBeforeTheBossThatWaitsAsAChallenge) {
  user.IsChallenging = true;
  user.ChallengingStage = 4;
  for (const int section : {1, 3}) {
    Start(0, section);
    Enter(section).EndWave();
    hero->StartAI();
    Wait(0.5f);
    EXPECT_EQ(root->IsLoadingStage, section == 3);
    EXPECT_EQ(user.CurrentSection, section == 3 ? 0 : 1);
  }
}

TEST_F(HeroTest, TheDragonFormKeepsItsStatsThroughABuffAndGivesThemBack) {
  StartInField();
  const Ref<Player> enemy = AddDummy(1, {3, 0});
  const auto stats = [&] { return std::tuple(hero->MaxAtkPower, hero->DEF, hero->CRI); };
  const auto [attack, defence, critical] = stats();
  Transformation& form = *hero->Get<Transformation>();
  EXPECT_TRUE(form.TransformPlayer());
  EXPECT_FALSE(form.TransformPlayer());
  EXPECT_TRUE(enemy->IsStun());
  Wait(1);
  hero->AddTimeBuff(6501, StatType::HP, 10, 2, hero->object);
  EXPECT_EQ(stats(), std::tuple(attack * 1.5, defence * 2, critical * 5));

  hero->ActionState = ActionState::Skill;
  Wait(9);
  EXPECT_TRUE(hero->IsTransform && !hero->NormalAnim->object->IsShown());
  hero->ActionState = ActionState::Idle;
  Wait(0.8f);
  EXPECT_FALSE(hero->IsTransform || form.IsTransforming);
  EXPECT_EQ(stats(), std::tuple(attack, defence, critical));
}

TEST_F(HeroTest, TheGiantBuffRaisesTheHighestRollAndNeverAddsUp) {
  StartInField();
  const double attack = hero->MaxAtkPower;
  for (int casts = 0; casts < 2; ++casts) {
    hero->Get<PlayerBuff>()->DoGiantBuff(1, 3, {});
    Wait(1.5f);
    hero->ApplyPlayerBonusStat();
    EXPECT_EQ(std::pair(hero->MinAtkPower, hero->MaxAtkPower), std::pair(attack, attack * 2));
    EXPECT_NEAR(hero->CharacterSize, 1.5f, 0.001f);
  }
  Wait(3.5f);
  EXPECT_EQ(std::pair(hero->MaxAtkPower, hero->CharacterSize), std::pair(attack, 1.0f));
}

TEST_F(HeroTest, AHealerHealsItsLeaderAndStillGivesItsBuff) {
  constexpr int Mina = 8;
  StartInField();
  AddDummy(1, {2, 0});
  const Ref<Player> healer = stage->AddFollower(Mina, 1, 1, 0);
  healer->FollowerBuffCoolDown = 3;
  hero->HP = 1;
  hero->StartAI();
  EXPECT_TRUE(WaitUntil([&] { return hero->HP > 1; }, 3));
  EXPECT_TRUE(WaitUntil([&] { return healer->FollowerBuffCoolDown > 5; }, 5));
}

TEST_F(HeroTest, NoHealerGivesBackAllThatABossTakesFromANewHero) {
  constexpr double HealthOnTheFirstDay = 45000, SecondsAgainstABoss = 60;
  int healers = 0;
  for (const CharacterData& row : Root::Instance()->GameData->TableDataDic<CharacterData>()) {
    if (row.AttackType != AttackType::FacesLeader) continue;
    ++healers;
    const double attack = row.ATK + row.ATKMOD;
    EXPECT_LT(5 * attack / row.AttackDelay * SecondsAgainstABoss, HealthOnTheFirstDay) << row.ID;
  }
  EXPECT_GT(healers, 0);
}

TEST_F(HeroTest, NoBossWinsByASingleBlowOrMissesMostOfThem) {
  constexpr double HealthAtTheFirstGolem = 2800, MostEvasion = 70;
  const GameData& tables = *Root::Instance()->GameData;
  for (const CharacterData& row : tables.TableDataDic<CharacterData>())
    if (row.PlayerType == PlayerType::Boss) EXPECT_GE(row.Accuracy, MostEvasion + 5) << row.ID;
  const CharacterData& golem = *tables.GetTableDataByID<CharacterData>(2001);
  EXPECT_LT(golem.ATK + golem.ATKMOD, HealthAtTheFirstGolem / 5);
  EXPECT_EQ(golem.CRI, 0);
}

// Whatever a window shows as the bonus of a jewel or a rune reaches the hero who fights.
TEST_F(HeroTest, EveryKindOfJewelRuneAndSwordTrainingRaisesItsStat) {
  Start(0, 1);
  const GameData& tables = *Root::Instance()->GameData;
  const auto statOf = [this](StatType type) -> double {
    using enum StatType;
    hero->ApplyPlayerBonusStat();
    if (type == ATK || type == PATK) return hero->MaxAtkPower;
    if (type == HP || type == PHP) return hero->EntireHP;
    if (type == DEF || type == PDEF) return hero->DEF;
    if (type == CRIDMG || type == PCRIDMG) return hero->CRIDmg;
    if (type == SKILLDMG || type == PSKILLDMG) return hero->SkillDmg;
    if (type == EVASION || type == PEVASION) return hero->Avoidance;
    if (type == ACCURACY || type == PACCURACY) return hero->Accuracy;
    return type == CRI ? hero->CRI : Root::Instance()->GetBonusBossDamagePercent();
  };
  // Evasion and accuracy jewels only multiply what the hero has, so the temple gives him more.
  user.TempleCard = {9, 10, -1, -1, -1, -1};
  for (const JewelData& jewel : tables.TableDataDic<JewelData>()) {
    const double before = statOf(jewel.StatType);
    user.EquipmentSlotDatas.at(0).Jewels.at(0) = jewel.ID;
    EXPECT_GT(statOf(jewel.StatType), before) << "jewel " << jewel.ID;
    user.EquipmentSlotDatas[0].Jewels[0] = -1;
  }

  const auto gainInTower = [&](StatType type) {
    const double outside = statOf(type);
    stage->IsTower = true;
    const double inside = statOf(type);
    stage->IsTower = false;
    return inside - outside;
  };
  for (const DragonSwordRuneData& rune : tables.TableDataDic<DragonSwordRuneData>()) {
    user.DragonSwordRuneList.at(0) = rune.ID;
    EXPECT_GT(gainInTower(rune.StatType), 0) << "rune " << rune.ID;
  }
  user.DragonSwordRuneList[0] = -1;
  user.DragonSwordStat = {1, 1, 1, 1, 1};
  const SwordTrainingData& training = *tables.GetTableDataByID<SwordTrainingData>(user.DragonSwordLevel);
  for (int i = 0;
       const StatType type : {StatType::PEVASION, StatType::PCRIDMG, StatType::PATK, StatType::PHP, StatType::PDEF})
    EXPECT_NEAR(gainInTower(type), training.Stats[i++], 1e-3) << int(type);
}

TEST_F(HeroTest, ACardThatIsTappedWhileHeAppearsDoesNotSendHimAheadOfHisEnemies) {
  constexpr int ClonePartner = 22;
  Begin(0, 2);
  root->HeroSkillLoader->GetSkill(ClonePartner)->Execute(*hero);
  const float start = hero->object->WorldPosition().x;
  ASSERT_TRUE(WaitUntil([this] { return !stage->Boss.empty(); }, 2));
  EXPECT_EQ(hero->object->WorldPosition().x, start);
  EXPECT_TRUE(WaitUntil([this] { return hero->IsAIActive(); }, 1));
}

TEST_F(HeroTest, CostumesBringTheirCompanionParts) {
  Start(0, 1);
  const auto sprite = [&](int id) {
    return std::string(root->GameData->GetTableDataByID<CustomizeData>(id)->SpriteName);
  };
  const std::string neck = sprite(501503), suit = sprite(502002).substr(6), blade = sprite(500002).substr(6);
  Dresser& worn = hero->DissolveController->Costumes();
  hero->LoadAttachment(CostumesOf({{CustomizeType::Weapon, 500002},
                                   {CustomizeType::Head, 1},
                                   {CustomizeType::Neck, 501503},
                                   {CustomizeType::Armor, 502002}}));
  for (const char* part : {"0", "1", "5"}) EXPECT_EQ(worn.SpriteIn(std::string("neck") + part), neck + "_" + part);
  for (const std::string limb : {"hand_f", "hand_r", "leg_f", "leg_r"})
    EXPECT_EQ(worn.SpriteIn(limb), limb + "_" + suit);
  EXPECT_EQ(worn.SpriteIn("sword_empty"), "");

  Dresser preview(hero->NormalAnim, Dresser::Sheath::With);
  preview.Put(500002);
  EXPECT_EQ(preview.SpriteIn("sword_empty"), "sword_empty_" + blade);

  user.CustomizeDic = {{CustomizeType::Face, 502500}};
  EXPECT_EQ(ClassCostumes(HeroClass::Warrior).size(), 5u);
  EXPECT_EQ(ClassCostumes(HeroClass::Warrior, true).size(), 7u);
}

}  // namespace

}  // namespace kestrune
