#include "game/battle/units/ai/BehaviourTreeRunner.h"
#include "tests/game/skills/SkillTest.h"

namespace kestrune {

namespace {

constexpr double Varies = -1;

// A hero who stands still, `distance` to the left of a caster with an attack of 100, is first hit after `firstAt`
// seconds. That hit costs him `first`, and the whole pattern `total` of his 10,000 health.
struct Row {
  const char* skill;
  float distance, firstAt;
  double first, total;
  // How late the hit may be, where a flight or a run has a random length.
  float slack = 0.1f;
  // Where the hero stands.
  float heroX = 0;
};

constexpr Row Rows[] = {
    {"GolemEarthQuake", 6, 1 + 0.2f + 2.666f + 1, 1000, 1800},
    {"GolemThrowStone", 6, 0.9f, 100, 100},
    {"GolemThrowMultipleStone", 6, 0.9f, 1000, 3000},
    {"OrcWarriorBladeDance", 6, 1 + 0.28f + 0.36f, 100, 200},
    {"OrcWizardSummonFireball", 8, 1.333f + 2.5f, 80, 400, 1.6f},
    {"OrcWizardTornado", 8, 1.4f, 100, 100},
    {"OrcWizardLaser", 6, 2 + 1 + 1.333f + 0.333f, 30, 300},
    {"TrollDash", 10, 2.54f, 150, 300},
    {"GorillaCrash", 6, 2.3f, 200, 200},
    {"SkeletonSoul", 4, 2 * 1.333f, 100, Varies},
    {"ThrowSkeleton", 8, 1.17f, 200, 200},
    {"SummonBoneThorn", 6.5f, 2.18f + 0.2f, 500, 500},
    {"ReaperDeathScythe", 6, 2.3f, 1000, 2000},
    {"SummonBulletSpawner", 6, 1.9f, 100, Varies, 1.1f},
    {"ZombieBossEnergyOrb", 6, 1.467f + 0.5f + 2 + 0.25f, 500, 2500},
    {"ZombieBossFire", 3, 0.2f, 40, 360},
    {"ZombieKnightDash", 10, 2.54f, 150, 300},
    {"ZombieKnightHowl", 8, 1.3f + 1 + 0.2f + 0.6f + 1.2f, 100, 100},
    {"SpiderKingScratch", 6, 0.28f + 0.24f, 100, 200},
    {"SpiderKingWeb", 6, 0.76f, 50, Varies},
    {"KrakenWheel", 2, 0.1f, 100, Varies},
    {"KrakenTentacleHell", 11, 0.5f + 0.42f, Varies, Varies},
    {"DragonewtEarthquake", 6, 2.1f, 100, Varies},
    {"DragonewtRoar", 9, 0.3f, 100, 100},
    {"DragonewtLaser", 6, 0.1f + 1.33f + 0.7f + 0.6f, 100, Varies},
    {"DragonEyeLaser", 10, 2.7f, 2500, 2500},
    {"GuildBossDragonLaser", 6, 4.4f + 1.667f + 0.7f, 1000, 8000, 0.15f, -6},
    {"GuildBossMultiplePierce", 6, 1, 150, 600},
    {"GuildBossThrowBeer", 6, 0.3f + 0.6f, 100, Varies},
    {"GuildDragonFire", 9, 1.533f, 700, 1400},
    {"GuildDragonMeteor", 6, 2, 100, 3 * 100 + 3 * 50},
    {"GuildKnightWave", 6, 2.3f, 200, 200},
    {"BlackSmithThunderStorm", 4.5f, 2.3f, 150, 450},
    {"DestroyPoisonTank", 6, 1 + 1 + 0.7f, 40, 400},
    {"MultiArrow", 8, 0.75f, 100, 400},
    {"ArrowRain", 6, 0, 100, 300},
    {"PingPongShot", 6, 1.6f, 100, 400, 0.6f},
    {"RunAndGun", 6, 0.5f, 130, Varies, 10},
    {"TankCannon", 6, 1.3f + 0.42f + 0.4f, 200, 200},
    {"GailFire", 8, 1.3f, 200, 200},
};

class PatternTable : public SkillTest, public testing::WithParamInterface<Row> {};

TEST_P(PatternTable, HitsTheHeroInTimeAndSparesItsOwnSide) {
  const Row row = GetParam();
  hero->WarpPos(At(row.heroX));
  const Ref<Player> friendOfBoss = Firm(StillEnemy(At(row.heroX, -1.5f)));
  // One of the patterns needs a tank that the smith can smash. He runs there in one second.
  Template::Find("Stage/WaterTank")->Make()->SetWorldPosition(At(8.6f, 4.2f));
  Wait(0.1f);
  const double start = Time::RealNow();
  const Ref<Player> caster = Cast(row.skill, row.heroX + row.distance);
  // The hero stays where it is, and nobody acts whose AI the cast has woken.
  const auto step = [&] {
    hero->KnockBackTime = 0;
    hero->WarpPos(At(row.heroX));
    for (const Ref<Player>& unit : {hero, caster}) unit->BT->SetEnabled(false);
    world.Step(Frame);
  };

  while (Lost(hero) == 0 && Time::RealNow() < start + 12) step();
  EXPECT_GE(Time::RealNow() - start, row.firstAt - 0.1f);
  EXPECT_LE(Time::RealNow() - start, row.firstAt + row.slack);
  if (row.first != Varies) EXPECT_NEAR(Lost(hero), row.first, 1);
  while (row.total != Varies && Time::RealNow() < start + 13) step();
  if (row.total != Varies) EXPECT_NEAR(Lost(hero), row.total, 9);
  EXPECT_EQ(Lost(friendOfBoss), 0);
}

INSTANTIATE_TEST_SUITE_P(EnemySkills, PatternTable, testing::ValuesIn(Rows),
                         [](const auto& info) { return info.param.skill; });

}  // namespace

}  // namespace kestrune
