#include "game/hud/effects/UICoinEffect.h"

#include <algorithm>

#include "engine/draw/Camera.h"
#include "game/app/Root.h"
#include "game/app/pools/PersistentPool.h"
#include "game/hud/HUD.h"
#include "game/ui/Bezier.h"

namespace kestrune {

REGISTER(UICoinEffect);

void UICoinEffect::SetTarget(Ref<Object> target) {
  shows = Gain::None;
  Tween::KillOn(this);
  StopAllRoutines();
  StartRoutine(FlightRoutine(target->WorldPosition()));
}

void UICoinEffect::SetLastGold(double gain) {
  shows = Gain::Gold;
  amount = gain;
}

void UICoinEffect::SetLastRuby(double gain) {
  shows = Gain::Ruby;
  amount = gain;
}

Routine UICoinEffect::FlightRoutine(Vec3 endPos) {
  const Root& root = *Root::Instance();
  const Vec3 startPos = object->WorldPosition();
  const Vec2 beside = root.UICam->ViewportToWorld({1.25f, 0.5f});
  const Vec3 curvePoint1{beside.x, beside.y, startPos.z},
      curvePoint2{beside.x, (beside.y + endPos.y) * 0.75f, startPos.z};
  for (float delta = 0; delta < 1;) {
    delta += Time::RealDelta();
    object->SetWorldPosition(Bezier::Bezier3(startPos, curvePoint1, curvePoint2, endPos, std::min(delta, 1.0f)));
    co_await NextFrame{};
  }
  if (shows == Gain::Gold) root.HUD->ActivateGoldPlus(amount);
  if (shows == Gain::Ruby) root.HUD->ActivateRubyPlus(amount);
  std::erase(root.HUD->PersistentEffectList, Ref<Object>(object));
  PersistentPool::Instance()->Restore(object);
}

}  // namespace kestrune
