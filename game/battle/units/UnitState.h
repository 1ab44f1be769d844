#pragma once

#include <cstdint>
#include <vector>

#include "engine/base/Color.h"
#include "engine/scene/Component.h"
#include "game/battle/units/ActionState.h"
#include "game/data/HeroClass.h"
#include "game/data/PlayerType.h"

namespace kestrune {

class Player;
struct CharacterData;
struct CharacterResourceData;

constexpr Color NoOverlay{0, 0, 0, 0};

// All that belongs to one life of a unit. The next user of its object begins with the values here.
struct UnitState {
  // --- What it is.
  enum PlayerType PlType {};
  enum HeroClass HeroClass {};
  int CharacterLevel = 0;
  const CharacterData* CData = nullptr;
  const CharacterResourceData* RData = nullptr;
  // The place in the formation, 0 for the dragon, and the row of the coworker table.
  int FollowerIdx = 0, CoworkerID = -1;
  bool IsClone = false;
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

  // Hangs on the unit while it swings.
  Ref<Object> AttackEffect;

  // --- Stats. Chances, damage bonuses and buffs are in percent.
  double HP = 0, EntireHP = 0, DEF = 0;
  // An attack rolls between them.
  double MinAtkPower = 0, MaxAtkPower = 0;
  float CRI = 0, CRIDmg = 0, Accuracy = 0, Avoidance = 0, SkillDmg = 0;
  float AttackRange = 4, OriginAttackRange = 4, MoveSpeed = 4, OriginMoveSpeed = 4;
  float CharacterSize = 1;
  // Multiplies the highest attack roll while a giant buff lasts.
  float GiantFactor = 1;
  // Seconds from one attack to the next, and until the next.
  float OriginAttackDelay = 0, AttackDelay = 0;
  // Buffs for a time, one for each StatType.
  float AtkBuff = 0, HPBuff = 0, DEFBuff = 0, CriBuff = 0, CriDmgBuff = 0, BossDmgBuff = 0, SkillDmgBuff = 0,
        EvasionBuff = 0, AccuracyBuff = 0, SkillCoolDownBuff = 0, DragonATKBuff = 0, DragonHPBuff = 0,
        DragonDEFBuff = 0, PATKBuff = 0, PHPBuff = 0, PDEFBuff = 0, PCRIDMGBuff = 0, PSKILLDMGBuff = 0,
        PEVASIONBuff = 0, PACCURACYBuff = 0;

  // --- What was done to it, and for how many more seconds.
  float StunTime = 0, KnockBackTime = 0, FreezeTime = 0, AirbornTime = 0;
  double FreezeDamage = 0;
  Vec3 knockbackDestPos;
  bool Invincible = false, IgnoreKnockback = false, IsFreeze = false, IsPoisoned = false;
  // How many skills shield it at present. While any does, hits do no damage.
  int ShieldCount = 0;
  // Its death has been handled, which must happen only once.
  bool deathHandled = false;
  // It has fallen and is about to turn into another unit.
  bool isBreakingOpen = false;

  // --- Movement.
  float AvoidTime = 0;
  Vec3 AvoidDest;
  // A boss's walk back to the centre, and how long it has stood near a border.
  float CenterMoveTime = 0, EdgeRemainedTime = 0;
  // Where the leader went, newest first.
  std::vector<Vec3> followerPos;
  // Seconds until it may be pulled into formation again.
  float arrangeTime = 1;

  // --- Skills.
  Ref<class Skill> HeroNormalSkill, DragonSwordSkill;
  float NormalSkillCoolTimes = 0, FollowerBuffCoolDown = 0;

  // --- Looks: a hit flash runs; the noticed mark has been shown; a speech bubble runs; a crystal shakes.
  bool blink = false, HasNoticeEnemyMark = false, addSpeech = false, crystalShake = false;
};

}  // namespace kestrune
