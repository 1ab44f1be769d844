/*
 * Burns the units in front of the executor at a steady beat, until the executor dies or the life
 * time is over, and then returns its object to the pool. Initialize has to come first, as OnFrame
 * does nothing without an executor; it also resets both clocks for an object that is used again.
 */
#include "game/skills/hero/objects/ChasingFlame.h"

#include "game/app/CamController.h"
#include "game/app/Root.h"
#include "game/battle/stage/StageManager.h"
#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/kit/Victims.h"

namespace kestrune {

REGISTER(ChasingFlame);

void ChasingFlame::Initialize(Ref<Player> caster, double newDamage) {
  executor = caster;
  damage = newDamage;
  lifeTime = damageTick = 0;
  if (LeadsCamera()) Root::Instance()->CamController->SetFollowTarget(CamPos);
}

// Needs a set executor. Without a stage manager the battle counts as not PVP.
bool ChasingFlame::LeadsCamera() const {
  const StageManager* stage = StageManager::Instance();
  return executor->IsLocalPlayer && !(stage && stage->IsPVP);
}

void ChasingFlame::OnFrame() {
  if (!executor) return;
  if (executor->IsDead()) return ReturnToPool(object);
  if (lifeTime > maxLifeTime) {
    if (!LeadsCamera()) {
      executor->ActionState = ActionState::Idle;
      Play(*executor, "idle");
    }
    return ReturnToPool(object);
  }
  // The tick restarts from 0 without carrying over the excess, so burns come slightly more than
  // 0.3 s apart.
  if (damageTick > 0.3f) {
    damageTick = 0;
    Burn();
  }
  damageTick += Time::Delta();
  lifeTime += Time::Delta();
}

// However the flame ends, the camera does not stay with it.
void ChasingFlame::OnHide() {
  // The camera goes back to the executor only if it still follows CamPos, so a target set in the
  // meantime is kept.
  const Root* root = Root::Instance();
  if (executor && root && root->CamController && root->CamController->Get<VirtualCamera>()->Follow == CamPos)
    root->CamController->SetFollowTarget(executor);
}

void ChasingFlame::Burn() {
  // With a DamageRange of 8 the centre lies 4 ahead of the executor and 1 up.
  const Vec3 ahead = FacingOf(*executor), center = PositionOf(*executor) + ahead * (DamageRange / 2) + Vec3(0, 1);
  for (Player& unit : VictimsInBox(*executor, center, {DamageRange, DamageHeight}, Skip::Unhurtable)) {
    Hit(unit, damage, executor);
    unit.AddKnockBack(ahead, 0.15f, 2);
  }
}

}  // namespace kestrune
