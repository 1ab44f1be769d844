/*
 * Measures the slow frames of a hero who casts five cards, a class skill and a sword skill at
 * forty enemies, while a dragon adds its own skill at intervals. Everybody gets enormous health,
 * so that the crowd stays whole for the two minutes. The result counts only if every card was
 * cast.
 */
#include <algorithm>

#include "benches/Bench.h"
#include "engine/base/Random.h"
#include "engine/draw/DrawingSystem.h"
#include "engine/scene/World.h"
#include "game/app/Root.h"
#include "game/app/loaders/HeroSkillLoader.h"
#include "game/battle/units/Player.h"
#include "game/hud/HUD.h"
#include "game/skills/hero/HeroSkillExecutor.h"
#include "harness/RunningGame.h"
#include "harness/Sandbox.h"

namespace kestrune {
namespace {

BENCH(HeroSkills) {
  constexpr int Minute = 3600, Enemies = 40;
  // The cards that show and hit the most: laser cross, sword soul, shadow swords, flashing beams and guns.
  constexpr int Cards[] = {3, 8, 9, 17, 21};
  Random::Seed(1);
  World world;
  Root& root = *RunningGame::Start();
  Sandbox field;
  DrawingSystem::Current()->SetResting(true);
  const Ref<Player> hero = field.AddHero({12, 6}), dragon = field.AddDragon(1);
  hero->HP = hero->EntireHP = 1e15;
  hero->SetHeroNormalSkill(int(HeroClass::Berserker));
  hero->SetDragonSwordSkill(3);
  for (int slot = 0; const int card : Cards)
    hero->Get<HeroSkillExecutor>()->SetSkill(root.HeroSkillLoader->GetSkill(card), slot++);
  root.HUD->IsAutoSkill = true;
  // The kinds run from 1 to 8 in turn, which makes five enemies of each.
  for (int i = 0; i < Enemies; ++i) {
    const Ref<Player> enemy = field.AddEnemy(1 + i % 8, {Random::Between(5.0f, 19.0f), Random::Between(1.0f, 11.0f)});
    enemy->HP = enemy->EntireHP = 1e12;
  }

  // 7,200 frames in which the dragon's skill is used 15 times; the percentile leaves out about the
  // slowest 72.
  std::vector<double> frames;
  for (int frame = 0; frame < 2 * Minute; ++frame) {
    // As often as its button would be pressed.
    if (frame % 480 == 0) dragon->UseTransformSkill(0);
    frames.push_back(Bench::DrawnFrame());
  }
  // A cool-down still at zero marks an unused card. Throwing before the figure is told leaves the
  // group without lines, and so it fails.
  if (std::ranges::count(hero->Get<HeroSkillExecutor>()->SkillCoolDownList, 0.0f))
    throw std::runtime_error("a card was never cast");
  Bench::Within("five cards, class, sword and dragon skill on 40 enemies: the 99th percentile",
                Bench::Percentile(frames, 0.99), 0.85);
}

}  // namespace
}  // namespace kestrune
