#include "game/hud/effects/CropItem.h"

#include "engine/ui/Image.h"
#include "game/app/Root.h"
#include "game/app/pools/PersistentPool.h"
#include "game/hud/HUD.h"
#include "game/ui/Bezier.h"

namespace kestrune {

REGISTER(CropItem);

Ref<CropItem> CropItem::Fly(Ref<Sprite> sprite, Ref<Object> from, Ref<Object> target, Action completeAction,
                            float powerX, float powerY) {
  Object* layer = Root::Instance()->HUD->HUDObj.Get();
  const auto item = PersistentPool::Instance()->GetObject<CropItem>(Template::Find("HUD/Effects/CropItem"), layer);
  item->object->MakeLastSibling();
  item->object->SetLocalScale(1);
  item->object->SetWorldPosition(from->WorldPosition());
  item->Icon->Sprite = sprite;
  item->SetTarget(target, std::move(completeAction), powerX, powerY);
  return item;
}

void CropItem::SetTarget(Ref<Object> target, Action completeAction, float powerX, float powerY) {
  StopAllRoutines();
  StartRoutine(FlightRoutine(target->WorldPosition(), std::move(completeAction), powerX, powerY));
}

Routine CropItem::FlightRoutine(Vec3 end, Action completeAction, float powerX, float powerY) {
  const Vec3 start = object->WorldPosition();
  const Vec3 rise{start.x + powerX, start.y + powerY, 0}, swing{start.x + powerX + 9, (start.y + end.y) / 2, 0};
  for (float t = 0; t < 1;) {
    t += 2 * Time::RealDelta();
    object->SetWorldPosition(Bezier::Bezier3(start, rise, swing, end, std::min(t, 1.0f)));
    co_await NextFrame{};
  }
  completeAction.Run();
  PersistentPool::Instance()->Restore(object);
}

}  // namespace kestrune
