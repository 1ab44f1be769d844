#include "game/gacha/boxes/JewelGachaStoreItem.h"

#include "engine/base/TextFormat.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/gacha/boxes/JewelGacha.h"

namespace kestrune {

REGISTER(JewelGachaStoreItem);

void JewelGachaStoreItem::ShowPrices() {
  OneBtnIcon->Sprite = JewelGacha::KeyIcon(idx);
  OneBtnPrice->SetText(JewelGacha::KeyCountText(Kind().Offer(idx, BoxButton::First)));
  const BoxOffer second = Kind().Offer(idx, BoxButton::Second);
  const bool takesRubies = second.Currency == Item::Dia;
  TenBtnIcon->Sprite = takesRubies ? Sprite::Find("icon_ruby") : JewelGacha::KeyIcon(idx);
  TenBtnPrice->SetText(takesRubies ? NumberText(second.Amount) : JewelGacha::KeyCountText(second));
}

}  // namespace kestrune
