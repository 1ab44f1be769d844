/*
 * Casts five boss patterns, each in a fresh world amid a crowded fight, and holds the heaviest to
 * a limit. A pattern's figure is the 99th percentile of its frames, and only the worst of the five
 * is reported, without its name.
 */
#include "benches/Bench.h"
#include "engine/base/Random.h"
#include "engine/draw/DrawingSystem.h"
#include "engine/scene/World.h"
#include "game/app/Root.h"
#include "game/battle/stage/StageSection.h"
#include "game/battle/units/Player.h"
#include "game/skills/hero/Skill.h"
#include "harness/Brawl.h"
#include "harness/Clearing.h"
#include "harness/RunningGame.h"

namespace kestrune {

namespace {

// The slowest frames while a pattern is cast three times into a fight of forty.
double SlowFrameOf(const char* pattern) {
  constexpr int Casts = 3, FramesOfCast = 8 * 60;
  const World world;
  RunningGame::Start();
  DrawingSystem::Current()->SetResting(true);
  Sandbox field;
  Clearing clearing(field);
  const Skill& skill = *DataAsset::Load<Skill>(std::string("Skill/Enemy/") + pattern);
  const Ref<Player> hero = field.AddHero(Clearing::Center),
                    boss = clearing.AddCarrier(skill, Clearing::Center + Vec2{4, 0});
  // Neither may die before the last cast, or later frames would lack the pattern.
  for (const Ref<Player>& unit : {hero, boss}) unit->HP = unit->EntireHP = 1e9;
  boss->StopAI();
  field.Watch(Clearing::Center, 24);
  Brawl brawl(field, 20, {Clearing::Center - Vec2{10, 10}, Clearing::Center + Vec2{10, 10}});

  std::vector<double> frames;
  // 1,440 frames, with a cast at 0, 480 and 960.
  for (int frame = 0; frame < Casts * FramesOfCast; ++frame) {
    brawl.Refill();
    // Refilling stays outside the clock, while the cast is added to the frame it falls in.
    const double start = Bench::ThreadSeconds();
    if (frame % FramesOfCast == 0) Clearing::Cast(skill, *boss);
    const double cast = Bench::ThreadSeconds() - start;
    frames.push_back(cast + Bench::DrawnFrame());
  }
  // Of 1,440 sorted frames this takes index 1425, leaving out the 14 slowest.
  return Bench::Percentile(frames, 0.99);
}

BENCH(BossPatterns) {
  Random::Seed(1);
  double heaviest = 0;
  for (const char* pattern :
       {"SummonBoneThorn", "BlackSmithThunderStorm", "OrcWizardLaser", "KrakenTentacleHell", "GuildDragonMeteor"})
    heaviest = std::max(heaviest, SlowFrameOf(pattern));
  Bench::Within("the heaviest boss pattern in a fight of 40, 99th percentile with vertices", heaviest, 0.85);
}

}  // namespace

}  // namespace kestrune
