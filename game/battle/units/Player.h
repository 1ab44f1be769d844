#pragma once

#include <array>
#include <cstdint>
#include <string_view>
#include <vector>

#include "engine/base/Color.h"
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"
#include "game/battle/units/UnitState.h"
#include "game/data/StatType.h"

namespace kestrune {

class PVPPlayerData;
class Template;

// Every unit of a battle: heroes, their dragons and followers, enemies, bosses, summons and things that can be hit.
// Whoever spawns one sets what it is, where it belongs and whom it follows, and then sets it up from a row of the
// character table. Units come from the pool and return to it when they die.
class Player : public Component, public UnitState {
  CONTENT(Player);

 public:
  // --- What it is, as set by its template or by whoever spawns it.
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
  FIELD(bool, ImuneAirBorne);
  // How many one attack hits at most.
  FIELD(int, MaxAttack, 5);
  // The critical damage of a unit whose other stats come from another player.
  FIELD(float, ReceivedCRIDmg, 150);
  // Differs from one life to the next, for whoever wants to know later whether it is still the same unit.
  std::uint32_t SpawnNumber = 1;

  bool Blink() const { return blink; }
  bool IsDead() const { return HP <= 0; }
  bool IsStun() const { return StunTime > 0; }
  bool IsKnockback() const { return KnockBackTime > 0; }
  bool IsShield() const { return ShieldCount > 0; }
  bool OnAvoidAction() const { return AvoidTime > 0; }
  bool HasProjectile() const;
  // Stands firm: no stun, no freeze and no push.
  bool IsNoneMovable() const;
  bool IsJoystickControlCharacter() const { return IsLocalPlayer || IsLocalFollower || IsLocalDragon; }
  // The player steers it with the stick at this moment.
  bool IsSteered() const;
  // A follower whose leader is dead or gone.
  bool HasLostLeader() const { return IsFollower && (!FollowTarget || FollowTarget->IsDead()); }
  // A living unit of the other side that can be hurt.
  bool CanStrike(const Player& victim) const;
  // The direction from that place to the victim or, if the victim stands exactly there, the way this unit looks.
  Vec3 PushDirection(Vec3 from, const Player& victim) const;

  // --- Set-up and stats.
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

  // --- Damage. The unit that is hit decides what comes of it; callers give the raw damage and their critical chance.
  Event<> OnDie;
  virtual void AddDamage(double damage, float criPercent, Ref<Player> instigator, bool playSfx, bool selfKill);
  virtual void AddDamageText(std::int64_t power, Color color);
  virtual void DieEvent();
  void AddHeal(std::int64_t healAmount, Ref<Player> instigator);
  // `time` is the number of hits, which come `tick` seconds apart. A new call replaces the running one.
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
  // Leaves the field: back to the pool or, when it came from none, out of sight.
  void Retire();
  void ReinforceSelf();
  Routine ReinforceRoutine();

  // --- Movement.
  Ref<class NavAgent> NavMeshAgent;
  // Shown while a hero dashes.
  OPTIONAL_FIELD(Ref<Object>, DashAnim);
  // A follower hurries while it is farther behind than the first distance, and strolls within the second.
  FIELD(float, FollowerChaseDist, 3);
  FIELD(float, FollowerReleaseDist, 2.2f);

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
  // Moves the unit straight towards the goal, as far as it gets in one frame at that speed.
  void StepTo(Vec3 goal, float speed);
  void StartNavMesh();
  void StopNavMesh();
  void LookAtTargetPos(Vec3 position);
  bool LooksRight() const;
  void CheckBossEdgeRemained();
  void SetFollowTarget(Ref<Player> target) { FollowTarget = target; }
  void SetFollowTarget();
  void SetCoworkerId(int id) { CoworkerID = id; }

  // --- Skills, by slot, and the seconds until each can be used again.
  OPTIONAL_FIELD(std::vector<Ref<class Skill>>, Skill);
  FIELD(std::vector<float>, SkillCoolTimes);
  OPTIONAL_FIELD(std::vector<Ref<class Skill>>, TransformSkill);
  FIELD(std::vector<float>, TransformSkillCoolTimes);

  // The slot to cast next; -1 when none is ready.
  int GetUsableSkillIdx() const;
  void UseSkill(int idx);
  void UseTransformSkill(int idx);
  void UseHeroNormalSkill();
  void SetHeroNormalSkill(int idx);
  void UseDragonSwordSkill();
  void SetDragonSwordSkill(int idx);

  // --- The behaviour tree.
  Ref<class BehaviourTreeRunner> BT;
  void StartAI();
  void StopAI();
  bool IsAIActive() const;
  void StartAIAfterSummon();

  // --- Looks.
  FIELD(Ref<class Skeleton>, NormalAnim);
  // It takes its figure from its row when it is set up, so that one template serves many characters.
  FIELD(bool, LooksLikeItsRow);
  // Both are fitted to the figure: the shadow is as wide, and Overhead carries bar, bubbles and marks above it.
  OPTIONAL_FIELD(Ref<class SpriteRenderer>, Shadow);
  OPTIONAL_FIELD(Ref<Object>, Overhead);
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

  Ref<class DissolveController> DissolveController;
  // Dresses a hero in another player's costumes, or in those that the player wears.
  void LoadAttachment(const std::vector<struct CustomSetting>& costumes);
  void LoadAttachment();
  void SetCharacterSize(float size);

  // The skeleton that is seen: the unit's own or that of its transformation.
  Ref<class Skeleton> SkeletonAnim() const;
  void UpdateSkeletonDataAsset(Ref<class SkeletonData> data);
  virtual void SetSkeletonColor(Color color);
  void SetSkeletonAlpha(Color color);
  void SetSkeletonEmission(Color color, float power);
  void PlayHitSound();
  void AddSpeech(std::string_view speechStr, float time, bool setUpdate);
  void ActivateBossSpeech(int id);
  void DeactivateBossSpeech();
  void ActivateClearSpeech(std::string_view str);
  void DeactivateClearSpeech();
  void ActivateExclamationMark();
  void ActivateNoticeMark();
  void DeacitvateNoticeMark();
  void ActivateSpotLight(bool show);
  void IncreaseRange(float time);
  void IncreaseSpeed(float time);
  void ActivateRangeFx();
  Ref<Object> AddBuffText(std::string_view text, Object* above);
  void AddHealText(int power);
  void AddLvUpText();
  void SpawnSoul(Vec3 dropPos, Action completeAction);

  // Plays it in a loop, if it is not playing already.
  void PlayLoop(std::string_view animation);

  void OnCreate() override;
  void OnShow() override;
  void OnFrame() override;
  void OnLateFrame() override;

 protected:
  // Counts down what was done to the unit: stun, knockback, freezing and being thrown into the air.
  void RunStatus();
  void CoolDown();
  void Look(bool right);
  void ShowHealth();
  Routine FlashRoutine();
  Ref<Object> ShowText(Ref<Template> kind, Vec3 offset, std::string_view text, Color color);
  // Raises OnDie, once in a life.
  void Die();
  std::string_view DeathAnimation() const;
  class PlayedAnimation PlayDeath();

 private:
  // What the template sets and a life may change. Each new life begins with it.
  struct Origin {
    std::array<bool, 10> roles{};
    std::vector<float> coolTimes, transformCoolTimes;
    bool avoids = true;
  };

  void BeginLife();
  void TakeRow(const CharacterData& cData);
  void TakeReceivedStats(const struct StatData& stats, const CharacterData& cData);
  void FitToFigure();
  Routine WakeAfterSummon();
  Routine EndBuff(StatType statType, float buff, float duration);

  void OnCrystalHit();
  void CountBossDamage(double power);
  // Called when a hit has taken the last of its health.
  void Fall();
  void GoDown();
  void BreakOpen();
  void TurnIntoOther();
  void RiseStronger();
  void EndLife();

  Origin origin;
  RoutineHandle dotDmgRoutine, speedRoutine, rangeRoutine, speechRoutine;
};

// The hero that the collider belongs to; null for anything else.
Player* HeroOf(const Collider& collider);

}  // namespace kestrune
