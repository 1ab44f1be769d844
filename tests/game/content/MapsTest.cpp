#include <gtest/gtest.h>

#include "engine/navigation/NavAgent.h"
#include "engine/navigation/NavMesh.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "engine/skeleton/Skeleton.h"
#include "game/battle/stage/BossTrigger.h"
#include "game/battle/stage/CustomEnemySpawner.h"
#include "game/battle/stage/MapData.h"
#include "game/battle/stage/SectionCoinSpawner.h"
#include "game/battle/stage/SectionGate.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/StageSection.h"
#include "game/battle/stage/SummonPortal.h"
#include "game/battle/stage/TutorialTrigger.h"
#include "game/data/CharacterId.h"
#include "game/data/GameData.h"
#include "game/data/Sections.h"
#include "game/data/records/CharacterData.h"
#include "game/data/records/LocalizeData.h"
#include "game/data/records/StageData.h"
#include "harness/RunningGame.h"

namespace kestrune {
namespace {

// Runs for each map that a stage is played on.
class ContentMaps : public testing::Test {
 protected:
  void ForEachMap(const std::function<void(MapData&)>& check) {
    int last = 0;
    for (const StageData& stage : tables->TableDataDic<StageData>()) last = std::max(last, stage.MapIdx);
    for (int index = 0; index <= last; ++index) {
      const std::string path = "Map/Map" + std::to_string(index + 1);
      SCOPED_TRACE(path);
      const World world;
      const Ref<MapData> map = Template::Find(path)->Make<MapData>();
      EXPECT_EQ(map->Index, index);
      walker = Object::Make("Walker")->Add<NavAgent>();
      walker->Stop();
      check(*map);
    }
  }

  bool Leads(const Ref<Object>& from, const Ref<Object>& to) {
    walker->Warp(from->WorldPosition());
    walker->SetDestination(to->WorldPosition());
    for (int frame = 0; frame < 30 && walker->State() == NavAgent::PathState::None; ++frame) World::Get().Step(0.02f);
    return walker->State() == NavAgent::PathState::Complete && NavMesh::NearestPoint(to->WorldPosition(), 0.1f);
  }

  const Held<GameData> tables = RunningGame::Tables();
  Ref<NavAgent> walker;
};

std::vector<SpawnData> Foes(const StageSection& section) {
  std::vector<SpawnData> foes;
  for (const Ref<CustomEnemySpawner>& wave : section.Spawners)
    foes.insert(foes.end(), wave->SpawnData.begin(), wave->SpawnData.end());
  return foes;
}

TEST_F(ContentMaps, HaveTenSectionsWithTheirBosses) {
  ForEachMap([&](MapData& map) {
    EXPECT_TRUE(tables->GetTableDataByID<LocalizeData>(map.MapNameKey));
    EXPECT_EQ(bool(map.TutorialSection), map.Index == 0);
    ASSERT_EQ(map.StageSection.size(), 10u);
    const Ref<StageManager> stage = Template::Find("Battle/Controller")->Make<StageManager>();
    EXPECT_LE(-map.PlayerSpawnPoint->WorldPosition().x, stage->MaxHorizontalMove);
    EXPECT_EQ(map.StageSection[0]->BorderUp->WorldPosition().y, stage->MaxVerticalMove);
    EXPECT_EQ(map.StageSection[0]->BorderLeft->WorldPosition().x, -map.StageSection[9]->BorderRight->WorldPosition().x);
    for (int i = 0; i < 10; ++i) {
      const StageSection& section = *map.StageSection[i];
      SCOPED_TRACE(section.object->Name);
      std::vector<int> bosses;
      for (const SpawnData& foe : Foes(section)) {
        const CharacterData* row = tables->GetTableDataByID<CharacterData>(foe.EnemyCID);
        ASSERT_TRUE(row) << foe.EnemyCID;
        EXPECT_EQ(foe.IsBoss, row->PlayerType == PlayerType::Boss) << foe.EnemyCID;
        if (foe.IsBoss) bosses.push_back(foe.EnemyCID);
        if (foe.EnemyCID == CharacterId::SummoningGate)
          EXPECT_FALSE(foe.EnemyPrefab->Make<SummonPortal>()->EnemyList.at(map.Index).SummonList.empty());
      }
      EXPECT_FALSE(Foes(section).empty());
      EXPECT_EQ(bool(section.TutorialTrigger), i != StageBossSection);
      const Ref<BossTrigger> trigger = section.SectionTrigger->Get<BossTrigger>();
      ASSERT_EQ(bool(trigger), i == MidBossSection || i == StageBossSection);
      ASSERT_EQ(bool(trigger), !bosses.empty());
      if (!trigger) continue;
      EXPECT_EQ(trigger->MidBossTrigger, i == MidBossSection);
      // The game takes the second boss in the stage's list for that of the last section, so the mid boss must be alone.
      if (i == MidBossSection) EXPECT_EQ(bosses.size(), 1u);
      EXPECT_TRUE(section.PlayerEndPoint && section.BossAnimPoint && section.BossSceneCamPoint);
      EXPECT_EQ(bool(trigger->TreeBuff), bosses[0] == CharacterId::Golem);
      EXPECT_EQ(bool(trigger->ReaperMotion), bosses[0] == CharacterId::Reaper);
      EXPECT_EQ(bool(trigger->SpiderMotionEffect), bosses[0] == CharacterId::SpiderQueen);
      EXPECT_EQ(trigger->KrakenMotion && trigger->KrakenMotionEffect, bosses[0] == CharacterId::Kraken);
      EXPECT_EQ(bool(trigger->EventCamPoint), bosses[0] == CharacterId::Troll || bosses[0] == CharacterId::Kraken);
      if (bosses[0] == CharacterId::Troll) EXPECT_TRUE(bosses.size() == 3 && trigger->TrollRock.size() == 3);
    }
  });
}

TEST_F(ContentMaps, LeadToEveryPoint) {
  ForEachMap([&](MapData& map) {
    std::vector<Ref<StageSection>> sections = map.StageSection;
    if (map.TutorialSection) sections.insert(sections.begin(), map.TutorialSection);
    Ref<Object> from = map.PlayerSpawnPoint;
    for (const Ref<StageSection>& section : sections) {
      std::vector<Ref<Object>> points = section->TotemSpawnPoints;
      points.insert(points.end(), {section->Destination, section->PlayerSpawnPoint, section->ThiefSpawnPoint});
      if (section->BossAnimPoint) points.insert(points.end(), {section->BossAnimPoint, section->PlayerEndPoint});
      for (const SpawnData& foe : Foes(*section)) points.push_back(foe.spawnPoint);
      if (section->CoinSpawner)
        for (const CoinData& coin : section->CoinSpawner->CoinDatas) points.push_back(coin.spawnPoint);
      for (const Ref<Object>& point : points) {
        EXPECT_TRUE(Leads(from, point)) << point->Path();
        EXPECT_TRUE(map.MapCollider->Bounds().Contains(point->WorldPosition())) << point->Path();
      }
      from = section->Destination;
    }
  });
}

TEST_F(ContentMaps, HoldTheHeroInASectionUntilItsGatesOpen) {
  ForEachMap([&](MapData& map) {
    for (std::size_t i = 0; i < map.StageSection.size(); ++i) {
      const StageSection& section = *map.StageSection[i];
      SCOPED_TRACE(section.object->Name);
      // A hero who starts here must walk through the trigger, as no way leads around it. No foe sees him before.
      const Rectangle trigger = section.SectionTrigger->Get<Collider>()->Bounds();
      EXPECT_LT(section.PlayerSpawnPoint->WorldPosition().x, trigger.min.x - 1);
      EXPECT_GT(section.Destination->WorldPosition().x, trigger.max.x);
      EXPECT_LE(trigger.min.y, section.BoderDown->WorldPosition().y);
      EXPECT_GE(trigger.max.y, section.BorderUp->WorldPosition().y);
      for (const SpawnData& foe : section.Spawners.at(0)->SpawnData)
        EXPECT_GT(foe.spawnPoint->WorldPosition().x - section.BorderLeft->WorldPosition().x + 3,
                  tables->GetTableDataByID<CharacterData>(foe.EnemyCID)->FindRange);

      std::vector<Ref<Object>> outside{section.PlayerSpawnPoint};
      if (i + 1 < map.StageSection.size()) outside.push_back(map.StageSection[i + 1]->PlayerSpawnPoint);
      for (const Ref<SectionGate>& gate : section.SectionGate) gate->CloseSectionGate();
      for (const Ref<Object>& point : outside) EXPECT_FALSE(Leads(section.Destination, point));
      for (const Ref<SectionGate>& gate : section.SectionGate) {
        gate->OpenSectionGate();
        for (const std::string& animation : {gate->OpenAnim, gate->IdleAnim, gate->CloseAnim})
          EXPECT_TRUE(gate->Get<Skeleton>()->Has(animation));
      }
      for (const Ref<Object>& point : outside) EXPECT_TRUE(Leads(section.Destination, point));
    }
  });
}

}  // namespace
}  // namespace kestrune
