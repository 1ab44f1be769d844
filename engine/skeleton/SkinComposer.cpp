#include "engine/skeleton/SkinComposer.h"

#include "engine/skeleton/Skeleton.h"

namespace kestrune {

bool SkinComposer::Put(std::string_view slot, Ref<Sprite> sprite) {
  const int index = data->SlotIndex(slot);
  if (index < 0 || !sprite) return false;
  Attachment attachment = *data->defaultSkin[index];
  attachment.sprite = sprite;
  attachment.LayOut(data->restBones);
  skin.resize(data->slots.size());
  skin[index] = std::make_shared<Attachment>(std::move(attachment));
  return true;
}

Ref<Sprite> SkinComposer::SpriteIn(std::string_view slot) const {
  const int index = data->SlotIndex(slot);
  return index >= 0 && index < int(skin.size()) && skin[index] ? skin[index]->sprite : nullptr;
}

void SkinComposer::ShowOn(Skeleton& skeleton) const {
  skeleton.Wear(skin);
}

}  // namespace kestrune
