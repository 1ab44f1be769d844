/*
 * Shows effects in the world or on units and gives them back to the pool. The functions differ in
 * what ties the effect to a unit: nothing after the first placement, the unit as its parent, or a
 * PosUpdater that follows it. What they show stays until one of the return functions gets it.
 */
#include "game/skills/kit/Spawning.h"

#include "game/app/pools/PoolManager.h"
#include "game/battle/units/Player.h"
#include "game/battle/units/PosUpdater.h"
#include "game/battle/units/VFXManager.h"
#include "game/skills/kit/Geometry.h"

namespace kestrune {

Ref<Object> ShowTurned(Ref<Template> effect, Vec3 position, float degrees, float scale) {
  const Ref<Object> shown = ShowEffect(effect, position);
  shown->SetWorldTurn(degrees);
  // Turned to the left, the picture would stand on its head; the negative y scale sets it upright.
  // At 180 degrees with scale 2 the result is (2, -2, 2).
  shown->SetLocalScale({scale, AtAngle(degrees).x < 0 ? -scale : scale, scale});
  return shown;
}

Ref<Object> ShowFacing(Ref<Template> effect, const Player& unit) {
  const Ref<Object> shown = ShowEffect(effect, PositionOf(unit));
  shown->SetLocalScale({FacingOf(unit).x, 1, 1});
  return shown;
}

Ref<Object> AttachEffect(Ref<Template> effect, Player& unit, float scale) {
  if (!effect) return {};
  const Ref<Object> shown = HangEffect(effect, unit.object);
  shown->SetLocalScale(scale);
  return shown;
}

Ref<Object> FollowEffect(Ref<Template> effect, const Player& unit, Vec3 offset) {
  const Ref<Object> shown = ShowEffect(effect, PositionOf(unit) + offset);
  // The same offset serves the first placement and the following, so the effect does not jump when
  // the updater takes over.
  shown->Get<PosUpdater>()->SetTarget(unit.object, offset);
  return shown;
}

void ShowPuff(Vec3 position, float scale) {
  if (const VFXManager* effects = VFXManager::Instance()) ShowEffect(effects->MimicTrapFx, position, scale);
}

Skeleton& FigureOf(const Ref<Object>& object) {
  return *object->GetInChildren<Skeleton>();
}

void PlayOpening(Skeleton& figure) {
  figure.Set("on");
  figure.Queue("idle", true);
}

// With no pool, or a hidden one, the object is only hidden, and a null object is ignored.
void ReturnToPool(Ref<Object> object) {
  // While a scene is torn down, its pool may be the next thing to go.
  if (PoolManager* pool = PoolManager::Instance(); pool && pool->object->IsShownInTree())
    pool->Restore(object);
  else if (object)
    object->Hide();
}

void ReturnAfter(Ref<Object> object, float seconds) {
  PoolManager::Instance()->RestoreAfterTime(object, seconds);
}

void ReturnAfter(Ref<Object> object, PlayedAnimation animation) {
  animation.OnComplete([object] { ReturnToPool(object); });
}

}  // namespace kestrune
