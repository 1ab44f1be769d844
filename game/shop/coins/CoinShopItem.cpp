#include "game/shop/coins/CoinShopItem.h"

#include <algorithm>

#include "engine/base/TextFormat.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/ui/ItemFrame.h"
#include "game/ui/Widgets.h"
#include "game/ui/information/ShowItemInfoButton.h"

namespace kestrune {

REGISTER(CoinShopItem);

void CoinShopItem::Initialize(const ShopOfferData& offer, std::string_view lockText) {
  storeData = &offer;
  Icon->Sprite = Sprite::Find(offer.Icon);
  FrameAsItem(*Icon, offer.ItemKey);
  Price->SetText(NumberText(offer.Price));
  Title->SetText(LocalizedText(offer.NameKey));
  Count->SetText(NumberText(offer.Count));
  ShowItemInfoButton->itemId = offer.ItemKey;
  Locked->SetShown(!lockText.empty());
  LockText->SetText(lockText);
}

void CoinShopItem::ChangeCoin(int coin) {
  SetButtonSprite(*BuyBtn, coin >= storeData->Price ? "ui_store_btn" : GrayButton);
}

void CoinShopItem::UpdateRemainedCount(int left, int coin) {
  Remained->SetText(FormatText("{0}/{1}", std::max(left, 0), storeData->Limit));
  SoldOut->SetShown(left < 1);
  left < 1 ? SetButtonSprite(*BuyBtn, GrayButton) : ChangeCoin(coin);
}

}  // namespace kestrune
