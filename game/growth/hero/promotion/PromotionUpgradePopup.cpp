#include "game/growth/hero/promotion/PromotionUpgradePopup.h"

#include "engine/draw/Sprite.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/data/records/PromotionData.h"
#include "game/growth/hero/promotion/PromotionStatItem.h"

namespace kestrune {

REGISTER(PromotionUpgradePopup);

void PromotionUpgradePopup::Initialize(const PromotionData& prevData, const PromotionData& upData) {
  Icon->Sprite = Sprite::Find(upData.IconSprite);
  PromotionText->SetText(LocalizedText(upData.NameKey));
  PromotionStatItem::Compare(StatItems, prevData, upData);
}

}  // namespace kestrune
