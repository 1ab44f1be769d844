#include "game/modes/worldboss/lobby/LobbyFollower.h"

#include "engine/scene/Time.h"

namespace kestrune {

REGISTER(WorldBossBattleRankItem);
REGISTER(LobbyPlayerSet);
REGISTER(LobbyFollower);

void LobbyFollower::AddFollowerFirstPos() {
  followerPos.insert(followerPos.begin(), FollowTarget->WorldPosition());
}

void LobbyFollower::MoveAsFollower() {
  constexpr float Speed = 6.5f;
  const Vec3 leader = FollowTarget->WorldPosition();
  if (followerPos.empty() || (leader - followerPos.back()).Length() > 1) AddFollowerFirstPos();
  const Vec3 goal = followerPos.front();
  const float distance = (goal - object->WorldPosition()).Length();
  const float pace = distance > FollowerChaseDist ? 1.4f : distance < FollowerReleaseDist ? 0.7f : 1;
  const Vec3 position = MoveTowards(object->WorldPosition(), goal, Speed * pace * Time::Delta());
  object->SetWorldPosition(position);
  if ((goal - position).Length() < 0.5f) followerPos.pop_back();
  object->SetLocalScale({leader.x > position.x ? 1.0f : -1.0f, 1, 1});
}

}  // namespace kestrune
