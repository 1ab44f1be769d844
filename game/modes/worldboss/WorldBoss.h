#pragma once

#include <array>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

namespace kestrune {

class BattleUI;
class Player;
class Template;
class WorldBossPlayer;

// The controller of the "WorldBoss" scene: a race for damage against a boss that comes back stronger whenever it is
// beaten. The scene has a StageManager too, without a map, for what units and skills ask of it.
class WorldBoss : public Component {
  CONTENT(WorldBoss);

 public:
  // Null while the scene is not loaded.
  static WorldBoss* Instance();

  FIELD(Ref<class WorldBossUI>, UI);
  // Its collider bounds the camera.
  FIELD(Ref<Object>, WorldBossField);
  // The view looks past the hero, up at the boss.
  FIELD(Vec2, ViewOffset);
  FIELD(Ref<Object>, JoyStickCanvas);
  FIELD(Ref<class VirtualJoyStick>, JoyStick);
  FIELD(Ref<class VirtualCamera>, EventCam);
  // While it is set, the overlay's close button does nothing.
  FIELD(bool, IsLoading);

  // --- Units. The dragons stand in the order of their data.
  FIELD(Ref<Template>, HeroPrefab);
  FIELD(std::vector<Ref<Template>>, DragonPrefabs);
  FIELD(std::vector<Vec3>, PlayerSpawnPoints);
  FIELD(Ref<Object>, MyTeam);
  FIELD(Ref<Object>, EnemyTeam);
  FIELD(Ref<class CustomEnemySpawner>, Spawner);

  // --- What the patterns show.
  FIELD(Ref<Template>, HorizontalSkillWarning);
  FIELD(Ref<Template>, VerticalBossSkillWarning);
  FIELD(Ref<Template>, BossLaserFx);
  FIELD(Ref<Template>, BossLaserShadowFx);
  FIELD(Ref<Template>, BossLaserAnimFx);
  FIELD(Ref<Template>, BossFireFx);
  FIELD(Ref<Template>, BossShockWaveAnimFx);
  FIELD(Ref<Template>, ShockWaveHitFx);

  std::vector<Ref<Player>> MyTeamList, EnemyList;
  Ref<WorldBossPlayer> Boss, Crystal;
  Vec3 originBossPos;

  // What each unit of the player's side has dealt, by character id: the hero first, then the dragons in deck order.
  struct DamageEntry {
    int characterId = 0;
    double damage = 0;
  };
  std::vector<DamageEntry> DamageDic;

  BattleUI& Overlay() const;

  // --- The start. StartFight also fades the screen in.
  void StartFight();
  void InitBattleField();
  Routine StartFightRoutine();
  bool GameStart() const { return gameStart; }

  void SpawnPlayers();
  void SpawnDragon();
  void SpawnEnemy();
  Ref<WorldBossPlayer> SpawnOneEnemy(Ref<Template> source, int characterId, Vec3 position);
  static std::array<int, 3> GetRandomCoworkerList();

  // --- The fight.
  // The damage of clones and summons counts as the hero's.
  void CountDamage(const Player& instigator, double power);
  void OnEnemyDieEvent(Ref<Player> unit);
  // The boss can be hurt once it stands alone.
  void CheckUpdateDragonPhase();
  void StopAllAI();

  // --- The endings. Only the first one counts, and nobody is hurt after it.
  bool IsOver() const { return fightOver; }
  // The time is up, or the boss is dead.
  void EndWithResult();
  void EndByHeroDeath();
  // Ends the fight without report and reward.
  void Leave();

  // --- The boss's patterns.
  enum class Pattern { Fire, Laser, ShockWave };
  // The roll is from 0 to 9.
  Pattern ChoosePattern(int roll) const;
  void DOBossPattern();
  Routine BossFireRoutine();
  Routine BossLaserRoutine();
  Routine BossShockWaveRoutine();
  void DestroyBossStool();
  Routine DestroyBossStoolRoutine();
  // A slowed close-up of the fallen boss.
  void ZoomInToBoss(Ref<Player> boss, Action clearAction);
  Routine HilightBossRoutine(Ref<Player> boss, Action clearAction);

 private:
  Ref<WorldBossPlayer> AddFollower(Ref<Template> source, Ref<WorldBossPlayer> leader, int followerIdx, int characterId,
                                   int level);
  void SetUpBoss(Ref<WorldBossPlayer> unit);
  // False when the fight is over already.
  bool StopFight();
  // Pays and reports the fight. Returns the action that goes back to the stage and shows the rewards.
  Action Settle();
  void ReturnToStage(Action onArrival);
  const Player* PatternTarget() const;
  void EndPattern();

  bool gameStart = false, fightOver = false;
};

}  // namespace kestrune
