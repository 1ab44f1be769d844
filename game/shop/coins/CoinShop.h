#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/scene/Template.h"
#include "game/app/Root.h"
#include "game/shop/coins/CoinShopItem.h"
#include "game/ui/SubPopup.h"

namespace kestrune {

// A shop that sells limited goods for the coins of one mode, on the block "Shop/CoinShop". Each mode derives from it.
class CoinShop : public SubPopup {
  CONTENT(CoinShop);

 public:
  FIELD(Ref<class ScrollView>, Scroll);
  FIELD(Ref<Template>, StoreItemTemplate);
  FIELD(Ref<class Label>, Coin);
  FIELD(Ref<class Image>, CoinPicture);
  // Counts down to the daily reset; content hides it where the limits hold for ever.
  FIELD(Ref<class Countdown>, DailyStoreTimer);
  std::vector<Ref<CoinShopItem>> StoreItems;

  // Fills the shop, which is shown already, and binds it.
  void Initialize();
  // To be called also after the limits have been reset.
  void InitializeStoreItems();

 protected:
  struct Purse {
    int UserData::* coins;
    Event<int> Root::* onChange;
    bool (Root::*add)(int, Contents, std::string_view, bool);
    // How often each offer has been bought.
    std::map<int, int> UserData::* bought;
    Contents contents;
  };
  virtual Purse GetPurse() const = 0;
  // Ids count from 0; null behind the last.
  virtual const ShopOfferData* Offer(int id) const = 0;

  // Empty for an offer that is open.
  virtual std::string LockText(const ShopOfferData&) const { return {}; }
  // Asked before the coins are spent. The shop itself shows no message after a refusal.
  virtual bool MayBuy(const ShopOfferData&) { return true; }
  // Grants the asset and shows it in the reward window.
  virtual void Grant(const ShopOfferData& offer);
  virtual void OnBought() {}
  void BindButtons() override;

 private:
  void Buy(CoinShopItem& item);
  void ChangeCoin(int coin);
  int Coins() const;
  int Left(const ShopOfferData& offer) const;
};

}  // namespace kestrune
