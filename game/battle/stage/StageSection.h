#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace kestrune {

class Player;
class Template;

// A part of a battle map with its own enemies, who come in waves.
class StageSection : public Component {
  CONTENT(StageSection);

 public:
  // --- Its area. The borders are markers: what counts is the height of the upper and lower one and how far right the
  // others stand.
  FIELD(Ref<Object>, BorderUp);
  FIELD(Ref<Object>, BoderDown);
  FIELD(Ref<Object>, BorderLeft);
  FIELD(Ref<Object>, BorderRight);
  // A boss that stays this near to a border walks back to the centre.
  FIELD(float, BorderDistance);
  FIELD(Ref<Object>, CenterPos);
  // Where the player's side walks to.
  FIELD(Ref<Object>, Destination);

  // --- Where people stand: the hero at the start, the guide, the thief, and hero, soul and camera after a boss.
  FIELD(Ref<Object>, PlayerSpawnPoint);
  OPTIONAL_FIELD(Ref<Object>, TutorialCharSpawnPoint);
  OPTIONAL_FIELD(Ref<Object>, ThiefSpawnPoint);
  OPTIONAL_FIELD(Ref<Object>, PlayerEndPoint);
  OPTIONAL_FIELD(Ref<Object>, BossAnimPoint);
  OPTIONAL_FIELD(Ref<Object>, BossSceneCamPoint);
  // With one, the camera goes there to watch the gates open.
  OPTIONAL_FIELD(Ref<Object>, CamFocusTransform);
  OPTIONAL_FIELD(std::vector<Ref<Object>>, GuildMemberPoint);
  OPTIONAL_FIELD(std::vector<Ref<Object>>, PVPMyTeamPos);
  OPTIONAL_FIELD(std::vector<Ref<Object>>, EnemyHeroPos);

  // --- What it holds.
  FIELD(bool, IsTutorialStage, false);
  // Its waves, in their order. An endless section and the arena have none that count.
  OPTIONAL_FIELD(std::vector<Ref<class CustomEnemySpawner>>, Spawners);
  FIELD(bool, InfiniteSpawn, false);
  FIELD(bool, IsPVP, false);
  FIELD(int, MaxPortalEnemyCount, 15);
  OPTIONAL_FIELD(Ref<class SectionCoinSpawner>, CoinSpawner);
  FIELD(bool, IsSpawnTotem, false);
  OPTIONAL_FIELD(std::vector<Ref<Object>>, TotemSpawnPoints);
  OPTIONAL_FIELD(Ref<class SectionTrigger>, SectionTrigger);
  OPTIONAL_FIELD(Ref<class TutorialTrigger>, TutorialTrigger);
  OPTIONAL_FIELD(std::vector<Ref<class SectionGate>>, SectionGate);
  OPTIONAL_FIELD(std::vector<Ref<class TimeBaseObstacle>>, TimeBaseObstacles);
  // What falls in an earthquake, and the warning before it.
  OPTIONAL_FIELD(Ref<Template>, StoneFxPrefab);
  OPTIONAL_FIELD(Ref<Template>, AreaObject);

  // How far a place is from the nearest border.
  float BorderGap(Vec2 place) const;

  // --- Its units: all enemies that live, in the order of their coming, and those of special kinds.
  std::vector<Ref<Player>> EnemyList, Boss;
  Ref<Player> Crystal;
  // How many waves have come.
  int spawnWave = 0;

  // Things that can be hit do not count as enemies here.
  bool HasNoEnemy() const;
  bool IsWaveEnded() const;
  bool ShouldUpdateWave() const;
  bool IsCrystalStage() const { return bool(Crystal); }
  bool IsAllBossDead() const;
  int GetAliveBossCount() const;
  double GetAllBossFullHP() const;
  double GetAllBossCurrentHP() const;

  void SpawnEnemy();
  Ref<Player> SpawnOneEnemy(Ref<Template> unit, int cid, Vec3 position);
  // A crystal can be hit again when the last of its guards has gone.
  void RemoveEnemy(const Player& unit);
  void EndWave();
  void AttackHeroAfterTime(float seconds);
  void OpenSectionGate();
  void CloseSectionGate();

 private:
  // By the table of the battle's mode.
  int EnemyLevel() const;
};

}  // namespace kestrune
