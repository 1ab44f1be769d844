#include "game/arena/PVPStorePopup.h"

#include "game/data/GameData.h"
#include "game/data/records/PVPStoreData.h"
#include "game/state/UserData.h"

namespace kestrune {

REGISTER(PVPStorePopup);

CoinShop::Purse PVPStorePopup::GetPurse() const {
  return {&UserData::PVPCoin, &Root::OnChangePVPCoin, &Root::AddPVPCoin, &UserData::PVPStoreBuyCountDic,
          Contents::PVP_SHOP_BUY};
}

const ShopOfferData* PVPStorePopup::Offer(int id) const {
  return Root::Instance()->GameData->GetTableDataByID<PVPStoreData>(id);
}

}  // namespace kestrune
