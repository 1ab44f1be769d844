/*
 * Measures when each listed skill first hurts an enemy and how many attacks it deals in total, and
 * compares both with a table. Every row is cast twice: with equal lowest and highest attack to get
 * the exact amount, then with the highest doubled to find out which attack value the skill uses.
 * Two further tests check that long frames lose no blows and that no card is too strong for its
 * cool down. The last one reads the same table, so a new card row is covered there as well.
 */
#include <fmt/format.h>

#include "game/data/GameData.h"
#include "game/data/records/HeroSkillData.h"
#include "game/skills/hero/CardSkill.h"
#include "game/skills/hero/swords/SwordSkill.h"
#include "tests/game/skills/hero/HeroSkillTest.h"

namespace kestrune {
namespace {

// Which attack value a skill takes. The damage of all but the last is multiplied by the card's or sword's rate.
enum Basis { Lowest, Rolled, Highest, HighestUnscaled };

// The constructor from one number is implicit, so a row can write 0.2 for an exact value and {15,
// 16} where the result may vary.
struct Range {
  double from, to;
  Range(double value) : from(value), to(value) {}
  Range(double from, double to) : from(from), to(to) {}
};

// An enemy that nothing can move stands at `offset` from the hero, and is first hurt `firstHit` seconds after the cast.
// Within `seconds` it loses `attacks` times the attack value that `basis` names.
struct Row {
  const char* skill;
  Vec2 offset;
  Range firstHit, attacks;
  Basis basis;
  float seconds;
};

// Sums and products keep the parts of an amount apart: 2.5 + 1 is a slam and an extra effect, 4 *
// 2 is a number of hits times another factor. The seconds must be long enough for the caster to
// finish its move.
const Row Rows[] = {
    {"Card/ThunderAxe", {2, 0}, 0.2, 6, Rolled, 1},
    {"Card/ChasingHammer", {9, 0}, 0.26, 4 * 2, Rolled, 6},
    {"Card/HammerBang", {9, 0}, 0.26, 1, Rolled, 1},
    {"Card/LaserBeam", {7.5, 0}, 0.14, 2, Rolled, 2},
    {"Card/Meteor", {1, 0}, 1.5, 1, Highest, 2.5},
    {"Card/BindWind", {2, 0}, 1, 1, Lowest, 2},
    {"Card/PoisonFog", {9, 0}, 0.5, 10, Rolled, 6},
    {"Card/Shield", {2, 0}, 0.3, {15, 16}, Lowest, 5.5},
    {"Card/SwordSoul", {4.5, 0}, 0.08, {24, 25}, Lowest, 2.5},
    {"Card/ShadowSword", {6, 0}, {1.3, 2}, 16, Highest, 3},
    {"Card/ColdBeam", {4, 0}, {3.2, 3.5}, 1, Rolled, 4},
    {"Card/IronBall", {2, 0}, {1.4, 1.7}, 1, Highest, 3},
    {"Card/SummonChasingOrb", {6, 0}, {0.4, 1.3}, {4, 24}, Highest, 5},
    {"Card/SummonChasingThunder", {9, 0}, {2.35, 2.7}, 1, Highest, 3},
    {"Card/EarthWave", {1, 0}, {0.6, 0.85}, {1, 2}, Highest, 3},
    {"Card/Flamethrower", {7, 0}, 0.3, {18, 20}, Rolled, 6.5},
    {"Card/DropBomb", {6, 0}, 0.6, 5, Rolled, 2},
    {"Card/SummonBigSword", {6, 0}, 0, {0.3, 1.3}, Rolled, 3},
    {"Card/SummonGatlingGun", {0, 3}, {0.7, 0.9}, {65, 85}, Rolled, 4.5},
    {"Class/WhirlWind", {2, 0}, 0.96, 2.5, Rolled, 1.5},
    {"Class/WarriorWhirlWind", {2, 0}, 0.96, 2.5 + 1, Rolled, 2},
    {"Class/WizardWhirlWind", {2, 0}, 0.96, 2.5, Rolled, 2.5},
    {"Class/BarbarianWhirlWind", {2, 0}, 0.96, 2.5 + 2, Rolled, 2},
    {"Class/BattleMageWhirlWind", {2, 0}, 0.96, {2.5 + 7, 2.5 + 9}, Rolled, 6},
    {"Class/BerserkerWhirlWind", {2, 0}, 0.96, {2.5 + 3, 2.5 + 5}, Rolled, 2},
    {"Class/BloodMageWhirlWind", {2, 0}, 0.96, 2.5 + 7, Rolled, 6.4},
    {"Class/KnightWhirlWind", {2, 0}, 0.6, 1, Rolled, 1.5},
    {"Class/CrusaderWhirlWind", {6, 0}, 1.07, 1.5, Rolled, 1.5},
    {"Class/BlackWizardWhirlWind", {0, 0}, {1.1, 1.8}, {3 * 1.5, 18 * 1.5}, Highest, 3},
    {"Sword/DragonSwordSkill1", {6, 0}, {0.7, 0.85}, 1, Highest, 1.5},
    {"Sword/DragonSwordSkill2", {3, 0}, 0.9, 2 + 2, Highest, 2.2},
    {"Sword/DragonSwordSkill3", {8, 0}, 0.75, 3, Highest, 1.6},
    {"Sword/DragonSwordSkill4", {7, 0}, {0.9, 1.7}, {12, 24}, HighestUnscaled, 4},
    {"Sword/DragonSwordSkill5", {9, 0}, 0.5, {5, 6}, Highest, 5},
    {"Dragon/DragonBomb", {2, 0}, 0.65, 2 * 1.8, Highest, 2},
    {"Dragon/DragonEarthQuake", {10, 0}, 0.75, 2 * 1.8, Highest, 2.6},
    {"Dragon/DragonMeteor", {5, 0}, 1.84, 3 * 1.5, Rolled, 2.6},
    {"Dragon/Hailstorm", {9, 0}, 1.84, 3 * 2.2, Rolled, 2.6},
    {"Dragon/DragonShockWave", {5, 0.5}, 1.65, 2 * 0.8, Highest, 3.6},
    {"Dragon/HatchlCrash", {7, 1}, {0.35, 0.6}, 3, Highest, 1.5},
    {"Dragon/MammothCharge", {2, 0}, {1.2, 1.4}, 4.5, Highest, 3.5},
    {"Form/FireBreath", {3, 0}, 0.2, {5 * 0.4, 6 * 0.4}, Rolled, 1.6},
    {"Form/WolfWhirlWind", {2, 0}, 0.36, 1 + 4.5, Rolled, 1.5},
    {"Form/FierceCrash", {3, 0}, {0, 0.1}, {5 * 1.5, 10 * 1.5}, Rolled, 2},
    {"Form/SwordWave", {5, 0}, {0.3, 0.6}, 1, Rolled, 1},
};

// GoogleTest finds this function by the type of its argument and prints the skill's name instead
// of the raw bytes of the row.
void PrintTo(const Row& row, std::ostream* out) {
  *out << row.skill;
}

class HeroSkillDamageTest : public HeroSkillTest, public testing::WithParamInterface<Row> {
 protected:
  struct Outcome {
    // A first hit of -1 means the enemy was never hurt, and it lies below the lower bound of every
    // row.
    double firstHit = -1, attacks = 0;
  };

  // Casts the skill with a highest attack of `spread` times the lowest.
  Outcome Try(const Row& row, double spread) {
    // The same seed before each cast makes its random choices repeatable from run to run.
    Random::Seed(3);
    HeroSkillTrial trial(field, row.skill);
    // The lowest attack stays as it is. A spread of 1 makes both values equal, so rolling cannot
    // change the result.
    trial.Caster->MaxAtkPower = Attack * spread;
    const Ref<Player> enemy = Rooted(trial.AddDummy(row.offset));
    Outcome outcome;
    trial.Cast();
    // The health is read after a step, so the first reading belongs to the time of one frame, not
    // to zero.
    for (float time = Frame; time < row.seconds; time += Frame) {
      world.Step(Frame);
      if (outcome.firstHit < 0 && Lost(enemy) > 0) outcome.firstHit = time;
    }
    // By the end of the row's time the caster must have left its move, and the skill must not have
    // hurt the hero.
    EXPECT_NE(trial.Caster->ActionState, ActionState::Skill);
    EXPECT_EQ(Lost(trial.Hero), 0);
    outcome.attacks = Blows(enemy) / (row.basis == HighestUnscaled ? 1 : RateOf(trial));
    return outcome;
  }

  static double RateOf(const HeroSkillTrial& trial) {
    if (const auto* card = dynamic_cast<const CardSkill*>(trial.Skill.Get())) return card->GetDamageRate(*trial.Caster);
    const auto* sword = dynamic_cast<const SwordSkill*>(trial.Skill.Get());
    // A skill that is neither a card nor a sword has no rate, and 1 leaves its damage as it is.
    return sword ? sword->GetDamageRate() : 1;
  }
};

TEST_P(HeroSkillDamageTest, HitsInTimeAndByItsAttackValue) {
  // Every wait ends with a whole frame, and every hit is cut to a whole number.
  constexpr double Late = 0.07, Cut = 0.02;
  const Row& row = GetParam();
  const Outcome even = Try(row, 1);
  EXPECT_GE(even.firstHit, row.firstHit.from - Frame);
  EXPECT_LE(even.firstHit, row.firstHit.to + Late);
  EXPECT_GE(even.attacks, row.attacks.from - Cut);
  EXPECT_LE(even.attacks, row.attacks.to + Cut);

  const double spread = Try(row, 2).attacks;
  // This relies on the order of Basis, where both kinds of Highest come after Rolled. Their damage
  // must double, that of Lowest must not change, and Rolled must end up between the two.
  const double least = row.basis >= Highest ? 2 : 1, most = row.basis == Lowest ? 1 : 2;
  if (row.basis == Rolled) {
    // The bounds are strict, so a skill that uses just one end of the range fails. An even result
    // of 6 attacks must become more than 6.006 and less than 11.988.
    EXPECT_GT(spread, even.attacks * least * 1.001);
    EXPECT_LT(spread, even.attacks * most * 0.999);
  } else {
    // The row's range is used, not the even result, since the number of hits may differ between
    // the casts. For {1, 2} and Highest, 1.98 to 4.02 is allowed.
    EXPECT_GE(spread, row.attacks.from * least - Cut);
    EXPECT_LE(spread, row.attacks.to * most + Cut);
  }
}

// Test names must not contain a slash, so "Card/ThunderAxe" becomes "ThunderAxe". The part after
// the slash therefore has to be unique in the table.
INSTANTIATE_TEST_SUITE_P(HeroSkill, HeroSkillDamageTest, testing::ValuesIn(Rows), [](const auto& test) {
  const std::string_view skill = test.param.skill;
  return std::string(skill.substr(skill.find('/') + 1));
});

// If each of the long frames moved the world in a single step, one blow in four would be missing.
TEST_F(HeroSkillTest, ASlowPhoneAtDoubleSpeedLosesNoBlow) {
  const auto deal = [this](const char* skill, float frame, float speed) {
    Random::Seed(3);
    HeroSkillTrial trial(field, skill);
    const Ref<Player> enemy = trial.AddDummy({3, 0});
    Time::SetScale(speed);
    trial.Cast();
    // Each pass is one displayed frame: the world moves in equal parts that add up to the frame,
    // and is then shown once.
    for (const double end = Time::Now() + 3; Time::Now() < end; world.Show())
      for (int steps = World::StepsIn(frame), i = 0; i < steps; ++i) world.Move(frame / float(steps));
    return Blows(enemy);
  };
  // At double speed a frame of 1/15 s covers about 0.13 s of battle, and the blows must still
  // match those of normal frames.
  for (const char* skill : {"Card/SwordSoul", "Card/SummonChasingThunder"})
    EXPECT_NEAR(deal(skill, 1 / 15.0f, 2), deal(skill, Frame, 1), 0.01) << skill;
}

// The hero's own blows come to about one and a half attacks a second.
TEST_F(HeroSkillTest, NoCardDecidesTheFightWithABossAlone) {
  constexpr double MostAttacksASecond = 5;
  const auto& cards = root->GameData->TableDataDic<HeroSkillData>();
  for (const Row& row : Rows) {
    const std::string_view skill = row.skill, folder = "Card/";
    if (!skill.starts_with(folder)) continue;
    const auto card = std::ranges::find(cards, skill.substr(folder.size()), &HeroSkillData::Name);
    // The name after "Card/" must exist in the game data. Without this stop, the next line would
    // read past the end of the table.
    ASSERT_NE(card, cards.end()) << skill;
    // Takes the upper end of the row's range, so the limit holds for the best case. For example,
    // 24 attacks at a rate of 0.5 every 10 s come to 1.2 a second.
    EXPECT_LT(row.attacks.to * card->DamageRateAt(1) / card->CoolDown, MostAttacksASecond) << skill;
  }
}

}  // namespace
}  // namespace kestrune
