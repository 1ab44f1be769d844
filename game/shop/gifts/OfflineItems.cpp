/*
 * Fills the two kinds of entry in the offline window: each setter finds an icon by its sprite name
 * and shows a text already formatted by the caller.
 */
#include "game/shop/gifts/OfflineItems.h"

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace kestrune {

REGISTER(OfflineRewardItem);
REGISTER(OfflineRepresentItem);

void OfflineRewardItem::SetReward(std::string_view sprite, std::string_view count) {
  Icon->Sprite = Sprite::Find(sprite);
  Count->SetText(count);
}

void OfflineRepresentItem::SetInfo(std::string_view sprite, std::string_view gain) {
  Icon->Sprite = Sprite::Find(sprite);
  ItemGain->SetText(gain);
}

}  // namespace kestrune
