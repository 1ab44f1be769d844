#include "game/battle/stage/drops/FlyingIcon.h"

#include "engine/base/Random.h"
#include "engine/draw/Camera.h"
#include "game/app/Root.h"
#include "game/app/pools/PersistentPool.h"
#include "game/hud/HUD.h"
#include "game/ui/Bezier.h"

namespace kestrune {

REGISTER(FlyingIcon);
REGISTER(UIDropItemBox);
REGISTER(UISectionCoin);
REGISTER(UIDropRouletteCoin);

Ref<FlyingIcon> FlyingIcon::Take(Ref<Template> kind, Vec2 worldPosition, float scale) {
  const Root& root = *Root::Instance();
  const Ref<FlyingIcon> icon = PersistentPool::Instance()->GetObject<FlyingIcon>(kind, root.HUD->HUDObj.Get());
  // Over the bars, under the windows.
  icon->object->SetSiblingIndex(root.HUD->AllContent->SiblingIndex() + 1);
  icon->object->SetLocalScale(scale);
  icon->object->SetWorldPosition(root.MainCam->ToOther(*root.UICam, worldPosition));
  return icon;
}

void FlyingIcon::SetTarget(Ref<Object> newTarget) {
  target = newTarget;
  StopAllRoutines();
  if (object->IsShownInTree()) StartRoutine(DoBezierMove());
}

void FlyingIcon::Send(Ref<Object> newTarget) {
  if (object->IsShownInTree())
    SetTarget(newTarget);
  else
    Arrive();
}

// An icon that was hidden with the screen on its way must not hang in the air afterwards.
void FlyingIcon::OnShow() {
  if (target) StartRoutine(DoBezierMove());
}

Routine FlyingIcon::DoBezierMove() {
  const Vec3 from = object->WorldPosition(), to = target->WorldPosition();
  const Vec3 swing = from + Vec3{Random::Between(-4.0f, 2.0f), Random::Between(-4.0f, 4.0f), 0};
  const Vec3 halfway{from.x, (from.y + to.y) / 2, from.z};
  for (float t = 0; t < 1;) {
    co_await NextFrame{};
    t += Time::RealDelta();
    object->SetWorldPosition(Bezier::Bezier3(from, swing, halfway, to, t));
  }
  target = nullptr;
  Arrive();
}

void FlyingIcon::Arrive() {
  PersistentPool::Instance()->Restore(object);
}

void UIDropItemBox::Arrive() {
  FlyingIcon::Arrive();
  Root::Instance()->AddBox(1, Contents::GET_FIELD);
}

void UISectionCoin::Arrive() {
  FlyingIcon::Arrive();
  Root& root = *Root::Instance();
  const int gold = int(float(Random::Range(1000, 1500)) * (1 + root.GetTempleBonusGoldStat() / 100));
  root.AddGold(gold, Contents::GET_FIELD);
  root.HUD->ActivateGoldPlus(gold);
}

}  // namespace kestrune
