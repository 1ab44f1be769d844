/*
 * Chooses and casts a unit's skills, counts down their waiting times and switches its behaviour
 * tree on and off. GetUsableSkillIdx yields the index for UseSkill; both read it by the current
 * form, so the unit must not transform in between. A cast sets the waiting time of its slot, and
 * CoolDown lowers it by the time of one frame per call.
 */
#include "engine/navigation/NavAgent.h"
#include "engine/skeleton/Skeleton.h"
#include "game/app/Root.h"
#include "game/app/loaders/HeroSkillLoader.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/units/Player.h"
#include "game/battle/units/Transformation.h"
#include "game/battle/units/ai/BehaviourTreeRunner.h"
#include "game/data/DragonSwordData.h"
#include "game/hud/HUD.h"
#include "game/hud/StageUI.h"
#include "game/skills/hero/Skill.h"

namespace kestrune {

namespace {

// The strongest skill of a guild boss is the last of its list, but is cast first.
bool HasLaser(const Player& unit) {
  const StageManager* stage = StageManager::Instance();
  return unit.IsBoss && stage && stage->IsGuildBoss && !unit.Skill.empty();
}

// A slot that the unit does not have is an empty one.
Ref<Skill> TransformSkillAt(const Player& unit, std::size_t slot) {
  return slot < unit.TransformSkill.size() ? unit.TransformSkill[slot] : nullptr;
}

}  // namespace

// --- Skills

int Player::GetUsableSkillIdx() const {
  if (const Ref<Transformation> form = Get<Transformation>(); IsHero && form && form->IsTransforming) return -1;
  if (IsTransform) {
    // A slot may have a waiting time but no skill; it is passed over.
    for (std::size_t i = 0; i < TransformSkillCoolTimes.size(); ++i)
      if (TransformSkillCoolTimes[i] <= 0 && TransformSkillAt(*this, i)) return int(i);
    return -1;
  }
  // With four skills the order is 3, 0, 1, 2. The waiting times must be as many as the skills, or
  // at throws.
  if (HasLaser(*this) && SkillCoolTimes.at(Skill.size() - 1) <= 0) return int(Skill.size()) - 1;
  for (std::size_t i = 0; i < SkillCoolTimes.size(); ++i)
    if (SkillCoolTimes[i] <= 0) return int(i);
  return -1;
}

void Player::UseSkill(int idx) {
  if (IsTransform) return UseTransformSkill(idx);
  // The -1 that stands for no usable skill must not be passed on: at would throw.
  const class Skill& skill = *Skill.at(idx);
  SkillCoolTimes.at(idx) = skill.GetCoolDown();
  skill.Execute(*this);
}

void Player::UseTransformSkill(int idx) {
  const Ref<class Skill> skill = TransformSkillAt(*this, idx);
  if (!skill) return;
  ActionState = ActionState::Skill;
  TransformSkillCoolTimes.at(idx) = skill->GetCoolDown();
  skill->Execute(*this);
}

void Player::UseHeroNormalSkill() {
  // Going back to Idle keeps a unit without such a skill from being stuck in its present state.
  if (!HeroNormalSkill) {
    ActionState = ActionState::Idle;
    return;
  }
  HeroNormalSkill->Execute(*this);
  NormalSkillCoolTimes = HeroNormalSkill->GetCoolDown();
}

void Player::SetHeroNormalSkill(int idx) {
  HeroNormalSkill = Root::Instance()->HeroSkillLoader->GetClassSkill(idx);
  if (HeroNormalSkill) Template::ReadAheadFor(*HeroNormalSkill);
}

void Player::UseDragonSwordSkill() {
  // Needs a skill: SetDragonSwordSkill leaves none for -1 or for a sword without data.
  DragonSwordSkill->Execute(*this);
}

void Player::SetDragonSwordSkill(int idx) {
  const DragonSwordDataContainer* sword = idx == -1 ? nullptr : Root::Instance()->DragonSwordData->GetData(idx);
  DragonSwordSkill = sword ? sword->DragonSwordSkill : nullptr;
  if (DragonSwordSkill) Template::ReadAheadFor(*DragonSwordSkill);
}

void Player::CoolDown() {
  const float seconds = Time::Delta();
  const auto lower = [seconds](float& left) {
    // The last step may go below zero, from 0.01 to -0.01 for instance, so readiness is tested
    // with <= 0.
    if (left > 0) left -= seconds;
  };
  AvoidTime -= seconds;
  NormalSkillCoolTimes -= seconds;
  // Read before the times are lowered, so the gauge is also updated in the frame in which it fills
  // up. With 4 of 10 seconds left it shows 0.6.
  const bool laserLoads = HasLaser(*this) && SkillCoolTimes.at(Skill.size() - 1) > 0;
  for (float& left : SkillCoolTimes) lower(left);
  if (laserLoads) {
    const float whole = Skill.back()->CoolDownTime;
    Root::Instance()->HUD->StageUI->UpdateDragonLaserGauge((whole - SkillCoolTimes.at(Skill.size() - 1)) / whole);
  }
  // The transform skills of followers do not recover here.
  if (!IsFollower)
    for (float& left : TransformSkillCoolTimes) lower(left);
  lower(AttackDelay);
  lower(FollowerBuffCoolDown);
  arrangeTime -= seconds;
}

// --- The behaviour tree

void Player::StartAI() {
  if (const StageManager* stage = StageManager::Instance(); IsHero && stage && stage->IsBossSoulAnim) return;
  // An attack or skill that was broken off would otherwise still count as running when the tree
  // starts.
  if (ActionState == ActionState::Attack || ActionState == ActionState::Skill) ActionState = ActionState::Idle;
  if (BT) BT->SetEnabled(true);
}

void Player::StopAI() {
  if (!BT) return;
  BT->SetEnabled(false);
  BT->InitTree();
  // A dying unit keeps its death animation, which would otherwise start over.
  if ((IsHero || IsFollower) && !IsDead()) SkeletonAnim()->Set("idle", true);
}

bool Player::IsAIActive() const {
  return BT && BT->IsEnabled();
}

void Player::StartAIAfterSummon() {
  StartRoutine(WakeAfterSummon());
}

Routine Player::WakeAfterSummon() {
  co_await Seconds{0.5f};
  StartAI();
  if (!NavMeshAgent) co_return;
  // The agent is switched on but stands still until something such as StartNavMesh resumes it.
  NavMeshAgent->SetEnabled(true);
  NavMeshAgent->Stop();
}

}  // namespace kestrune
