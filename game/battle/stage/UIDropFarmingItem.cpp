#include "game/battle/stage/UIDropFarmingItem.h"

#include "engine/base/Random.h"
#include "engine/ui/Image.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/ItemTableData.h"
#include "game/ui/Bezier.h"

namespace kestrune {

REGISTER(UIDropFarmingItem);

void UIDropFarmingItem::SetType(Item itemType) {
  const ItemTableData* row = Root::Instance()->GameData->GetItemTableData(itemType);
  SetIcon(row ? Sprite::Find(row->Icon) : nullptr);
}

void UIDropFarmingItem::SetIcon(Ref<Sprite> sprite) {
  Icon->Sprite = sprite;
}

void UIDropFarmingItem::SetTarget(Ref<Object> newTarget) {
  target = newTarget;
  StopAllRoutines();
  if (object->IsShownInTree()) StartRoutine(Fly());
}

// An icon that was hidden with the screen on its way must not hang in the air afterwards.
void UIDropFarmingItem::OnShow() {
  if (target) StartRoutine(Fly());
}

Routine UIDropFarmingItem::Fly() {
  const Vec3 from = object->WorldPosition(), to = target->WorldPosition();
  const Vec3 swing = from + Vec3{Random::Between(-4.0f, 2.0f), Random::Between(-4.0f, 4.0f), 0};
  const Vec3 halfway{from.x, (from.y + to.y) / 2, from.z};
  for (float t = 0; t < 1;) {
    co_await NextFrame{};
    t += Time::RealDelta();
    object->SetWorldPosition(Bezier::Bezier3(from, swing, halfway, to, t));
  }
  target = nullptr;
  OnEarned.Run();
}

}  // namespace kestrune
