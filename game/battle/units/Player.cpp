#include "game/battle/units/Player.h"

#include "engine/navigation/NavAgent.h"
#include "engine/skeleton/Skeleton.h"
#include "game/app/PooledObject.h"
#include "game/app/Root.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/units/Transformation.h"
#include "game/battle/units/VirtualJoyStick.h"
#include "game/battle/units/ai/BehaviourTreeRunner.h"
#include "game/data/records/CharacterData.h"
#include "game/data/records/CharacterResourceData.h"

namespace kestrune {

REGISTER(Player);

bool Player::HasProjectile() const {
  constexpr int Shoots = 2;
  return CData->AttackType == Shoots;
}

bool Player::IsNoneMovable() const {
  return IsElite || PlType == PlayerType::AttackObject || PlType == PlayerType::Object ||
         PlType == PlayerType::Crystal || PlType == PlayerType::SummonObject;
}

bool Player::IsSteered() const {
  const Ref<VirtualJoyStick> stick = Root::Instance()->JoyStick;
  return IsJoystickControlCharacter() && stick && stick->IsControlJoyStick();
}

// --- Looks

Ref<Skeleton> Player::SkeletonAnim() const {
  return IsTransform ? Get<Transformation>()->TransformCharacter : NormalAnim;
}

void Player::UpdateSkeletonDataAsset(Ref<SkeletonData> data) {
  NormalAnim->SetData(data);
  if (RData && !RData->CharacterSkin.empty()) NormalAnim->SetSkin(RData->CharacterSkin);
  NormalAnim->Set("idle", true);
}

void Player::SetSkeletonColor(Color color) {
  if (IsTransform)
    Get<Transformation>()->SetSkeletonColor(color);
  else
    NormalAnim->Overlay = color;
}

void Player::PlayLoop(std::string_view animation) {
  const Ref<Skeleton> skeleton = SkeletonAnim();
  if (skeleton->Current() != animation) skeleton->Set(animation, true);
}

// --- Life

void Player::OnCreate() {
  NavMeshAgent = Get<NavAgent>();
  BT = Get<BehaviourTreeRunner>();
  firstCoolTimes = SkillCoolTimes;
  OnDie.Add(this, &Player::DieEvent);
}

void Player::OnShow() {
  const Ref<PooledObject> pooled = Get<PooledObject>();
  const std::uint32_t use = pooled ? std::max(pooled->HandOut, 1u) : 1;
  if (use == SpawnNumber) return;
  SpawnNumber = use;
  BeginLife();
}

void Player::BeginLife() {
  static_cast<UnitState&>(*this) = {};
  SkillCoolTimes = firstCoolTimes;
  for (const Ref<Object>& sign : {Speech, BossSpeech, ClearSpeech, ExclamationMark, NoticeEnemyMark, SpeedFx, DashAnim})
    if (sign) sign->Hide();
  SetSkeletonColor({0, 0, 0, 0});
  if (BT) BT->Restart();
}

void Player::OnFrame() {
  // Not set up yet.
  if (!CData) return;
  if (IsDead()) {
    if (!deathHandled)
      Die();
    else if (SkeletonAnim()->Current() != DeathAnimation())
      PlayDeath();
    return;
  }
  RunStatus();
  MoveJoyStick();
  DoAvoidAction();
  CoolDown();
  CheckBossEdgeRemained();
}

void Player::OnLateFrame() {
  ArrangeFollowers();
}

void Player::RunStatus() {
  const float seconds = Time::Delta();
  if (StunTime > 0) {
    StunTime -= seconds;
    if (SkeletonAnim()->Has("stun")) PlayLoop("stun");
    ActionState = ActionState::Stun;
  }
  if (KnockBackTime > 0) {
    KnockBackTime -= seconds;
    if (ActionState != ActionState::Skill)
      object->SetWorldPosition(Lerp(object->WorldPosition(), knockbackDestPos, seconds * 10));
  }
  if (FreezeTime > 0) {
    FreezeTime -= seconds;
    if (FreezeTime <= 0) {
      AddDamage(FreezeDamage, 0, {}, false, false);
      IsFreeze = false;
      SetSkeletonColor({0, 0, 0, 0});
    }
  }
  if (AirbornTime > 0) AirbornTime -= seconds;
}

}  // namespace kestrune
