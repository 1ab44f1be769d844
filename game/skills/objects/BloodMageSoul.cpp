/*
 * Flies an object along a curve to a unit, heals the unit and goes back to the pool. The target is
 * looked up anew in each frame: if it is gone, the flight ends without healing. The amount is read
 * on arrival and must be set by then.
 */
#include "game/skills/objects/BloodMageSoul.h"

#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "game/battle/units/VFXManager.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Spawning.h"
#include "game/ui/Bezier.h"

namespace kestrune {

REGISTER(BloodMageSoul);

Routine BloodMageSoul::Home(SameUnit target) {
  constexpr Vec3 Chest{0, 0.6f};
  const Vec3 start = object->WorldPosition(), out = start + RandomInSquare() * 10;
  // The target may be gone before the first step; the start then stands in for it.
  const Vec3 in = (target.Get() ? PositionOf(*target.Get()) : start) + Chest + RandomInSquare() * 10;
  for (float progress = 0, haste = 0; progress < 1 && target.Get();) {
    // While time stands still there is no step, and so no direction to turn to.
    if (Time::Scale() > 0) {
      // The haste adds up and shortens the flight to less than 1 s: with frames of 0.02 s,
      // progress passes 1 in the 42nd, after 0.84 s.
      haste += Time::Delta() * 0.01f;
      progress += Time::Delta() + haste;
      const Vec3 position = Bezier::Bezier3(start, out, in, PositionOf(*target.Get()) + Chest, progress);
      object->SetWorldTurn(AngleOf(position - object->WorldPosition()));
      object->SetWorldPosition(position);
    }
    co_await NextFrame{};
  }
  if (Player* unit = target.Get()) {
    VFXManager& effects = *VFXManager::Instance();
    const Vec3 aside{Random::Between(-0.2f, 0.2f), Random::Between(-0.2f, 0.2f)};
    PlaceEffect(effects.AddSoulGainFx(), PositionOf(*unit) + aside);
    PlaceEffect(effects.AddHealFx(), PositionOf(*unit));
    unit->AddHeal(ToInt64(healAmount), {});
  }
  ReturnToPool(object);
}

}  // namespace kestrune
