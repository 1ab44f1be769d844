#pragma once

#include "game/hud/HUD.h"
#include "game/skills/hero/Skill.h"
#include "game/skills/kit/Spawning.h"
#include "harness/Clearing.h"
#include "tests/game/battle/BattleTest.h"

namespace kestrune {

// A still hero in the middle of open ground. Positions count from there.
class SkillTest : public BattleTest {
 protected:
  SkillTest() {
    root->HUD->AutoCombat = false;
    root->disableDamageText = true;
  }

  static Vec2 At(float x, float y = 0) { return Clearing::Center + Vec2{x, y}; }
  static const Skill& Pattern(const std::string& name) { return *DataAsset::Load<Skill>("Skill/Enemy/" + name); }
  // A unit that has the pattern casts it from this position, and does nothing else.
  Ref<Player> Cast(const std::string& name, float x, float y = 0) {
    const Ref<Player> caster = Still(clearing.AddCarrier(Pattern(name), At(x, y)));
    Clearing::Cast(Pattern(name), *caster);
    return caster;
  }
  // Nothing moves it.
  static Ref<Player> Firm(Ref<Player> unit) {
    unit->IgnoreKnockback = true;
    return unit;
  }
  // In the order of their making.
  template <class T>
  std::vector<Vec2> PositionsOf() {
    std::vector<Vec2> positions;
    world.ForEach<T>([&](T& thing) { positions.push_back(Vec2(thing.object->WorldPosition()) - Clearing::Center); });
    return positions;
  }
  static void ExpectNear(const std::vector<Vec2>& found, const std::vector<Vec2>& expected) {
    ASSERT_EQ(found.size(), expected.size());
    for (std::size_t i = 0; i < found.size(); ++i)
      EXPECT_LT(Distance(found[i], expected[i]), 0.1f) << i << " is at " << found[i].x << ", " << found[i].y;
  }

  Clearing clearing{field};
  Ref<Player> hero = StillHero(Clearing::Center);
};

}  // namespace kestrune
