#include "game/ui/RewardItem.h"

#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace kestrune {

REGISTER(RewardItem);

void RewardItem::Init(std::string_view name, std::string_view itemIcon, std::string_view bg, std::string_view count,
                      std::string_view aniName) {
  InitWithSprite(Sprite::Find(itemIcon), bg, aniName);
  ItemName->SetText(name);
  if (count != "0") ItemCount->SetText(count);
}

void RewardItem::InitWithSprite(Ref<Sprite> itemIcon, std::string_view bg, std::string_view aniName) {
  ItemImage->Sprite = itemIcon;
  ItemBG->Sprite = Sprite::Find(bg);
  ItemCount->SetText("");
  ItemName->SetText("");
  ActivateFx(aniName);
}

void RewardItem::ActivateFx(std::string_view anim) {
  Fx->object->Show();
  Fx->Clear();
  Fx->ToRest();
  Fx->Set(anim);
}

void RewardItem::DeactivateFx() {
  Fx->object->Hide();
}

}  // namespace kestrune
