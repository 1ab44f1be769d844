/*
 * Moves and turns units by hand and switches their navigation agent on and off. The stick moves a
 * hero directly, while followers walk after the unit ahead of them, are pulled back to their
 * leader during a dash, or warp to a slot beside it. Steps go through StepTo, jumps through
 * WarpPos and facing through Look. The stick and the flight from danger also stop the agent, as
 * otherwise both would move the unit.
 */
#include <algorithm>
#include <cmath>

#include "engine/base/Random.h"
#include "engine/navigation/NavAgent.h"
#include "engine/navigation/NavMesh.h"
#include "engine/scene/Held.h"
#include "engine/scene/World.h"
#include "game/app/Root.h"
#include "game/app/SFXManager.h"
#include "game/battle/stage/MapData.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/StageSection.h"
#include "game/battle/units/Effects.h"
#include "game/battle/units/Player.h"
#include "game/battle/units/VFXManager.h"
#include "game/battle/units/VirtualJoyStick.h"
#include "game/state/UserData.h"

namespace kestrune {

namespace {

constexpr float PlateScale = 0.01f;
constexpr std::size_t LongestTrail = 127;

// Somewhere on a circle.
Vec3 AroundAtRandom(Vec3 center, float radius) {
  const float angle = float(Random::Range(0, 360));
  return center + Vec3(std::cos(angle), std::sin(angle)) * radius;
}

// While a player learns the game, the stick works only in some of the steps.
bool TutorialHoldsStick() {
  const Tutorial step = Root::Instance()->UserData->Tutorial;
  // Relies on the order of the Tutorial values: the steps before Stat, and Transform itself, leave
  // the stick free.
  return Root::Instance()->IsOnTutorial && step >= Tutorial::Stat && step != Tutorial::Transform;
}

}  // namespace

// --- By the stick

void Player::MoveJoyStick() {
  if (Time::Scale() == 0 || !IsJoystickControlCharacter() || IsStun() || IsKnockback() || TutorialHoldsStick()) return;
  // Letting go of the stick or casting a skill forgets the remembered places, so the next walk
  // does not start with old ones.
  if (!IsSteered() || ActionState == ActionState::Skill) {
    followerPos.clear();
    return;
  }
  const VirtualJoyStick& stick = *Root::Instance()->JoyStick;
  const Vec3 direction(stick.Horizontal(), stick.Vertical());
  // Speed 4 with the stick pushed halfway and a frame of 0.02 seconds gives a step of 0.04.
  if (!IsFollower)
    object->SetWorldPosition(object->WorldPosition() + direction * MoveSpeed * Time::Delta());
  else if (FollowTarget && !FollowTarget->IsDead())
    MoveAsFollower();
  else
    return;

  Look(direction.x > 0);
  if (DashAnim) DashAnim->Hide();
  // MoveAsFollower lets followers come along while their leader is in this state.
  ActionState = ActionState::None;
  if (NavMeshAgent) NavMeshAgent->Stop();
  PlayLoop("rush");
  if (IsHero) Root::Instance()->SFXManager->PlaySFX("Walk", 0.7f);
  // Steering drops the target, so the unit has to find one again afterwards.
  Target = nullptr;
}

// --- As a follower

void Player::MoveAsFollower() {
  if (Root::Instance()->IsOnTutorial || ActionState == ActionState::Skill) return;
  if (!FollowTarget || FollowTarget->IsDead()) return;
  // A leader that fights or casts is not followed; its followers stay where they are.
  if (FollowTarget->ActionState != ActionState::None && FollowTarget->ActionState != ActionState::Move) return;
  Ref<Player> leader = GetFollowingPlayer();
  // A dragon whose behaviour tree is off is skipped in favour of the unit that it follows itself.
  if (leader && leader->IsDragon && !leader->IsAIActive()) leader = leader->GetFollowingPlayer();
  if (!leader) return;

  const Vec3 leaderPos = leader->object->WorldPosition();
  LookAtTargetPos(leaderPos);
  if (followerPos.empty() || (leaderPos - followerPos.back()).Length() > 1)
    followerPos.insert(followerPos.begin(), leaderPos);
  // A follower that never catches up would remember the way for ever.
  if (followerPos.size() > LongestTrail) followerPos.pop_back();
  const Vec3 goal = followerPos.front(), place = object->WorldPosition();
  const float distance = (goal - place).Length();
  // With a leader of speed 5, a follower far behind runs at 9 to catch up, one close by slows to
  // 3.5 so as not to run into it, and one in between keeps its own speed.
  const float speed = distance > FollowerChaseDist      ? leader->MoveSpeed * 1.8f
                      : distance >= FollowerReleaseDist ? MoveSpeed
                                                        : leader->MoveSpeed * 0.7f;
  StepTo(goal, speed);
  if ((goal - object->WorldPosition()).Length() < 0.5f) followerPos.pop_back();
}

Ref<Player> Player::GetFollowingPlayer() const {
  if (FollowTarget)
    for (int idx = FollowerIdx - 1; idx >= 0; --idx)
      if (const Ref<Player> before = StageManager::Instance()->GetFollower(idx, FollowTarget)) return before;
  return FollowTarget;
}

Vec3 Player::GetFollowerPos() const {
  // The offsets are fixed in the world and do not turn with the leader: index 1 stands 1.8 to the
  // left and 2.3 up.
  constexpr Vec3 Slots[] = {{-1.8f, 1.5f}, {-1.8f, 2.3f}, {-1.8f, -1.5f}, {-3.8f, 0}};
  if (FollowerIdx < 0 || FollowerIdx >= int(std::size(Slots))) return {};
  return FollowTarget->object->WorldPosition() + Slots[FollowerIdx];
}

void Player::ArrangeFollowers() {
  if (arrangeTime > 0 || ActionState == ActionState::Skill || !FollowTarget || FollowTarget->IsDead()) return;
  const Ref<Object> dash = FollowTarget->DashAnim;
  // The pull lasts only while the leader's dash is visible. A frame without time is left out
  // because Delta is a divisor below.
  if (!dash || !dash->IsShownInTree() || Time::Delta() == 0) return;
  constexpr float Leash = 5;
  const float excess = Distance(FollowTarget->object->WorldPosition(), object->WorldPosition()) - Leash;
  // Pulled back only to the end of the leash, or a follower that has a target would jitter there.
  if (excess > 0) StepTo(GetFollowerPos(), std::min(MoveSpeed * 1.2f, excess / Time::Delta()));
}

void Player::WarpToValidPosition() {
  const Vec3 slot = GetFollowerPos();
  // Keeps ArrangeFollowers from pulling the unit for about a second, until CoolDown has counted
  // this down.
  arrangeTime = 1;
  Target = nullptr;
  WarpPos(IsValidPosition(slot) ? slot : AroundAtRandom(FollowTarget->object->WorldPosition(), 2));
  AddTeleportEffect();
}

void Player::SetFollowTarget() {
  for (Component* component : World::Get().AllOf<Player>()) {
    Player& unit = static_cast<Player&>(*component);
    // The first visible hero of the same side is taken. If there is none, FollowTarget keeps its
    // old value.
    if (!unit.IsHero || unit.IsEnemy != IsEnemy || !unit.object->IsShownInTree()) continue;
    FollowTarget = &unit;
    return;
  }
}

// --- Away from danger

void Player::SetAvoidDest(Vec3 targetPos) {
  constexpr float Distance = 16;
  constexpr int MostTries = 31;
  AvoidDest = AroundAtRandom(targetPos, Distance);
  // Tries at most 32 places, the one above included, so a spot with no walkable ground around it
  // cannot hold up the game. If all fail, the last one stays.
  for (int i = 0; i < MostTries && !IsValidPosition(AvoidDest); ++i) AvoidDest = AroundAtRandom(targetPos, Distance);
  if (NavMeshAgent) NavMeshAgent->Stop();
}

void Player::DoAvoidAction() {
  if (!OnAvoidAction() || IsStun() || IsSteered()) return;
  ActionState = ActionState::None;
  PlayLoop("rush");
  // Left running, the agent would go on along its own path while StepTo moves the unit.
  StopNavMesh();
  LookAtTargetPos(AvoidDest);
  StepTo(AvoidDest, MoveSpeed * 1.2f);
  Target = nullptr;
}

// --- Place and facing

void Player::StepTo(Vec3 goal, float speed) {
  object->SetWorldPosition(MoveTowards(object->WorldPosition(), goal, speed * Time::Delta()));
}

bool Player::IsValidPosition(Vec3 position) {
  // A place counts if the mesh has a point within 0.1 of it.
  return NavMesh::NearestPoint(position, 0.1f).has_value();
}

void Player::WarpPos(Vec3 position) {
  // An enabled agent has to be told of the jump; without one the position can simply be set.
  if (NavMeshAgent && NavMeshAgent->IsEnabled())
    NavMeshAgent->Warp(position);
  else
    object->SetWorldPosition(position);
}

void Player::AddTeleportEffect() {
  PlaceEffect(VFXManager::Instance()->AddSoulGainFx(), object->WorldPosition(), 2);
}

void Player::LookAtTargetPos(Vec3 position) {
  Look(position.x > object->WorldPosition().x);
}

void Player::Look(bool right) {
  const float side = right ? 1 : -1;
  // Facing is kept only as the sign of the x scale, which LooksRight reads back: size 1.5 looking
  // left gives -1.5, 1.5, 1.5.
  object->SetLocalScale({side * CharacterSize, CharacterSize, CharacterSize});
  // The plate is a child of the unit. Mirrored a second time, its text stays readable.
  if (PlayerUI) PlayerUI->SetLocalScale({side * PlateScale, PlateScale, PlateScale});
}

void Player::SetCharacterSize(float size) {
  CharacterSize = size;
  // Writes the scale with the new size and the old facing.
  Look(LooksRight());
}

bool Player::LooksRight() const {
  return object->LocalScale().x > 0;
}

// --- The navigation agent

void Player::StartNavMesh() {
  const StageManager* stage = StageManager::Instance();
  // Followers are moved by hand, so their agent is left alone here and in StopNavMesh.
  if (IsFollower || !NavMeshAgent || (IsHero && stage && stage->IsBossSoulAnim)) return;
  NavMeshAgent->SetEnabled(true);
  NavMeshAgent->Resume();
}

void Player::StopNavMesh() {
  if (IsFollower || !NavMeshAgent) return;
  // Stopped means switched on but standing still, so the agent is enabled here as well.
  NavMeshAgent->SetEnabled(true);
  NavMeshAgent->Stop();
}

void Player::CheckBossEdgeRemained() {
  // Adds up the time a boss spends closer to the border than BorderDistance; while CenterMoveTime
  // runs, nothing is added.
  if (!IsBoss || CenterMoveTime > 0) return;
  const Ref<StageSection> section = StageManager::Instance()->CurrentSection();
  if (section && section->BorderGap(object->WorldPosition()) < section->BorderDistance)
    EdgeRemainedTime += Time::Delta();
}

}  // namespace kestrune
