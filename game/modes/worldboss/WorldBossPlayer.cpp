#include "game/modes/worldboss/WorldBossPlayer.h"

#include <fmt/format.h>

#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "engine/navigation/NavAgent.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Label.h"
#include "game/app/Root.h"
#include "game/app/SFXManager.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/units/DamageRules.h"
#include "game/battle/units/DeadEffect.h"
#include "game/battle/units/Effects.h"
#include "game/battle/units/VFXManager.h"
#include "game/battle/units/VirtualJoyStick.h"
#include "game/data/records/CharacterResourceData.h"
#include "game/data/records/QuestData.h"
#include "game/hud/HUD.h"
#include "game/modes/worldboss/WorldBoss.h"
#include "game/modes/worldboss/overlay/BattleUI.h"
#include "game/quests/Quest.h"

namespace kestrune {

REGISTER(WorldBossPlayer);

using namespace DamageRules;

void WorldBossPlayer::OnCreate() {
  Player::OnCreate();
  hasStool = bool(BossStool);
}

void WorldBossPlayer::OnFrame() {
  // Not set up yet.
  if (!CData) return;
  if (IsDead()) {
    if (!deathHandled)
      Collapse();
    else if (SkeletonAnim()->Current() != DeathAnimation())
      PlayFall();
    return;
  }
  if (IsBoss) KeepPerch();
  // These two are not counted down in this fight, so the hero casts its class skill only once.
  const float classSkillWait = NormalSkillCoolTimes, airborne = AirbornTime;
  RunStatus();
  if (IsDead()) return;
  MoveJoyStick();
  DoAvoidAction();
  CoolDown();
  NormalSkillCoolTimes = classSkillWait;
  AirbornTime = airborne;
  if (!IsFollower) return;
  for (float& left : TransformSkillCoolTimes)
    if (left > 0) left -= Time::Delta();
}

// The boss perches beyond the edge of the ground. Pushed farther it would be out of reach, and pulled in it would
// breathe past those behind it.
void WorldBossPlayer::KeepPerch() {
  KnockBackTime = 0;
  object->SetWorldPosition({firstSpawnPos.x, object->WorldPosition().y});
}

void WorldBossPlayer::MoveJoyStick() {
  if (Time::Scale() == 0 || !IsControlledJoystick || IsStun() || IsKnockback() || (!IsHero && !IsFollower)) return;
  const Root& root = *Root::Instance();
  const VirtualJoyStick& stick = *WorldBoss::Instance()->JoyStick;
  const bool steers = stick.IsControlJoyStick() && ActionState != ActionState::Skill;
  if (steers || root.HUD->AutoCombat) NavMeshAgent->Avoids = false;
  if (!steers) return followerPos.clear();
  if (HasLostLeader()) return;

  const Vec3 direction(stick.Horizontal(), stick.Vertical());
  if (IsFollower)
    MoveAsFollower();
  else
    object->SetWorldPosition(object->WorldPosition() + direction * MoveSpeed * Time::Delta());
  Look(direction.x > 0);
  if (DashAnim) DashAnim->Hide();
  ActionState = ActionState::None;
  NavMeshAgent->Stop();
  PlayLoop("rush");
  if (IsHero) root.SFXManager->PlaySFX("Walk", 0.7f);
  Target = nullptr;
}

// --- Damage

void WorldBossPlayer::AddDamage(double damage, float criPercent, Ref<Player> instigator, bool playSfx, bool) {
  constexpr double CriticalFactor = 1.7;
  WorldBoss& fight = *WorldBoss::Instance();
  if (IsDead() || IsTransform || Invincible || IsFollower || fight.IsOver()) return;
  if (IsShield()) damage = 0;
  if (instigator && !Target && instigator->IsEnemy != IsEnemy)
    Target = instigator->IsFollower ? instigator->FollowTarget : instigator;
  if (playSfx) Root::Instance()->SFXManager->PlaySFX("All_Hit", 3);

  const bool isCritical = criPercent >= RollPercent();
  const double power = PowerAgainst(*this, isCritical ? damage * CriticalFactor : damage);
  if (IsEnemy) AddDamageText(ToInt64(power), TakeNumberColor(*this, isCritical));
  HP -= power;
  if (fight.Crystal == this) ShakeCrystal(*this);
  if (instigator && IsEnemy) fight.CountDamage(*instigator, power);
  if (fight.Boss == this) OnBossHit();
  ShowHealth();
  if (!blink && object->IsShownInTree()) StartRoutine(FlashRoutine());
  if (!IsDead()) return;
  Collapse();
  if (IsEnemy) Root::Instance()->HUD->Quest->AddProgress(QuestType::KillEnemy, 1);
}

void WorldBossPlayer::OnBossHit() {
  BattleUI& overlay = WorldBoss::Instance()->Overlay();
  if (HP < 0) {
    InitPlayerData(*CData, CharacterLevel + 1);
    overlay.ActivateBossHPEffect();
    overlay.SetBossLevel(CharacterLevel);
  }
  overlay.UpdateBossHP(EntireHP, HP);
}

void WorldBossPlayer::AddDamageText(std::int64_t power, Color color) {
  const StageManager& stage = *StageManager::Instance();
  const bool isCritical = color == CriticalColor, isMiss = power < 1;
  fmt::memory_buffer text;
  if (isMiss)
    fmt::format_to(fmt::appender(text), "Miss");
  else
    fmt::format_to(fmt::appender(text), "{}{}", power, isCritical ? "!!" : "");
  const Vec3 offset{Random::Between(-1.0f, 1.0f), Random::Between(2.0f, 3.0f)};
  ShowText(isCritical ? stage.CriTextEffectPrefab : stage.TextEffectPrefab, offset, {text.data(), text.size()},
           isCritical && !isMiss ? NormalColor : color)
      ->SetLocalScale(0.8f);
}

void WorldBossPlayer::SetSkeletonColor(Color color) {
  // The flash of a hit may begin on the stool and end on the boss itself, so both are set.
  const bool onStool = BossStool && HP >= 0.7 * EntireHP;
  if (BossStool) BossStool->Overlay = onStool ? color : NoOverlay;
  Player::SetSkeletonColor(onStool ? NoOverlay : color);
}

// --- Death

void WorldBossPlayer::Collapse() {
  StunTime = KnockBackTime = 0;
  blink = false;
  ActionState = ActionState::Dead;
  SetSkeletonColor(NoOverlay);
  ShowHealth();
  Die();
}

void WorldBossPlayer::DieEvent() {
  WorldBoss& fight = *WorldBoss::Instance();
  if (NavMeshAgent) NavMeshAgent->Stop();
  if (IsEnemy) {
    fight.OnEnemyDieEvent(this);
    if (fight.Boss == this) fight.ZoomInToBoss(this, {});
    if (RData) Root::Instance()->SFXManager->PlaySFX(RData->DeadSFX, 0.7f);
  } else {
    std::erase(fight.MyTeamList, this);
    DismissFollowers();
    // The fight goes on when a clone falls.
    if (IsLocalPlayer)
      for (const Ref<Player>& enemy : fight.EnemyList) enemy->StopAI();
  }
  PlayFall();
}

void WorldBossPlayer::DismissFollowers() {
  for (; !Followers.empty(); Followers.pop_back()) {
    const Ref<Player> follower = Followers.back();
    ShowEffect(VFXManager::Instance()->MimicTrapFx, follower->object->WorldPosition(), 0.8f);
    std::erase(WorldBoss::Instance()->MyTeamList, follower);
    std::erase(StageManager::Instance()->myTeamList, follower);
    follower->Retire();
  }
}

void WorldBossPlayer::PlayFall() {
  SkeletonAnim()->Set(DeathAnimation()).OnComplete(this, [this] { Vanish(); });
}

void WorldBossPlayer::Vanish() {
  if (!IsEnemy || !IsNoneMovable())
    PlaceEffect(VFXManager::Instance()->AddDieFx(), object->WorldPosition(), 0.6f)
        ->Get<DeadEffect>()
        ->Initialize(IsBoss);
  if (IsLocalPlayer) WorldBoss::Instance()->EndByHeroDeath();
  if (SpawnAfterTime) StageManager::Instance()->RespawnAfterTime(this);
  Retire();
}

}  // namespace kestrune
