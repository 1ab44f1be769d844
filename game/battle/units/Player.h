#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Color.h"
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"
#include "game/battle/units/ActionState.h"
#include "game/battle/units/PlayerType.h"
#include "game/growth/hero/HeroClass.h"
#include "game/rules/StatType.h"

namespace kestrune {

class PVPPlayerData;
class Template;
struct CharacterData;
struct CharacterResourceData;

// Every unit of a battle: heroes, their dragons and followers, enemies, bosses, summons and things that can be hit.
// Whoever spawns one sets what it is, where it belongs and whom it follows, and then sets it up from a row of the
// character table. Units come from the pool and return to it when they die.
class Player : public Component {
  CONTENT(Player);

 public:
  // --- What it is.
  FIELD(bool, IsHero);
  FIELD(bool, IsEnemy);
  FIELD(bool, IsBoss);
  FIELD(bool, IsElite);
  // Followers take no damage. The dragons of other heroes are followers too.
  FIELD(bool, IsFollower);
  FIELD(bool, IsDragon);
  // The player's own; the stick steers them.
  FIELD(bool, IsLocalPlayer);
  FIELD(bool, IsLocalDragon);
  FIELD(bool, IsLocalFollower);
  bool IsClone = false;
  enum PlayerType PlType {};
  enum HeroClass HeroClass {};
  int CharacterLevel = 0;
  const CharacterData* CData = nullptr;
  const CharacterResourceData* RData = nullptr;
  // The place in the formation, 0 for the dragon, and the row of the coworker table.
  int FollowerIdx = 0, CoworkerID = -1;
  // Respawned some time after its death.
  bool SpawnAfterTime = false;
  Vec3 firstSpawnPos;
  Ref<class StageSection> PlayerSection;

  // --- What it does.
  enum ActionState ActionState {};
  Ref<Player> Target;
  // The hero that a follower or dragon belongs to.
  Ref<Player> FollowTarget;
  // A scripted animation runs; the behaviour tree waits.
  bool OnAnimSequence = false;
  bool IsTransform = false;
  // Swings and attacks since the last skill.
  int HeroAttackStack = 0, DragonAttackStack = 0;

  // --- Stats. Chances, damage bonuses and buffs are in percent.
  double HP = 0, EntireHP = 0, DEF = 0;
  // An attack rolls between them.
  double MinAtkPower = 0, MaxAtkPower = 0;
  float CRI = 0, CRIDmg = 0, Accuracy = 0, Avoidance = 0, SkillDmg = 0;
  float AttackRange = 4, OriginAttackRange = 4, MoveSpeed = 4, OriginMoveSpeed = 4;
  float CharacterSize = 1;
  // Seconds from one attack to the next, and until the next.
  float OriginAttackDelay = 0, AttackDelay = 0;
  // How many one attack hits at most.
  FIELD(int, MaxAttack, 5);
  // Buffs for a time, one for each StatType.
  float AtkBuff = 0, HPBuff = 0, DEFBuff = 0, CriBuff = 0, CriDmgBuff = 0, BossDmgBuff = 0, SkillDmgBuff = 0,
        EvasionBuff = 0, AccuracyBuff = 0, SkillCoolDownBuff = 0, DragonATKBuff = 0, DragonHPBuff = 0,
        DragonDEFBuff = 0, PATKBuff = 0, PHPBuff = 0, PDEFBuff = 0, PCRIDMGBuff = 0, PSKILLDMGBuff = 0,
        PEVASIONBuff = 0, PACCURACYBuff = 0;

  void InitPlayerData(const CharacterData& cData, int level);
  void UpdatePlayerData(int level);
  void InitPVPPlayerData(const PVPPlayerData& pData, const CharacterData& cData);
  void InitPVPDragonData(const PVPPlayerData& pData, const CharacterData& cData);
  // Work out the stats of a hero of the player's side, or of a dragon, anew; they do nothing for others.
  void ApplyPlayerBonusStat();
  void ApplyDragonBonusStat();
  float GetDishBuff(StatType type) const;
  float GetTimeBuff(StatType type) const;
  void AddTimeBuff(int buffKey, StatType statType, float buff, float duration, Object* above);

  // --- Seconds left of what was done to it.
  float StunTime = 0, KnockBackTime = 0, FreezeTime = 0, AirbornTime = 0;
  double FreezeDamage = 0;
  Vec3 knockbackDestPos;
  FIELD(bool, Invincible);
  FIELD(bool, IgnoreKnockback);
  FIELD(bool, ImuneAirBorne);
  bool IsFreeze = false, IsPoisoned = false;
  // How many skills shield it at present: every hit does 0.
  int ShieldCount = 0;

  bool IsDead() const { return HP <= 0; }
  bool IsStun() const { return StunTime > 0; }
  bool IsKnockback() const { return KnockBackTime > 0; }
  bool IsShield() const { return ShieldCount > 0; }
  bool OnAvoidAction() const { return AvoidTime > 0; }
  bool HasProjectile() const;
  // Stands firm: no stun, no freeze and no push.
  bool IsNoneMovable() const;
  bool IsJoystickControlCharacter() const { return IsLocalPlayer || IsLocalFollower || IsLocalDragon; }

  // --- Damage. The unit that is hit decides what comes of it; callers give the raw damage and their critical chance.
  Event<> OnDie;
  virtual void AddDamage(double damage, float criPercent, Ref<Player> instigator, bool playSfx, bool selfKill);
  virtual void AddDamageText(int power, Color color);
  virtual void DieEvent();
  void AddHeal(int healAmount, Ref<Player> instigator);
  // So many hits, `tick` seconds apart; a new call replaces the running one.
  void AddDotDamage(double damage, int time, float tick, Ref<Player> instigator, Action completeAction,
                    Ref<Template> dotFx);
  void StopDotDamage();
  void AddStun(float stunTime, float prob);
  void AddFreeze(float freezeTime, double damage, Ref<Player> executor);
  void AddKnockBack(Vec3 dir, float time, float power);
  void AddResistanableKnockback(Vec3 dir, float time, float power);
  void SetSpawnInvincible();
  void KillSelf();
  void OnSuicideAttack();
  void ReinforceSelf();
  Routine ReinforceRoutine();

  // --- Movement.
  OPTIONAL_FIELD(Ref<class NavAgent>, NavMeshAgent);
  // Shown while a hero dashes.
  OPTIONAL_FIELD(Ref<Object>, DashAnim);
  float AvoidTime = 0;
  Vec3 AvoidDest;
  // A boss's walk back to the centre, and how long it has stood near a border.
  float CenterMoveTime = 0, EdgeRemainedTime = 0;
  // Where the leader went, newest first.
  std::vector<Vec3> followerPos;
  FIELD(float, FollowerChaseDist, 3);
  FIELD(float, FollowerReleaseDist, 2.2f);
  float arrangeTime = 1;

  virtual void MoveJoyStick();
  void MoveAsFollower();
  Ref<Player> GetFollowingPlayer() const;
  Vec3 GetFollowerPos() const;
  void ArrangeFollowers();
  void WarpToValidPosition();
  static bool IsValidPosition(Vec3 position);
  void WarpPos(Vec3 position);
  void AddTeleportEffect();
  void SetAvoidDest(Vec3 targetPos);
  void DoAvoidAction();
  void StartNavMesh();
  void StopNavMesh();
  void LookAtTargetPos(Vec3 position);
  bool LooksRight() const;
  void CheckBossEdgeRemained();
  void SetFollowTarget(Ref<Player> target) { FollowTarget = target; }
  void SetFollowTarget();
  void SetFollowerIdx(int idx) { FollowerIdx = idx; }
  void SetCoworkerId(int id) { CoworkerID = id; }

  // --- Skills, by slot, and the seconds until each can be used again.
  FIELD(std::vector<Ref<class Skill>>, Skill);
  FIELD(std::vector<float>, SkillCoolTimes);
  FIELD(std::vector<Ref<class Skill>>, TransformSkill);
  FIELD(std::vector<float>, TransformSkillCoolTimes);
  Ref<class Skill> HeroNormalSkill, DragonSwordSkill;
  float NormalSkillCoolTimes = 0, FollowerBuffCoolDown = 0;

  // The slot to cast next; -1 when none is ready.
  int GetUsableSkillIdx() const;
  void UseSkill(int idx);
  void UseTransformSkill(int idx);
  void UseHeroNormalSkill();
  void SetHeroNormalSkill(int idx);
  void UseDragonSwordSkill();
  void SetDragonSwordSkill(int idx);

  // --- The behaviour tree.
  OPTIONAL_FIELD(Ref<class BehaviourTreeRunner>, BT);
  void StartAI();
  void StopAI();
  bool IsAIActive() const;
  void StartAIAfterSummon();

  // --- Looks.
  FIELD(Ref<class Skeleton>, NormalAnim);
  OPTIONAL_FIELD(Ref<class HealthBar>, HealthBar);
  OPTIONAL_FIELD(Ref<Object>, SkillAnim);
  OPTIONAL_FIELD(Ref<Object>, AttackRangeFx);
  OPTIONAL_FIELD(Ref<Object>, SpeedFx);
  OPTIONAL_FIELD(Ref<Object>, SpotLight);
  OPTIONAL_FIELD(Ref<Object>, ExclamationMark);
  OPTIONAL_FIELD(Ref<Object>, NoticeEnemyMark);
  OPTIONAL_FIELD(Ref<Object>, Speech);
  OPTIONAL_FIELD(Ref<class Label>, SpeechText);
  OPTIONAL_FIELD(Ref<Object>, BossSpeech);
  OPTIONAL_FIELD(Ref<class Label>, BossSpeechText);
  OPTIONAL_FIELD(Ref<Object>, ClearSpeech);
  OPTIONAL_FIELD(Ref<class Label>, ClearSpeechText);
  // The plate with name and level.
  OPTIONAL_FIELD(Ref<Object>, PlayerUI);
  OPTIONAL_FIELD(Ref<class Label>, Level);
  OPTIONAL_FIELD(Ref<class Label>, Nickname);
  FIELD(Color, takeDamageColor, 1, 1, 1, 0.7f);
  FIELD(Color, FreezeCol, 0.4f, 0.75f, 1, 0.6f);
  // A hit flash runs; the noticed mark was shown in this life; a speech bubble runs; a crystal shakes.
  bool blink = false, HasNoticeEnemyMark = false, addSpeech = false, crystalShake = false;

  // The skeleton that is seen: the unit's own or that of its transformation.
  Ref<class Skeleton> SkeletonAnim() const;
  void UpdateSkeletonDataAsset(Ref<class SkeletonData> data);
  virtual void SetSkeletonColor(Color color);
  void SetSkeletonAlpha(Color color);
  void SetSkeletonEmission(Color color, float power);
  void PlayHitSound();
  void AddSpeech(std::string speechStr, float time, bool setUpdate);
  void ActivateBossSpeech(int id);
  void DeactivateBossSpeech();
  void ActivateClearSpeech(std::string str);
  void DeactivateClearSpeech();
  void ActivateExclamationMark();
  void ActivateNoticeMark();
  void DeacitvateNoticeMark();
  void ActivateSpotLight(bool show);
  void IncreaseRange(float time);
  void IncreaseSpeed(float time);
  void ActivateRangeFx();
  Ref<Object> AddBuffText(std::string text, Object* above);
  void AddHealText(int power);
  void AddLvUpText();
  void SpawnSoul(Vec3 dropPos, Action completeAction);

  void OnCreate() override;
  void OnFrame() override;
  void OnLateFrame() override;

 protected:
  // A unit dies once, however often it is hit or its death animation is cut off.
  void Die();
  bool deathHandled = false;

 private:
  Routine Flash();
  RoutineHandle dotDmgRoutine, speedRoutine, rangeRoutine;
};

}  // namespace kestrune
