/*
 * Carries a unit through its lives and frames. OnCreate finds the companion components and notes
 * the template's roles, cooldowns and avoidance in `origin`, before a life can change them. OnShow
 * compares the pool's hand-out number with SpawnNumber; a new number makes BeginLife wipe the
 * state and put `origin` back. OnFrame waits until a row is set, and then follows one of three
 * branches: dead, breaking open or alive.
 */
#include "game/battle/units/Player.h"

#include <algorithm>

#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/Units.h"
#include "engine/navigation/NavAgent.h"
#include "engine/physics/Collider.h"
#include "engine/skeleton/Skeleton.h"
#include "game/app/Root.h"
#include "game/app/pools/PooledObject.h"
#include "game/battle/units/AttackType.h"
#include "game/battle/units/DissolveController.h"
#include "game/battle/units/Transformation.h"
#include "game/battle/units/VirtualJoyStick.h"
#include "game/battle/units/ai/BehaviourTreeRunner.h"
#include "game/data/records/CharacterData.h"
#include "game/data/records/CharacterResourceData.h"
#include "game/modes/worldboss/WorldBoss.h"

namespace kestrune {

REGISTER(Player);

namespace {

// Origin::roles has ten places, one for each entry here and in the same order. A further role
// needs a larger array there, or OnCreate would write past its end.
constexpr std::array Roles{&Player::IsHero,        &Player::IsEnemy,       &Player::IsBoss,
                           &Player::IsElite,       &Player::IsFollower,    &Player::IsDragon,
                           &Player::IsLocalPlayer, &Player::IsLocalDragon, &Player::IsLocalFollower,
                           &Player::ImuneAirBorne};

}  // namespace

Player* HeroOf(const Collider& collider) {
  Player* unit = collider.Get<Player>().Get();
  return unit && unit->IsHero ? unit : nullptr;
}

bool Player::HasProjectile() const {
  return CData->AttackType == AttackType::Shoots;
}

bool Player::IsNoneMovable() const {
  return IsElite || PlType == PlayerType::AttackObject || PlType == PlayerType::Object ||
         PlType == PlayerType::Crystal || PlType == PlayerType::SummonObject;
}

bool Player::IsSteered() const {
  if (!IsJoystickControlCharacter()) return false;
  // The fight with the world boss brings its own stick, which is asked instead of the usual one.
  const WorldBoss* fight = WorldBoss::Instance();
  const Ref<VirtualJoyStick> stick = fight ? fight->JoyStick : Root::Instance()->JoyStick;
  return stick && stick->IsControlJoyStick();
}

bool Player::CanStrike(const Player& victim) const {
  // Sides are told apart by IsEnemy alone, so the same test serves heroes and enemies.
  return !victim.IsDead() && !victim.IsFollower && !victim.Invincible && victim.IsEnemy != IsEnemy;
}

Vec3 Player::PushDirection(Vec3 from, const Player& victim) const {
  const Vec3 way = (victim.object->WorldPosition() - from).Normalized();
  return way == Vec3() ? Vec3(LooksRight() ? 1 : -1, 0) : way;
}

// --- Looks

Ref<Skeleton> Player::SkeletonAnim() const {
  return IsTransform ? Get<Transformation>()->TransformCharacter : NormalAnim;
}

void Player::UpdateSkeletonDataAsset(Ref<SkeletonData> data) {
  // Changes the unit's own skeleton, even while a transformation is the one that is seen.
  NormalAnim->SetData(data);
  if (RData && !RData->CharacterSkin.empty()) NormalAnim->SetSkin(RData->CharacterSkin);
  NormalAnim->Set("idle", true);
  FitToFigure();
}

void Player::FitToFigure() {
  if (!NormalAnim || !NormalAnim->Data) return;
  const Rectangle figure = NormalAnim->Data->area;
  if (Overhead) Overhead->SetLocalPosition({0, figure.max.y / UnitsPerWorldUnit});
  if (!Shadow) return;
  // Weapons, wings and tails reach farther than the body.
  const float width = std::clamp(figure.Size().x / UnitsPerWorldUnit * 0.75f, 1.2f, 1.9f);
  // A figure 2 world units wide gets a shadow of 1.5 by 0.6; one 4 units wide would get 3, and is
  // held at 1.9 by 0.76.
  Shadow->Size = {width, width * 0.4f};
}

void Player::PlayLoop(std::string_view animation) {
  const Ref<Skeleton> skeleton = SkeletonAnim();
  if (skeleton->Current() != animation) skeleton->Set(animation, true);
}

// --- Life

void Player::OnCreate() {
  NavMeshAgent = Get<NavAgent>();
  BT = Get<BehaviourTreeRunner>();
  DissolveController = Get<class DissolveController>();
  origin = {{}, SkillCoolTimes, TransformSkillCoolTimes, !NavMeshAgent || NavMeshAgent->Avoids};
  std::ranges::transform(Roles, origin.roles.begin(), [this](bool Player::* role) { return this->*role; });
  FitToFigure();
  OnDie.Add(this, &Player::DieEvent);
}

void Player::OnShow() {
  const Ref<PooledObject> pooled = Get<PooledObject>();
  const std::uint32_t use = pooled ? std::max(pooled->HandOut, 1u) : 1;
  // SpawnNumber starts at 1, so the first use keeps the template's values as they are. Hiding and
  // showing the unit within one hand-out does not begin a new life either.
  if (use == SpawnNumber) return;
  SpawnNumber = use;
  BeginLife();
}

// Nothing of the last user of the object is left to the next.
void Player::BeginLife() {
  SetEnabled(true);
  NormalAnim->Clear();
  // This resets only the UnitState part. The roles and cooldowns belong to Player itself, so they
  // are put back from `origin` separately.
  static_cast<UnitState&>(*this) = {};
  for (std::size_t i = 0; i < Roles.size(); ++i) this->*Roles[i] = origin.roles.at(i);
  SkillCoolTimes = origin.coolTimes;
  TransformSkillCoolTimes = origin.transformCoolTimes;

  for (const Ref<Object>& sign : {Speech, BossSpeech, ClearSpeech, ExclamationMark, NoticeEnemyMark, SpeedFx, DashAnim,
                                  SkillAnim, SpotLight, AttackRangeFx})
    if (sign) sign->Hide();
  object->SetLocalTurn(0);
  Look(true);
  SetSkeletonColor(NoOverlay);
  SetSkeletonAlpha({});
  SetSkeletonEmission({}, 0);
  NormalAnim->RealTime = false;
  NormalAnim->TimeScale = 1;
  NormalAnim->Dissolve = 0;
  if (NormalAnim->Data) NormalAnim->Set("idle", true);

  if (NavMeshAgent) {
    NavMeshAgent->Avoids = origin.avoids;
    NavMeshAgent->SetEnabled(true);
    NavMeshAgent->Resume();
  }
  if (!BT) return;
  BT->Restart();
  BT->SetEnabled(true);
}

void Player::OnFrame() {
  // Not set up yet.
  if (!CData) return;
  // Death is raised from here, in the first frame that finds no health left. After that, the death
  // animation is started again whenever another one has taken its place.
  if (IsDead()) {
    if (!deathHandled)
      Die();
    else if (SkeletonAnim()->Current() != DeathAnimation())
      PlayDeath();
    return;
  }
  if (isBreakingOpen) {
    // An interrupted animation starts over: until it is complete the unit stays invincible, and the battle cannot end.
    if (SkeletonAnim()->Current() != DeathAnimation()) BreakOpen();
    return;
  }
  RunStatus();
  // Asked again, so that a unit that RunStatus leaves dead neither moves nor cools down in this
  // frame.
  if (IsDead()) return;
  MoveJoyStick();
  DoAvoidAction();
  CoolDown();
  CheckBossEdgeRemained();
}

void Player::OnLateFrame() {
  ArrangeFollowers();
}

}  // namespace kestrune
