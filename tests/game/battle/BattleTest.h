#pragma once

#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/scene/ContentFiles.h"
#include "engine/scene/Template.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Label.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/StageSection.h"
#include "game/battle/units/HealthBar.h"
#include "game/battle/units/Player.h"
#include "game/battle/units/TextEffect.h"
#include "harness/Sandbox.h"
#include "tests/game/GameTest.h"

namespace kestrune {

// A running game with the sandbox in it. Whatever fails inside a frame fails the test.
class BattleTest : public GameTest {
 protected:
  static constexpr float Frame = 1 / 60.0f;

  BattleTest() { Random::Seed(1); }
  ~BattleTest() override {
    EXPECT_EQ(Log::ErrorCount(), errors);
    ContentFiles::RemovePut();
  }

  static Vec2 PlaceOf(const Ref<Player>& unit) { return unit->object->WorldPosition(); }
  static float Gap(const Ref<Player>& a, const Ref<Player>& b) { return Distance(PlaceOf(a), PlaceOf(b)); }

  // Does nothing by itself, and has round numbers: 10,000 health, an attack of 100, no defence, no luck.
  static Ref<Player> Still(Ref<Player> unit) {
    unit->StopAI();
    unit->HP = unit->EntireHP = 10000;
    unit->MinAtkPower = unit->MaxAtkPower = 100;
    unit->DEF = unit->CRI = unit->Avoidance = 0;
    unit->Accuracy = 100;
    unit->HealthBar->InitBar(*unit);
    return unit;
  }
  Ref<Player> StillHero(Vec2 place = {4, 6}) { return Still(field.AddHero(place)); }
  Ref<Player> StillEnemy(Vec2 place = {12, 6}, int character = 1) { return Still(field.AddEnemy(character, place)); }
  static double Lost(const Ref<Player>& unit) { return unit->EntireHP - unit->HP; }

  // How many of the kind are to be seen.
  template <class T>
  int Shown() {
    int count = 0;
    world.ForEach<T>([&](T&) { ++count; });
    return count;
  }
  // What floats over the units, in the order of their making.
  std::vector<std::string> Texts() {
    std::vector<std::string> texts;
    world.ForEach<TextEffect>([&](TextEffect& text) { texts.push_back(text.Text->Text()); });
    return texts;
  }
  // False when the condition does not hold within that time.
  template <class Condition>
  static bool WaitUntil(Condition condition, float seconds = 10) {
    for (; seconds > 0 && !condition(); seconds -= Frame) Wait(Frame);
    return condition();
  }

  const int errors = Log::ErrorCount();
  Sandbox field;
};

}  // namespace kestrune
