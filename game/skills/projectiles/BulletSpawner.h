#pragma once

#include "game/battle/units/Player.h"

namespace kestrune {

class DragonReaperProjectile;

// Makes a turret of the unit on its object: it fires at its boss's target, with the boss's attack power.
class BulletSpawner : public Component {
  CONTENT(BulletSpawner);

 public:
  FIELD(Ref<Template>, BulletObj);
  // The mean time from one pattern to the next.
  FIELD(float, PatternInterval, 5);

  void SetExecutor(Ref<Player> boss);
  // 0 is one aimed shot, 1 a big bullet that bursts, 2 a line of seven.
  void SetPattern(int idx);

  void OnCreate() override { player = Get<Player>(); }
  void OnHide() override { executor = nullptr; }
  void OnFrame() override;

 private:
  // The turret shows its attack while a volley is fired, and so long after it.
  Routine Fire(void (BulletSpawner::*volley)(Vec3 aim), float seconds);
  void DoBulletPattern1(Vec3 aim);
  void DoBulletPattern2(Vec3 aim);
  void DoBulletPattern3(Vec3 aim);
  DragonReaperProjectile& Shoot(Vec3 from, Vec3 aim, float lifeTime, float addAngle = 0);

  Ref<Player> executor, player;
  float patternTime = 0;
};

}  // namespace kestrune
