#include "engine/base/Random.h"
#include "game/battle/stage/StageManager.h"
#include "game/data/CharacterId.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Gates.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/projectiles/BulletSpawner.h"

namespace kestrune {

// Two turrets appear near the target and fire for the caster until they are destroyed.
class SummonBulletSpawner : public Skill {
  CONTENT(SummonBulletSpawner);

 public:
  FIELD(Ref<Template>, BulletHellSpawner);

  void Execute(Player& caster) const override {
    if (!TargetOf(caster)) return ReturnToIdle(caster, false);
    IdleAfter(*this, caster, Play(caster, "skill_2"));
    Summon(caster, 0);
    Summon(caster, float(Random::Range(90, 180)));
  }

 private:
  void Summon(Player& caster, float angle) const {
    constexpr int TurretLevel = 10, MostChecks = 16;
    Vec3 position = InsideGates(PositionOf(*caster.Target) + AtAngle(angle) * 8);
    for (int i = 0; i < MostChecks && !Player::IsValidPosition(position); ++i)
      position = InsideGates(PositionOf(caster) + RandomDirection() * 6);
    Player& turret = *StageManager::Instance()->SpawnOneEnemy(BulletHellSpawner, CharacterId::SummoningGate, position);
    turret.UpdatePlayerData(TurretLevel);
    ShowPuff(PositionOf(turret), 0.8f);
    turret.Get<BulletSpawner>()->SetExecutor(&caster);
  }
};
REGISTER(SummonBulletSpawner);

}  // namespace kestrune
