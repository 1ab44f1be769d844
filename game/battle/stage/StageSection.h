#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "game/battle/stage/PVPSet.h"

namespace kestrune {

class Player;
class Template;
enum class Tutorial : int;

// What holds the player's side back until a step of a guild dungeon is wiped out.
struct GuildDungeonBarricade {
  RECORD(GuildDungeonBarricade);

  FIELD(Ref<Object>, CamFocusPoint);
  OPTIONAL_FIELD(Ref<Object>, Barricade);
  // Each on an object with a navigation gate.
  FIELD(std::vector<Ref<class Skeleton>>, BarricadeAnims);
};

// A part of a battle map with its own enemies, who come in waves.
class StageSection : public Component {
  CONTENT(StageSection);

 public:
  // --- Its area. The borders are markers: only y counts for the upper and the lower one, only x for the others.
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
  // If it is set, the camera goes there to watch the gates open.
  OPTIONAL_FIELD(Ref<Object>, CamFocusTransform);
  OPTIONAL_FIELD(std::vector<Ref<Object>>, GuildMemberPoint);
  OPTIONAL_FIELD(std::vector<Ref<Object>>, PVPMyTeamPos);
  OPTIONAL_FIELD(Ref<Object>, Judge);
  OPTIONAL_FIELD(std::vector<Ref<Object>>, EnemyHeroPos);

  // --- What it holds.
  FIELD(bool, IsTutorialStage, false);
  // Its waves, in their order. Endless sections, the tower and the arena use only the first entry.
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
  // Appears when the section is cleared.
  OPTIONAL_FIELD(Ref<Object>, Chest);
  // --- Its events. What falls in an earthquake and from the tower's ceiling, each with the warning before it.
  OPTIONAL_FIELD(Ref<Template>, StoneFxPrefab);
  OPTIONAL_FIELD(Ref<Template>, AreaObject);
  OPTIONAL_FIELD(Ref<Template>, BombPrefab);
  OPTIONAL_FIELD(Ref<Template>, BombAreaObject);
  // The ancient dragon, its blast and the warning, and the seconds between two strikes.
  OPTIONAL_FIELD(Ref<Template>, SkeletonObj);
  OPTIONAL_FIELD(Ref<Template>, SkeletonEffectObj);
  OPTIONAL_FIELD(Ref<Template>, AreaFx);
  FIELD(float, AncientDragonCoolDown, 30);
  // A guild dungeon has a barricade for each step.
  FIELD(int, TotalGuildDungeonStep);
  FIELD(std::vector<GuildDungeonBarricade>, GuildDungeonBarricades);
  OPTIONAL_FIELD(Ref<Object>, SiegeDragonPos);
  // One for each of EnemyHeroPos.
  FIELD(std::vector<PVPSet>, EnemyHeroSets);

  // In the map's list; -1 for the tutorial section.
  int Index() const;
  // How far a place is from the nearest border.
  float BorderGap(Vec2 place) const;
  // The place or, while its gates are closed, the nearest one between them.
  Vec3 BetweenGates(Vec3 place) const;

  // --- Its units: all enemies that live, in the order of their coming, and those of special kinds.
  std::vector<Ref<Player>> EnemyList, Boss;
  Ref<Player> Crystal;
  // How many waves have come.
  int spawnWave = 0;

  // Things that can be hit do not count as enemies here.
  bool HasNoEnemy() const;
  bool IsWaveEnded() const;
  bool ShouldUpdateWave() const;
  bool IsAllBossDead() const;
  int GetAliveBossCount() const;
  double GetAllBossFullHP() const;
  double GetAllBossCurrentHP() const;
  // Includes the enemies that portals have yet to summon.
  int GetAliveEnemyCount() const;

  // Reads what its units and their attacks look like, in the background.
  void ReadAhead() const;
  // Has the units of the first wave ready for SpawnEnemy.
  void MakeFirstWave() const;
  // The next wave, if there is one.
  void SpawnEnemy();
  // At the level of the battle's mode, unless one is given.
  Ref<Player> SpawnOneEnemy(Ref<Template> unit, int cid, Vec3 position);
  Ref<Player> SpawnOneEnemy(Ref<Template> unit, int cid, Vec3 position, int level);
  // The level of its enemies on the player's normal stage.
  int StageLevel() const;
  // Takes the unit out of EnemyList. A crystal that is left there alone can be hit from then on.
  void RemoveEnemy(const Player& unit);
  // After an enemy has gone: the next wave comes, or the gates open and the controller hears that it is cleared.
  void AdvanceAfter(const Player& gone);
  void Advance(bool mayClear);
  // The enemies of a section that is still far ahead do nothing, and cost next to nothing.
  void SetDormant(bool dormant);
  // Drops the waves that are left and kills all enemies.
  void EndWave();
  void AttackHeroAfterTime(float seconds);

  // --- The way through it.
  void OpenSectionGate();
  void CloseSectionGate();
  void EnableTutorial();
  void TriggerTutorial(Tutorial tutorial);
  void DestroySectionTrigger();

  // --- What lies about. The hero collects the start coins before the fight.
  std::vector<Ref<class SectionCoin>> SectionCoinList, StartSectionCoinList;
  Ref<class TransformationTotem> TransformationTotem;
  // Whether a totem is ready for use.
  bool HasTotem() const;
  void SpawnSectionCoin();
  void SpawnTotem();

  // --- Events.
  void SpawnInfinite();
  // On a circle around the target or, when that is dead or gone, on an edge of the section.
  Vec3 GetRandomSpawnPos(Ref<Player> target, float dist) const;
  void SpawnThief();
  void DoDropTowerBomb();
  void DoEarthQuake(Ref<Player> boss);
  void DoAncientDragonRoutine();
  void ZoomInToBarricade();

  void OnCreate() override;
  void OnStart() override;

 private:
  int EnemyLevel() const;
  void SpawnTowerFloor();
  Ref<Player> SpawnFrom(const struct SpawnData& data);
  void AddBoss(Ref<Player> unit);
  Routine SectionClearRoutine();
  Routine SpawnInfiniteRoutine();
  Routine AncientDragonRoutine();
  Routine SummonAncientDragon();

  bool isCleared = false, isDormant = false, spawnsInfinitely = false, onAncientDragon = false;
};

}  // namespace kestrune
