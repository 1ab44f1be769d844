#pragma once

#include <unordered_map>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

namespace kestrune {

class Player;
class StageSection;
struct DishData;

// The battle controller of the "Stage" scene. Every load of that scene brings a new one, with all mode flags false.
class StageManager : public Component {
  CONTENT(StageManager);

 public:
  // Nothing while the scene is not loaded.
  static StageManager* Instance();

  FIELD(Ref<Object>, MyTeam);
  FIELD(Ref<Object>, EnemyTeam);
  OPTIONAL_FIELD(Ref<class VirtualCamera>, EventCam);
  // How far from the middle of the map a charge may carry a unit.
  FIELD(float, MaxHorizontalMove, 70);
  FIELD(float, MaxVerticalMove, 14.5f);
  // What floats over units: numbers of three kinds, the banner of a buff and the icon of a skill.
  FIELD(Ref<class Template>, TextEffectPrefab);
  FIELD(Ref<class Template>, HeroTextEffectPrefab);
  FIELD(Ref<class Template>, CriTextEffectPrefab);
  FIELD(Ref<class Template>, BuffTextPrefab);
  FIELD(Ref<class Template>, UsingSkillObj);

  bool IsDungeon = false, IsPVP = false, IsTower = false, IsGuildBoss = false, IsGuildDungeon = false;
  bool IsBossStage = false;
  int TowerFloor = 0, CurrentSectionIndex = 0, TransformationCoin = 0;
  double GuildDungeonDamage = 0;
  Ref<Player> Hero, PVPHero;
  std::vector<Ref<Player>> myTeamList, PVPEnemyList, Boss;
  Ref<class MapData> SelectedMap;
  // What the player ate for this battle; null for nothing.
  const DishData* usedDish = nullptr;
  // The marks that are shown on units, one for each at most.
  std::unordered_map<Player*, Ref<Object>> TargetMarks;
  bool IsBossSoulAnim = false, IsStartFromFirst = false;

  // The section that is fought in; nothing without a map.
  Ref<class StageSection> CurrentSection() const;

  void StartStage(bool isDungeon);
  void StartTower(int floor);
  void StartGuildBoss();
  void StartGuildDungeon();
  void StartPVPStage();
  void StartPVPCombat();
  void StopActivatedCoroutines();

  bool IsTutorialSection();
  bool ShouldShowDishSelect();
  void UseDish(const DishData& dish);
  void HealHero();
  void StartAIForTutorialEnd();
  Ref<Player> GetFollower(int idx, Ref<Player> followTarget);
  Ref<Player> GetAliveBoss() const;
  // A close-up through the event camera while the game stands still.
  void ZoomInToPlayer(float waitTime);
  Ref<Player> SpawnOneEnemy(Ref<class Template> unit, int characterId, Vec3 position);
  void SpawnSuicidedFollower(Ref<Player> follower, int followerIdx, int coworkerId);
  void AddDropCoin(Vec3 position, double amount, bool isDungeonCoin);
  void AddDropIngredientItem(int id);
  void StartBossSoulAnim(int cid, bool isMidBoss);
  void RespawnAfterTime(Ref<Player> unit);
  void OnEnemyDieEvent(Ref<Player> unit);
};

}  // namespace kestrune
