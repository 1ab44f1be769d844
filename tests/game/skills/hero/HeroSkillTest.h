#pragma once

#include "game/state/UserData.h"
#include "harness/HeroSkillTrial.h"
#include "tests/game/battle/BattleTest.h"

namespace kestrune {

// The sandbox of a player who has left the tutorial's first fight behind.
class HeroSkillTest : public BattleTest {
 protected:
  static constexpr double Attack = HeroSkillTrial::Attack;

  HeroSkillTest() { root->UserData->Tutorial = Tutorial::FirstFightDone; }

  // Neither lifted nor pushed.
  static Ref<Player> Rooted(Ref<Player> unit) {
    unit->IgnoreKnockback = unit->ImuneAirBorne = true;
    unit->AirbornTime = 100;
    return unit;
  }
  // The health that the unit has lost, in attacks of the hero.
  static double Blows(const Ref<Player>& unit) { return Lost(unit) / Attack; }
  // Seen from where the hero began.
  template <class Thing>
  static Vec2 OffsetOf(const Thing& thing) {
    return Vec2(thing->object->WorldPosition()) - HeroSkillTrial::Center;
  }
  template <class T>
  std::vector<Ref<T>> AllShown() {
    std::vector<Ref<T>> shown;
    world.ForEach<T>([&](T& one) { shown.emplace_back(&one); });
    return shown;
  }
};

}  // namespace kestrune
