#include <fmt/format.h>
#include <malloc.h>

#include <algorithm>

#include "engine/base/Tasks.h"
#include "engine/sound/AudioSource.h"
#include "game/app/loaders/SkeletonLoader.h"
#include "game/app/pools/PoolManager.h"
#include "game/data/GameData.h"
#include "game/data/records/CharacterData.h"
#include "game/data/records/CharacterResourceData.h"
#include "harness/Brawl.h"
#include "tests/game/battle/BattleTest.h"

#if __has_feature(address_sanitizer)
#include <sanitizer/allocator_interface.h>
#endif

namespace kestrune {
namespace {

using BrawlTest = BattleTest;

std::size_t BytesInUse() {
#if __has_feature(address_sanitizer)
  return __sanitizer_get_current_allocated_bytes();
#else
  return mallinfo2().uordblks;
#endif
}

TEST_F(BrawlTest, EveryCharacterHasItsOwnLookHurtsItsFoeAndDies) {
  root->disableDamageText = true;
  int count = 0;
  for (const CharacterData& row : root->GameData->TableDataDic<CharacterData>()) {
    SCOPED_TRACE(row.ID);
    const bool isOwn = row.PlayerType == PlayerType::Player || row.PlayerType == PlayerType::Coworker;
    const Ref<Player> hero = StillHero({10, 6});
    const Ref<Player> unit = isOwn ? field.AddAlly(row.ID, {11, 6}) : field.AddEnemy(row.ID, {14, 6});
    const Ref<Player> foe = isOwn ? StillEnemy({15, 6}) : hero;
    unit->FollowerBuffCoolDown = 99;
    unit->MinAtkPower = unit->MaxAtkPower = unit->Accuracy = 100;
    EXPECT_EQ(unit->NormalAnim->Data, root->SkeletonLoader->GetSkeletonData(unit->RData->SkeletonID));
    if (row.MoveSpeed > 0) EXPECT_TRUE(WaitUntil([&] { return Lost(foe) > 0; }, 5));

    unit->IsFollower = false;
    unit->KillSelf();
    EXPECT_TRUE(WaitUntil([&] { return !unit->object->IsShown(); }, 3));
    PoolManager::Instance()->RestoreAllPool();
    hero->object->Destroy();
    for (auto* list : {&field.Section->EnemyList, &field.Section->Boss, &field.Stage->Boss, &field.Stage->myTeamList})
      list->clear();
    ++count;
  }
  EXPECT_GT(count, 100);
}

// A crowd moves differently after the slightest change, so several fights count together. The hero stands a little
// farther aside in each.
TEST_F(BrawlTest, FortyEnemiesSpreadOutAndNeitherJitterNorRunOnTheSpot) {
  constexpr int Fights = 9, Kinds[] = {1, 4, 2, 9, 3, 8, 11, 6};
  struct Track {
    Vec2 place, step;
    int turnedAt = -99, overlapsFor = 0, treadsFor = 0;
  };
  int trembles = 0;
  std::vector<int> overlaps, treads;
  for (int fight = 0; fight < Fights; ++fight) {
    const Ref<Player> hero = field.AddHero({34 + 0.01f * float(fight), 6});
    hero->HP = hero->EntireHP = 1e9;
    std::vector<Ref<Player>> enemies;
    for (int i = 0; i < 40; ++i) {
      const Vec2 place{i % 2 ? 29.0f + i % 3 : 41.0f - i % 5 / 4, 1 + float(i) / 4};
      enemies.push_back(field.AddEnemy(Kinds[i % 8], place, 50));
    }
    Wait(4);

    std::vector<Track> tracks(enemies.size());
    int longestOverlap = 0, longestTread = 0;
    for (int frame = 0; frame < 600; ++frame) {
      Wait(Frame);
      for (std::size_t i = 0; i < enemies.size(); ++i) {
        const Ref<Player> enemy = enemies[i];
        Track& track = tracks[i];
        const Vec2 step = PlaceOf(enemy) - std::exchange(track.place, PlaceOf(enemy));
        // A unit trembles if it steps there and back again within a few frames.
        if (step.x * track.step.x + step.y * track.step.y < -0.0001f && !enemy->IsKnockback())
          trembles += frame - std::exchange(track.turnedAt, frame) < 6;
        track.step = step;
        const bool overlaps = std::ranges::any_of(
            enemies, [&](const Ref<Player>& other) { return other != enemy && Gap(other, enemy) < 0.7f; });
        longestOverlap = std::max(longestOverlap, track.overlapsFor = overlaps ? track.overlapsFor + 1 : 0);
        const bool treads = enemy->NormalAnim->Current() == "rush" && step == Vec2() && !enemy->IsKnockback();
        longestTread = std::max(longestTread, track.treadsFor = treads ? track.treadsFor + 1 : 0);
      }
    }
    overlaps.push_back(longestOverlap);
    treads.push_back(longestTread);
    PoolManager::Instance()->RestoreAllPool();
    hero->object->Destroy();
    field.Section->EnemyList.clear();
    field.Stage->myTeamList.clear();
  }
  const auto median = [](std::vector<int>& frames) {
    std::ranges::sort(frames);
    return frames[frames.size() / 2];
  };
  EXPECT_LT(trembles, 10 * Fights);
  EXPECT_LT(median(overlaps), 60);
  EXPECT_LT(median(treads), 20) << "somebody runs on the spot";
}

TEST_F(BrawlTest, FollowersDoNotWaverBetweenTheirLeaderAndTheirTarget) {
  const Ref<Player> hero = field.AddHero({12, 6});
  std::vector<Ref<Player>> followers{field.AddDragon(0)};
  for (const int place : {1, 2, 3}) followers.push_back(field.AddFollower(place, place + 1));
  Brawl brawl(field, 8, {{2, 1}, {22, 11}});
  std::vector<int> turnedAt(followers.size(), -99);
  std::vector<bool> lookedRight(followers.size());
  int wavers = 0;
  for (int frame = 0; frame < 3600; ++frame) {
    hero->HP = hero->EntireHP;
    brawl.Refill();
    Wait(Frame);
    for (std::size_t i = 0; i < followers.size(); ++i) {
      if (followers[i]->LooksRight() == lookedRight[i]) continue;
      lookedRight[i].flip();
      wavers += frame - std::exchange(turnedAt[i], frame) < 8;
    }
  }
  EXPECT_GT(brawl.Fallen(), 40);
  EXPECT_LT(wavers, 45) << "they turn round and back within a few frames";
}

TEST(Brawl, EndsTheSameWayForTheSameSeed) {
  const auto fight = [](int seed) {
    World world;
    RunningGame::Start();
    Sandbox field;
    Random::Seed(seed);
    field.AddHero({12, 6});
    field.AddDragon(0);
    field.AddFollower(1, 4);
    Brawl brawl(field, 8, {{4, 2}, {20, 10}});
    for (int second = 0; second < 20; ++second) {
      RunningGame::Run(1);
      brawl.Refill();
    }
    EXPECT_GT(brawl.Fallen(), 10);
    std::string end;
    world.ForEach<Player>([&](const Player& unit) {
      const Vec2 place = unit.object->WorldPosition();
      end += fmt::format("{}: {} at {} {}\n", unit.CData->ID, unit.HP, place.x, place.y);
    });
    return end;
  };
  const std::string first = fight(7);
  EXPECT_NE(fight(8), first);
  EXPECT_EQ(fight(7), first);
}

TEST_F(BrawlTest, AnHourOfItNeitherFailsNorGrows) {
  // As on a slow phone, which also keeps the test short.
  constexpr int FramesASecond = 30;
  const Ref<Player> hero = field.AddHero({12, 6});
  field.AddDragon(3);
  field.AddFollower(1, 4);
  Brawl brawl(field, 5, {{4, 2}, {20, 10}});
  const auto fight = [&](int minutes) {
    const int before = brawl.Fallen();
    for (int frame = 0; frame < minutes * 60 * FramesASecond; ++frame) {
      hero->HP = hero->EntireHP;
      brawl.Refill();
      world.Step(1.0f / FramesASecond);
    }
    EXPECT_GT(brawl.Fallen() - before, minutes * 20) << "the fight has come to a halt";
  };
  const auto bytesAtRest = [&] {
    // Sounds are unpacked in the background, and ring in real time, each with samples of its own.
    Tasks::WaitForWorkers();
    world.ForEach<AudioSource>([](AudioSource& source) { source.Stop(); });
    return BytesInUse();
  };
  fight(20);
  const std::size_t bytes = bytesAtRest(), components = world.AllOf<Component>().size();
  fight(40);
  // A pool grows a little when more is going on at once than ever before.
  EXPECT_LT(world.AllOf<Component>().size(), components + 300);
  EXPECT_LT(bytesAtRest(), bytes + 200'000);
}

}  // namespace
}  // namespace kestrune
