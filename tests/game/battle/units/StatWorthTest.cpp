#include "game/app/loaders/HeroSkillLoader.h"
#include "game/data/StatType.h"
#include "game/skills/hero/CardSkill.h"
#include "game/skills/kit/Blows.h"
#include "game/state/UserData.h"
#include "tests/game/battle/BattleTest.h"

namespace kestrune {
namespace {

// Each stat is sold somewhere, so it has to show in a fight.
class StatWorthTest : public BattleTest {
 protected:
  StatWorthTest() {
    root->disableDamageText = true;
    foe->IsBoss = true;
    foe->CRI = 50;
  }

  // What the victim loses by a blow, however much health it has.
  static double Lose(const Ref<Player>& victim, const Ref<Player>& attacker, double damage) {
    constexpr double Plenty = 1e9;
    victim->HP = Plenty;
    victim->AddDamage(damage, attacker->CRI, attacker, false, false);
    return Plenty - victim->HP;
  }

  // How many foes the unit would strike down before it falls, but for a factor.
  double Strength(const Ref<Player>& unit) {
    const auto& card = static_cast<const CardSkill&>(*root->HeroSkillLoader->GetSkill(0));
    Random::Seed(1);
    double dealt = 0, taken = 0;
    for (int round = 0; round < 2000; ++round) {
      dealt += Lose(foe, unit, RollAttack(*unit)) + Lose(foe, unit, RollAttack(*unit, card.GetDamageRate(*unit)));
      taken += Lose(unit, foe, foe->MaxAtkPower);
    }
    return dealt * unit->EntireHP / taken;
  }

  const Ref<Player> hero = field.AddHero({4, 6});
  // A foe of the volcano, as foes dodge there.
  const Ref<Player> foe = field.AddEnemy(25, {12, 6}, 3);
};

TEST_F(StatWorthTest, WhoeverHasMoreOfAStatIsStronger) {
  using enum StatType;
  const Ref<Player> dragon = field.AddDragon(0);
  // As in the arena, where it can be hurt.
  dragon->IsFollower = false;
  for (const Ref<Player>& unit : {hero, dragon, foe}) unit->StopAI();
  Wait(1);
  const auto check = [&](const Ref<Player>& unit, StatType stat) {
    unit->UpdatePlayerData(1);
    const double before = Strength(unit);
    unit->AddTimeBuff(6501, stat, 30, 0.1f, unit->object);
    EXPECT_GT(Strength(unit), before * 1.01) << NameOf(stat);
    Wait(0.2f);
  };
  for (const StatType stat : {ATK, HP, DEF, CRI, CRIDMG, BOSSDMG, SKILLDMG, EVASION, ACCURACY}) check(hero, stat);
  for (const StatType stat : {DragonATK, DragonHP, DragonDEF}) check(dragon, stat);

  // Training and relics raise these stats of a dragon. In the arena, its victims dodge better than foes do.
  foe->Avoidance = 50;
  for (float Player::* stat : {&Player::CRI, &Player::CRIDmg, &Player::Accuracy, &Player::Avoidance}) {
    dragon->UpdatePlayerData(1);
    const double before = Strength(dragon);
    (*dragon).*stat += 30;
    EXPECT_GT(Strength(dragon), before * 1.01);
  }
}

}  // namespace
}  // namespace kestrune
