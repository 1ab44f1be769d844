#include "game/guild/GuildStorePopup.h"

#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/data/GameData.h"
#include "game/data/RewardKey.h"
#include "game/data/TransformationData.h"
#include "game/data/records/GuildStoreData.h"
#include "game/guild/Membership.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Messages.h"

namespace kestrune {

REGISTER(GuildStorePopup);

namespace {

constexpr int GuildLevelText = 102023;

bool IsOwnedDragon(int key) {
  const auto [kind, id] = RewardKey(key);
  if (kind != RewardKind::Dragon) return false;
  const Root& root = *Root::Instance();
  const TransformationDataContainer* dragon = root.TransformationData->GetData(id);
  const std::vector<int>& owned = root.UserData->HasEventDragon;
  return dragon && std::size_t(dragon->SpecialDragonIdx) < owned.size() && owned[dragon->SpecialDragonIdx] > 0;
}

}  // namespace

void GuildStorePopup::Initialize(Ref<ContentUI> content) {
  contentUI = content;
  CoinShop::Initialize();
}

CoinShop::Purse GuildStorePopup::GetPurse() const {
  return {&UserData::GuildCoin, &Root::OnChangeGuildCoin, &Root::AddGuildCoin, &UserData::GuildStoreBuyCountDic,
          Contents::GUILD_SHOP_BUY};
}

const ShopOfferData* GuildStorePopup::Offer(int id) const {
  return Root::Instance()->GameData->GetTableDataByID<GuildStoreData>(id);
}

std::string GuildStorePopup::LockText(const ShopOfferData& offer) const {
  const int level = static_cast<const GuildStoreData&>(offer).GuildLevel;
  return Membership::Guild().GetGuildLevel() < level ? Localized(GuildLevelText, level) : "";
}

bool GuildStorePopup::MayBuy(const ShopOfferData& offer) {
  if (!IsOwnedDragon(offer.ItemKey)) return LockText(offer).empty();
  Toast(Texts::Owned);
  return false;
}

void GuildStorePopup::Grant(const ShopOfferData& offer) {
  Root::Instance()->AddRewardByItemKey(offer.ItemKey, offer.Count, Contents::GUILD_STORE);
}

void GuildStorePopup::OnBought() {
  Membership::RefreshNotices();
}

void GuildStorePopup::Close() {
  contentUI->DeactivateGuildStore();
}

}  // namespace kestrune
