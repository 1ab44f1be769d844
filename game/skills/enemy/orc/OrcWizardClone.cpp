/*
 * Runs a clone's whole life in one routine: idling during waitTime, a bar as warning, the laser's
 * damage ticks, and the return to the pool. LookAtTargetPos must come before DoLaser, because the
 * routine reads the direction of fire from the object's scale once, at its start.
 */
#include "game/skills/enemy/orc/OrcWizardClone.h"

#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/StageSection.h"
#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Flight.h"
#include "game/skills/kit/Victims.h"
#include "game/skills/kit/Warnings.h"

namespace kestrune {

REGISTER(OrcWizardClone);

void OrcWizardClone::DoLaser(Ref<Player> executor, double damage, float waitTime) {
  StartRoutine(LaserRoutine(executor, damage, waitTime));
}

void OrcWizardClone::LookAtTargetPos(Vec3 targetPos) {
  MirrorToward(*object, targetPos);
}

Routine OrcWizardClone::LaserRoutine(Ref<Player> executor, double damage, float waitTime) {
  const StageSection& section = *StageManager::Instance()->CurrentSection();
  const float middle = section.CenterPos->WorldPosition().x;
  const Vec2 size{std::abs(section.BorderLeft->WorldPosition().x - section.BorderRight->WorldPosition().x), 3};
  const Vec3 facing{object->LocalScale().x > 0 ? 1.0f : -1.0f, 0};
  SkeletonAnim->Set("idle", true);
  AreaFx->Hide();
  co_await Seconds{waitTime};

  // The height is read after the wait, because the clone may be moved in the meantime.
  const Vec3 center{middle, object->WorldPosition().y + 3};
  AreaFx->Show();
  // In a section from -20 to 20 with the clone facing right, the bar is placed at x = -20 and
  // stretched to 40.
  AreaFx->SetWorldPosition(center - facing * size.x / 2);
  AreaFx->SetLocalScale(Vec3(size, 1));
  FillWarning(AreaFx);
  co_await Seconds{1.333f};

  AreaFx->Hide();
  FigureOf(HangEffect(LaserFx, object)).Set("skill_1");
  SkeletonAnim->Set("skill_1");
  SkeletonAnim->Queue("idle", true);
  co_await Seconds{0.333f};

  ShakeCamera(5, 0.5f);
  // Each of the ten ticks deals the full damage; they stop early if the executor is gone.
  for (int tick = 0; tick < 10 && executor; ++tick) {
    for (Player& unit : VictimsInBox(*executor, center, size, Skip::Unpushable)) {
      AttachEffect(HitFx, unit, 0.5f);
      Hit(unit, damage, executor);
      // A unit in the middle of a skill takes the damage but is not knocked back.
      if (unit.ActionState != ActionState::Skill) unit.AddKnockBack(facing, 0.15f, 3);
    }
    co_await Seconds{0.15f};
  }
  co_await Seconds{0.5f};
  ShowPuff(object->WorldPosition());
  ReturnToPool(object);
}

}  // namespace kestrune
