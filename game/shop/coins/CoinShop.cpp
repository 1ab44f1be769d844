#include "game/shop/coins/CoinShop.h"

#include "engine/base/TextFormat.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "game/app/Texts.h"
#include "game/data/GameData.h"
#include "game/data/records/ItemTableData.h"
#include "game/state/SaveManager.h"
#include "game/ui/Countdown.h"
#include "game/ui/Messages.h"

namespace kestrune {

REGISTER(CoinShop);

void CoinShop::Initialize() {
  DailyStoreTimer->Run(Countdown::NextDailyReset, Countdown::Clock);
  Scroll->SetVerticalPosition(1);
  InitializeStoreItems();
  Coin->SetText(NumberText(Coins()));
  BindUIEventListener();
}

void CoinShop::BindButtons() {
  (Root::Instance()->*GetPurse().onChange).Add(this, &CoinShop::ChangeCoin);
}

void CoinShop::InitializeStoreItems() {
  for (int id = 0; const ShopOfferData* offer = Offer(id); ++id) {
    if (id == int(StoreItems.size())) {
      const Ref<CoinShopItem> made = StoreItemTemplate->Make<CoinShopItem>(Scroll->Content->object);
      made->CoinIcon->Sprite = CoinPicture->Sprite;
      made->BuyBtn->OnClick.Add(this, [this, made] { Buy(*made); });
      StoreItems.push_back(made);
    }
    StoreItems[id]->Initialize(*offer, LockText(*offer));
    StoreItems[id]->UpdateRemainedCount(Left(*offer), Coins());
  }
}

void CoinShop::ChangeCoin(int coin) {
  Coin->SetText(NumberText(coin));
  for (const Ref<CoinShopItem>& item : StoreItems) item->ChangeCoin(coin);
}

void CoinShop::Buy(CoinShopItem& item) {
  const ShopOfferData& offer = *item.storeData;
  if (item.Locked->IsShown()) return;
  if (Left(offer) < 1) return Toast(Texts::SoldOut);
  if (!MayBuy(offer)) return;
  Root& root = *Root::Instance();
  const Purse purse = GetPurse();
  if (!(root.*purse.add)(-offer.Price, purse.contents, FormatText("ID({0})", offer.ID), true))
    return Toast(Texts::NotEnough);
  const int bought = offer.Limit - Left(offer) + 1;
  SaveManager::SetDictionaryValue((*root.UserData).*purse.bought, offer.ID, bought, UserData::DataType::Store);
  Grant(offer);
  item.UpdateRemainedCount(Left(offer), Coins());
  OnBought();
}

void CoinShop::Grant(const ShopOfferData& offer) {
  Root& root = *Root::Instance();
  if (const auto* row = root.GameData->GetTableDataByID<ItemTableData>(offer.ItemKey))
    ShowRewards({root.AddRewardByID(row->ItemType, offer.Count, GetPurse().contents)});
}

int CoinShop::Coins() const {
  return (*Root::Instance()->UserData).*GetPurse().coins;
}

int CoinShop::Left(const ShopOfferData& offer) const {
  const std::map<int, int>& bought = (*Root::Instance()->UserData).*GetPurse().bought;
  const auto count = bought.find(offer.ID);
  return offer.Limit - (count == bought.end() ? 0 : count->second);
}

}  // namespace kestrune
