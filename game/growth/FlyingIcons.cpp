#include "game/growth/FlyingIcons.h"

#include "engine/draw/Sprite.h"
#include "game/app/pools/PersistentPool.h"
#include "game/hud/effects/CropItem.h"

namespace kestrune {

namespace {

constexpr std::size_t MostInFlight = 8;

}  // namespace

void FlyingIcons::Launch(Component& owner, std::string_view sprite, Ref<Object> from, Ref<Object> target, Vec2 bend,
                         Action landed) {
  std::erase_if(inFlight, [](const Ref<CropItem>& icon) { return !icon || !icon->object->IsShownInTree(); });
  if (inFlight.size() >= MostInFlight) return;
  const Action arrive(&owner, [this, landed]() mutable {
    if (!inFlight.empty()) inFlight.erase(inFlight.begin());
    landed.Run();
  });
  inFlight.push_back(CropItem::Fly(Sprite::Find(sprite), from, target, arrive, bend.x, bend.y));
}

void FlyingIcons::RestoreAll() {
  for (const Ref<CropItem>& icon : std::exchange(inFlight, {}))
    if (icon && PersistentPool::Instance()) PersistentPool::Instance()->Restore(icon->object);
}

}  // namespace kestrune
