#pragma once

#include "game/battle/units/Player.h"

namespace kestrune {

// A unit of the fight with the world boss. No hit misses, what the player's side deals is scored, and the boss comes
// back a level higher when a hit takes more than it has left.
class WorldBossPlayer : public Player {
  CONTENT(WorldBossPlayer);

 public:
  // It moves with the fight's stick.
  bool IsControlledJoystick = false;
  std::vector<Ref<WorldBossPlayer>> Followers;
  // What the boss perches on, until it breaks.
  OPTIONAL_FIELD(Ref<class Skeleton>, BossStool);
  bool hasStool = false;

  void AddDamage(double damage, float criPercent, Ref<Player> instigator, bool playSfx, bool selfKill) override;
  void AddDamageText(std::int64_t power, Color color) override;
  void DieEvent() override;
  void MoveJoyStick() override;
  void SetSkeletonColor(Color color) override;

  void OnCreate() override;
  void OnFrame() override;

 private:
  void KeepPerch();
  void OnBossHit();
  void Collapse();
  void DismissFollowers();
  void PlayFall();
  void Vanish();
};

}  // namespace kestrune
