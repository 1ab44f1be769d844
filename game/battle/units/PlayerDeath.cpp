/*
 * Takes a unit from its last hit to its removal. Fall picks the way: two characters break open and
 * are replaced, a guild boss is set up again one level higher, and the others go down and reach
 * the OnDie subscribers through Die. DieEvent settles the death with the stage and plays the
 * animation, whose end calls EndLife for effects, respawn and removal. The flag deathHandled keeps
 * one death from being announced twice.
 */
#include <algorithm>

#include "engine/base/Random.h"
#include "engine/draw/VirtualCamera.h"
#include "engine/navigation/NavAgent.h"
#include "engine/skeleton/Skeleton.h"
#include "game/app/Root.h"
#include "game/app/SFXManager.h"
#include "game/app/pools/PoolManager.h"
#include "game/app/pools/PooledObject.h"
#include "game/battle/stage/Outcomes.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/StageSection.h"
#include "game/battle/stage/drops/StageBox.h"
#include "game/battle/units/DeadEffect.h"
#include "game/battle/units/Effects.h"
#include "game/battle/units/Player.h"
#include "game/battle/units/TransformCharacter.h"
#include "game/battle/units/VFXManager.h"
#include "game/data/CharacterId.h"
#include "game/data/ContentOpenLevel.h"
#include "game/data/GameData.h"
#include "game/data/records/CharacterData.h"
#include "game/data/records/CharacterResourceData.h"
#include "game/data/records/QuestData.h"
#include "game/hud/HUD.h"
#include "game/hud/StageUI.h"
#include "game/quests/Quest.h"
#include "game/state/QuestRecords.h"
#include "game/state/UserData.h"

namespace kestrune {

namespace {

void CountKill() {
  Root& root = *Root::Instance();
  root.HUD->Quest->AddProgress(QuestType::KillEnemy, 1);
  root.AddDailyQuestProgress(DailyQuestType::KillEnemy, 1);
  root.AddWeeklyQuestProgress(WeeklyQuestType::KillEnemy, 1);
  root.AddRouletteQuestProgress(RouletteQuestType::KillEnemy, 1);
}

void RemoveTargetMark(Player& unit) {
  // The entry leaves the map together with its mark. For a unit without one, extract gives an
  // empty handle, so calling this twice does no harm.
  if (const auto mark = StageManager::Instance()->TargetMarks.extract(&unit))
    PoolManager::Instance()->Restore(mark.mapped());
}

void WatchWithEventCamera(const Player& unit) {
  if (const Ref<VirtualCamera> camera = StageManager::Instance()->EventCam) camera->Follow = unit.object;
}

void LeaveIngredientBox(Vec3 bossPosition) {
  StageManager& stage = *StageManager::Instance();
  if (!stage.IsNormalStage() || Root::Instance()->UserData->PlayerLevel < ContentOpenLevel::Cook) return;
  const Vec3 offset{Random::Between(2.0f, 3.0f), Random::Between(2.0f, 3.0f)};
  stage.SpawnBox(bossPosition + offset)->DropIngredientAfterTime(1);
}

}  // namespace

// --- The last hit

void Player::Fall() {
  // Asked before the guild boss, so these two break open even in that role. Neither GoDown nor Die
  // runs for them here.
  if (CData->ID == CharacterId::EggOfEmbers || CData->ID == CharacterId::SealedArmour) return BreakOpen();
  if (IsBoss && StageManager::Instance()->IsGuildBoss) return RiseStronger();
  GoDown();
  // Without subscribers Die is not called, and the kill is not counted either.
  if (!OnDie.HasSubscribers()) return;
  // Read before Die, which sets deathHandled; afterwards the test would fail for every enemy.
  const bool counts = IsEnemy && !deathHandled;
  Die();
  if (counts) CountKill();
}

void Player::GoDown() {
  StunTime = KnockBackTime = 0;
  blink = false;
  ActionState = ActionState::Dead;
  SetSkeletonColor(NoOverlay);
  if (NavMeshAgent) NavMeshAgent->Stop();
  if (DashAnim) DashAnim->Hide();
}

void Player::KillSelf() {
  if (IsDead() || IsFollower || IsTransform) return;
  // Either of these would make AddDamage return early or bring the damage to 0. Passing no
  // instigator also leaves out the dodge roll.
  Invincible = false;
  ShieldCount = 0;
  HP = 1;
  AddDamage(EntireHP, 0, {}, false, true);
}

// No death for the stage: nothing drops and nothing is counted.
void Player::OnSuicideAttack() {
  GoDown();
  HP = 0;
  // A later call of Die now returns before it reaches OnDie.
  deathHandled = true;
  RemoveTargetMark(*this);
  StageManager& stage = *StageManager::Instance();
  if (!IsEnemy) {
    stage.SpawnSuicidedFollower(this, FollowerIdx, CoworkerID);
  } else if (const Ref<StageSection> section = PlayerSection) {
    // The unit leaves the section first, so it is no longer among the enemies when the section is
    // asked to go on.
    section->RemoveEnemy(*this);
    section->AdvanceAfter(*this);
  }
  PoolManager::Instance()->Restore(object);
}

// --- Bosses that do not stay down

void Player::BreakOpen() {
  StopAI();
  StopNavMesh();
  // With HP at 1 and no harm possible, the unit lasts through its animation; TurnIntoOther takes
  // the last point. The flag isBreakingOpen makes a waiting ReinforceRoutine give up.
  HP = 1;
  Invincible = isBreakingOpen = true;
  ActionState = ActionState::Dead;
  const Ref<Skeleton> skeleton = SkeletonAnim();
  skeleton->Clear();
  skeleton->ToRest();
  skeleton->Set(DeathAnimation()).OnComplete(this, [this] { TurnIntoOther(); });
}

void Player::TurnIntoOther() {
  RemoveTargetMark(*this);
  StageManager& stage = *StageManager::Instance();
  StageSection& section = *PlayerSection;
  const TransformCharacter& next = *Get<TransformCharacter>();
  // The successor is spawned and takes over the boss role, camera and health display while the old
  // unit is still there, because its place and its flags are read from the old one.
  const Ref<Player> other = section.SpawnOneEnemy(next.TransformPrefab, next.TransformCID, object->WorldPosition());
  other->IsBoss = IsBoss;
  other->SpawnAfterTime = false;
  if (other->NavMeshAgent) other->NavMeshAgent->Avoids = false;
  WatchWithEventCamera(*other);
  // Places are overwritten, not erased, so both lists keep their length and order.
  for (std::vector<Ref<Player>>* bosses : {&stage.Boss, &section.Boss})
    for (Ref<Player>& boss : *bosses)
      if (boss == this) boss = other;
  Root::Instance()->HUD->StageUI->SetBossHealthUI(other);

  // Whoever still aims at this one looks for another target.
  HP = 0;
  deathHandled = true;
  std::erase(section.EnemyList, this);
  PoolManager::Instance()->Restore(object);
  stage.ZoomInToPlayer(1.5f);
}

void Player::RiseStronger() {
  // The last hit is no death here: a boss of level 10 goes on as level 11 with the same character
  // data. The display calls must follow, as they show the new values.
  InitPlayerData(*CData, CharacterLevel + 1);
  StageUI& overlay = *Root::Instance()->HUD->StageUI;
  overlay.SetBossHealthUI(this);
  overlay.ActivateBossHPEffect();
  overlay.SetBossHealthFraction(this);
  ShowHealth();
}

void Player::ReinforceSelf() {
  StartRoutine(ReinforceRoutine());
}

Routine Player::ReinforceRoutine() {
  constexpr int RallyCry = 105039;
  constexpr float GrowSeconds = 1.4f, Growth = 0.25f;
  const auto recover = [this] {
    HP = EntireHP;
    ShowHealth();
    Root::Instance()->HUD->StageUI->SetBossHealthFraction(1.0f);
  };
  OnAnimSequence = true;
  recover();
  while (ActionState == ActionState::Attack || ActionState == ActionState::Skill) co_await NextFrame{};
  // The unit may have died or begun to break open during the wait; going on would refill its
  // health and overwrite its state. The same test therefore follows the next wait.
  if (IsDead() || isBreakingOpen) co_return;

  // The game stands still for the close-up.
  StageManager::Instance()->ZoomInToPlayer(2);
  ActionState = ActionState::Idle;
  StopNavMesh();
  SkeletonAnim()->RealTime = true;
  SkeletonAnim()->Set("idle", true);
  co_await RealSeconds{0.6f};
  if (IsDead() || isBreakingOpen) co_return;

  // Makes good the damage taken since the first refill.
  recover();
  SetSkeletonColor(NoOverlay);
  // A speech bubble that is still open must not suppress this one.
  addSpeech = false;
  AddSpeech(Root::Instance()->GameData->LocalizedText(RallyCry), 1.2f, true);
  // Growth is tied to real time, not to the number of frames: 1.4 seconds at 0.25 add about 0.35,
  // so size 1 ends near 1.35. Look writes the new size to the scale without turning the unit.
  for (float grown = 0; grown < GrowSeconds; grown += Time::RealDelta()) {
    CharacterSize += Time::RealDelta() * Growth;
    Look(LooksRight());
    co_await NextFrame{};
  }
  HangEffect(VFXManager::Instance()->AddHealFx(), object);
  OnAnimSequence = false;
  SkeletonAnim()->RealTime = false;
}

// --- Death

void Player::Die() {
  // The flag is set before OnDie runs, so a subscriber that calls Die again gets no further than
  // this line.
  if (std::exchange(deathHandled, true)) return;
  OnDie();
}

void Player::DieEvent() {
  RemoveTargetMark(*this);
  if (NavMeshAgent) NavMeshAgent->Stop();
  StageManager& stage = *StageManager::Instance();
  if (IsEnemy) {
    stage.OnEnemyDieEvent(this);
    if (RData) Root::Instance()->SFXManager->PlaySFX(RData->DeadSFX, 0.7f);
  }
  if (IsEnemy && IsBoss && !IsHero) Outcomes::OnBossDie(*this);

  // Played before the hero outcomes, which are handed the running animation; the outcome of a boss
  // does not need it and comes earlier.
  const PlayedAnimation death = PlayDeath();
  if (!IsHero) return;
  if (IsEnemy)
    Outcomes::OnEnemyHeroDie(*this, death);
  else
    Outcomes::OnHeroDie(*this, death);
}

std::string_view Player::DeathAnimation() const {
  // BreakOpen uses this too. Heroes, units of the player's side and enemies without RData share
  // the common name.
  return IsEnemy && !IsHero && RData ? RData->DeadAnim : "dead";
}

PlayedAnimation Player::PlayDeath() {
  return SkeletonAnim()->Set(DeathAnimation()).OnComplete(this, [this] { EndLife(); });
}

void Player::EndLife() {
  PoolManager& pool = *PoolManager::Instance();
  // Only an enemy that is no hero and for which IsNoneMovable holds goes without an effect.
  if (!IsEnemy || IsHero || !IsNoneMovable()) {
    VFXManager& effects = *VFXManager::Instance();
    if (IsDragon) {
      const Ref<Object> effect = PlaceEffect(effects.AddDragonDieFx(), object->WorldPosition());
      effect->GetInChildren<Skeleton>()->Set("on");
      pool.RestoreAfterTime(effect, 1.5f);
      const StageUI& overlay = *Root::Instance()->HUD->StageUI;
      (IsEnemy ? overlay.PVPEnemyDragonDie : overlay.PVPMyDragonDie)->Show();
    } else {
      if (IsBoss && !IsHero) LeaveIngredientBox(object->WorldPosition());
      PlaceEffect(effects.AddDieFx(), object->WorldPosition(), 0.6f)->Get<DeadEffect>()->Initialize(IsBoss && !IsHero);
    }
  }
  // Has to be arranged before Retire gives the object away. The successor made by TurnIntoOther
  // has this switched off and does not come back.
  if (SpawnAfterTime) StageManager::Instance()->RespawnAfterTime(this);
  Retire();
}

void Player::Retire() {
  // A unit without a PooledObject is only hidden.
  if (Get<PooledObject>())
    PoolManager::Instance()->Restore(object);
  else
    object->Hide();
}

}  // namespace kestrune
