/*
 * Lends icons from the persistent pool to flights over a screen: Take dresses and places one,
 * Return gives it back.
 */
#include "game/town/IconLayer.h"

#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Image.h"
#include "game/app/pools/PersistentPool.h"

namespace kestrune {

REGISTER(IconLayer);

Ref<Object> IconLayer::Take(std::string_view sprite, Vec3 position, float scale) {
  const Ref<Object> icon = PersistentPool::Instance()->GetObject(IconPrefab, object);
  icon->Get<Image>()->Sprite = Sprite::Find(sprite);
  icon->SetWorldPosition(position);
  icon->SetLocalScale(scale);
  return icon;
}

void IconLayer::Return(Ref<Object> icon) {
  // A tween left running would go on moving the icon after the pool had lent it out again.
  Tween::KillAll(icon.Get());
  PersistentPool::Instance()->Restore(icon);
}

void IconLayer::OnShow() {
  // Walks a copy, since returning an icon can change the list of children.
  for (Object* icon : std::vector(object->Children())) Return(icon);
}

}  // namespace kestrune
