#include "engine/scene/Template.h"
#include "engine/skeleton/Skeleton.h"
#include "game/town/folk/PathWalkers.h"
#include "game/town/folk/TownBeliever.h"
#include "game/town/folk/TownMoveCharacter.h"
#include "tests/game/town/TownTest.h"

namespace kestrune {

namespace {

using TownFolk = TownTest;

TEST_F(TownFolk, TheyKeepToTheirWaysInRealTime) {
  const auto wanderer = Template::Find("Town/Village/Wanderer")->Make<TownMoveCharacter>(Map().object);
  wanderer->StartMove({5, 5});
  const auto worker = Map().object->GetInChildren<TownWorkerCharacter>();
  const auto spawner = Map().object->GetInChildren<TownBelieverSpawner>();
  const auto watchman = Map().object->GetInChildren<WayPointMover>();
  Time::SetScale(0);
  std::set<std::string> loads;
  float farthest = 0, northmost = -99;
  for (int second = 0; second < 30; ++second) {
    Wait(1);
    const Vec2 offset = Vec2(wanderer->object->LocalPosition()) - Vec2{5, 5};
    EXPECT_TRUE(std::abs(offset.x) <= 1.5f && std::abs(offset.y) <= 0.75f);
    farthest = std::max(farthest, std::abs(offset.x));
    northmost = std::max(northmost, watchman->object->WorldPosition().y);
    loads.emplace(worker->Anim->Current());
  }
  EXPECT_GT(farthest, 0);
  EXPECT_GT(northmost, 11);
  EXPECT_EQ(loads, (std::set<std::string>{"well_empty", "well_full"}));
  int worshippers = 0;
  spawner->object->ForEachInChildren<TownBeliever>([&](TownBeliever& one) { worshippers += one.object->IsShown(); });
  EXPECT_TRUE(worshippers == 1 || worshippers == 2) << worshippers;
}

}  // namespace

}  // namespace kestrune
