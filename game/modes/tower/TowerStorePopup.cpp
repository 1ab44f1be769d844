#include "game/modes/tower/TowerStorePopup.h"

#include "game/data/GameData.h"
#include "game/data/records/TowerStoreData.h"
#include "game/hud/Notices.h"
#include "game/state/UserData.h"

namespace kestrune {

REGISTER(TowerStorePopup);

CoinShop::Purse TowerStorePopup::GetPurse() const {
  return {&UserData::TowerCoin, &Root::OnChangeTowerCoin, &Root::AddTowerCoin, &UserData::TowerStoreBuyCountDic,
          Contents::TOWER_SHOP_BUY};
}

const ShopOfferData* TowerStorePopup::Offer(int id) const {
  return Root::Instance()->GameData->TableDataDic<TowerStoreData>().Find(id);
}

void TowerStorePopup::OnBought() {
  CheckNotices({Notice::Tower});
}

}  // namespace kestrune
