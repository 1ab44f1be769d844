#pragma once

#include <map>
#include <unordered_map>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"
#include "game/battle/units/NumberRoom.h"
#include "game/data/Item.h"

namespace kestrune {

class DropItem;
class Player;
class StageSection;
class Template;
struct DishData;
struct NewMapQuestData;
struct TransformationDataContainer;

// What hero and boss soul say to each other, in turns: four localised texts, the hero's first.
struct ClearSpeech {
  RECORD(ClearSpeech);

  FIELD(std::vector<int>, SpeechKey);
};

// The battle controller of the "Stage" scene. Every load of that scene brings a new one, with all mode flags false.
class StageManager : public Component {
  CONTENT(StageManager);

 public:
  // Null while the scene is not loaded.
  static StageManager* Instance();

  FIELD(Ref<Object>, MyTeam);
  FIELD(Ref<Object>, EnemyTeam);
  FIELD(Ref<class VirtualCamera>, EventCam);
  // How far from the middle of the map a charge may carry a unit.
  FIELD(float, MaxHorizontalMove, 70);
  FIELD(float, MaxVerticalMove, 14.5f);

  // --- Units. The followers stand in the order of the coworker table.
  FIELD(Ref<Template>, PlayerPrefab);
  FIELD(Ref<Template>, EnemyPlayerPrefab);
  FIELD(Ref<Template>, EnemyPrefab);
  FIELD(std::vector<Ref<Template>>, FollowerPrefab);
  FIELD(Ref<Template>, TutorialChar);
  FIELD(std::vector<Ref<class SkeletonData>>, TutorialCharAnims);

  // --- What floats over units: numbers of three kinds, the banner of a buff and the icon of a skill.
  FIELD(Ref<Template>, TextEffectPrefab);
  FIELD(Ref<Template>, HeroTextEffectPrefab);
  FIELD(Ref<Template>, CriTextEffectPrefab);
  FIELD(Ref<Template>, BuffTextPrefab);
  FIELD(Ref<Template>, UsingSkillObj);
  FIELD(Ref<Template>, DishBuffPrefab);

  // --- Pickups and boxes.
  FIELD(Ref<Template>, DropCoinPrefab);
  FIELD(Ref<Template>, DropExpPrefab);
  FIELD(Ref<Template>, DropFarmingPrefab);
  FIELD(Ref<Template>, DropIngredientPrefab);
  FIELD(Ref<Template>, DropPotionPrefab);
  FIELD(Ref<Template>, DropItemBoxPrefab);
  FIELD(Ref<Template>, DropRouletteCoinPrefab);
  FIELD(Ref<Template>, DungeonSpeedPrefab);
  FIELD(Ref<Template>, DungeonRangePrefab);
  FIELD(Ref<Template>, DungeonMagnetPrefab);
  FIELD(Ref<Template>, SectionCoinPrefab);
  FIELD(Ref<Template>, StageBoxPrefab);
  FIELD(Ref<Template>, ClearBoxPrefab);

  // For an earthquake in a section that has no stones of its own.
  FIELD(Ref<Template>, StoneFxPrefab);
  FIELD(Ref<Template>, AreaObject);

  // --- The scene after a boss. The speeches go by the stage, and begin anew after PerSpeech stages.
  FIELD(Ref<Template>, BossSoulPrefab);
  FIELD(std::vector<ClearSpeech>, ClearSceneSpeech);
  FIELD(std::vector<ClearSpeech>, MidBossClearSceneSpeech);
  FIELD(int, PerSpeech, 15);

  // --- The mode. Without any of these flags it is a normal stage.
  bool IsDungeon = false, IsPVP = false, IsTower = false, IsGuildBoss = false, IsGuildDungeon = false;
  bool IsNormalStage() const { return !IsDungeon && !IsPVP && !IsTower && !IsGuildBoss && !IsGuildDungeon; }
  // The stage's deck fights; the other modes have decks of their own.
  bool UsesStageDeck() const { return IsNormalStage() || IsDungeon; }
  // The fight of that mode has begun.
  bool TowerStart = false, GuildBossStart = false, GuildDungeonStart = false;
  int TowerFloor = 0, GuildDungeonStep = 0;
  double GuildDungeonDamage = 0;

  // --- The battle.
  Ref<class MapData> SelectedMap;
  // -1 until the hero has entered the first section.
  int CurrentSectionIndex = 0;
  int TransformationCoin = 30;
  bool IsBossStage = false, IsBossSoulAnim = false, IsStartFromFirst = false;
  // A boss of a normal stage has fallen, and its soul has yet to speak: the hero waits.
  bool IsBossDown = false;
  // UserData::CurrentStage when a normal stage began: the death of its last boss raises that before the soul speaks.
  int FoughtStage = 0;
  // The chapter that has ended with the stage's last boss; null for none.
  const NewMapQuestData* FinishedChapter = nullptr;
  Ref<Player> Hero, PVPHero;
  // On a normal stage the mid boss, or an empty entry, and then the stage's bosses.
  std::vector<Ref<Player>> Boss;
  std::vector<Ref<Player>> myTeamList, PVPEnemyList, GuildMemberList;
  // The enemies of a guild dungeon by step; its enemy heroes, and their dragons at the same index.
  std::map<int, std::vector<Ref<Player>>> GuildDungeonEnemyDic;
  std::vector<Ref<Player>> EnemyHeros, EnemyDragons;
  // The pickups that a magnet pulls in.
  std::vector<Ref<DropItem>> dropItems;
  // What the player ate for this battle; null for nothing.
  const DishData* usedDish = nullptr;
  // The hero is eating it: the start of the battle waits.
  bool onUseDish = false;
  // The marks that are shown on units, one for each at most.
  std::unordered_map<Player*, Ref<Object>> TargetMarks;
  class NumberRoom NumberRoom;

  // The section that is fought in; null without a map.
  Ref<StageSection> CurrentSection() const;
  bool IsTutorialSection() const;
  Ref<Player> GetAliveBoss() const;

  // --- The result. The first one holds: whoever ends a battle asks here before it pays, posts or loads anything.
  enum class Outcome { Open, Won, Lost };
  Outcome Result = Outcome::Open;
  // False when the battle is lost already.
  bool Win();
  // False when the battle is decided already.
  bool Lose();

  // --- Starts; one for each load of the scene.
  void StartStage(bool isDungeon);
  void StartTower(int floor);
  void StartGuildBoss();
  void StartGuildDungeon();
  void StartPVPStage();
  void StartPVPCombat();
  // Makes that template the selected map, and confines the cameras to it.
  void LoadMap(const std::string& path);
  void StopActivatedCoroutines() { StopAllRoutines(); }

  // --- The player's side.
  void SpawnPlayer();
  // The data of the dragon that fights in this mode; null for none.
  const TransformationDataContainer* DragonKind() const;
  void SpawnDragon();
  void SpawnFollower();
  Ref<Player> GetFollower(int idx, Ref<Player> followTarget);
  void SpawnSuicidedFollower(Ref<Player> follower, int followerIdx, int coworkerId);
  void StopAIForTutorial();
  void StartAIForTutorialEnd();
  // The player's side and the enemies of the current section.
  void StopAllAI();
  void HealHero();
  bool ShouldShowDishSelect();
  void UseDish(const DishData& dish);
  Routine UseDishRoutine();

  // --- The arena.
  void UpdateLocalPlayerPVPSkills();
  int GetPVPWinPoint() const;
  int GetPVPLosePoint() const;

  // --- Enemies and what lies in their sections.
  // Makes the units that SpawnEnemy will need, a frame for each section: all at once would take too long for one.
  Routine MakeFirstWaves();
  void SpawnEnemy();
  // In the current section, at the level of the normal stage in every mode.
  Ref<Player> SpawnOneEnemy(Ref<Template> unit, int characterId, Vec3 position);
  void RespawnAfterTime(Ref<Player> unit);
  void OnEnemyDieEvent(Ref<Player> unit);
  // The last section of a dungeon ends it.
  void OnSectionCleared();
  void SpawnSectionCoin();
  void SpawnTotem();
  void SpawnOtherSectionsTotem();
  Ref<class StageBox> SpawnBox(Vec3 position);

  // --- Drops. The first three roll whether anything drops.
  void AddDropCoin(Vec3 position, double amount, bool isDungeonCoin);
  void AddDropItem(Vec3 position);
  void AddFarmingItem(Vec3 position);
  Ref<class DropFarmingItem> AddDropFarmingItem(Vec3 position, Item itemType);
  void AddDropBox(Vec3 position, bool isRewardBox);
  void AddDungeonSpeedItem(Vec3 position);
  void AddDungeonRangeItem(Vec3 position);
  void AddDungeonMagnetItem(Vec3 position);
  // The caller places these and sets them in motion.
  Ref<DropItem> AddDropFarmingItem(Item itemType);
  Ref<DropItem> AddDropIngredientItem(int id);
  Ref<DropItem> AddDropPotion();

  // --- Scenes of the event camera.
  // A slowed close-up of a boss that has fallen, and then the action.
  void ZoomInToBoss(Ref<Player> boss, Action clearAction);
  // A close-up while the game stands still.
  void ZoomInToPlayer(float waitTime);
  void StartBossSoulAnim(int cid, bool isMidBoss);

  // --- One unit of the player's side, set up and listed, without the dissolve. Each place in the buff order delays a
  // follower's first buff by two seconds.
  Ref<Player> Enlist(Ref<Player> unit, int characterId, int level);
  Ref<Player> AddHero(Vec3 position, int level);
  Ref<Player> AddDragon(int dragonIdx, int level);
  Ref<Player> AddFollower(int coworkerId, int followerIdx, int level, int buffOrder);
};

}  // namespace kestrune
