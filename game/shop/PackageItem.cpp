#include "game/shop/PackageItem.h"

#include <algorithm>

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/data/GameData.h"
#include "game/data/records/IAPData.h"
#include "game/data/records/ItemTableData.h"
#include "game/rules/SavedList.h"
#include "game/shop/InAppPurchase.h"
#include "game/shop/PackRewardItem.h"
#include "game/ui/Messages.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(IAPItem);
REGISTER(PackageItem);

std::vector<const IAPData*> PackageItem::RowsOfType(int type) {
  std::vector<const IAPData*> rows;
  for (const IAPData& row : Root::Instance()->GameData->TableDataDic<IAPData>())
    if (row.Type == type) rows.push_back(&row);
  return rows;
}

std::vector<Ref<PackageItem>> PackageItem::List(Object& list, Template& card, const std::vector<const IAPData*>& rows) {
  const auto cards = ShowEntries<PackageItem>(list, card, rows.size());
  for (std::size_t i = 0; i < rows.size(); ++i) cards[i]->Initialize(*rows[i]);
  return cards;
}

void PackageItem::Initialize(const IAPData& row) {
  data = &row;
  IAP_ID = row.ID;
  InitPackReward();
  Name->SetText(Localized(row.NameKey));
  InitLimitCount();
  Valuation->SetText(Localized(Texts::Value, row.Valuation));
  Valuation->object->Parent()->SetShown(row.Valuation > 1);
  Price->SetText(Root::Instance()->InApp->GetLocalizePrice(std::string(row.Google_PID)));
  BindUIEventListener();
  SetAssetImg();
  buyDoneEvent = {};
}

void PackageItem::InitPackReward() {
  RewardList.clear();
  const auto cells =
      ShowEntries<PackRewardItem>(*RewardTransform->object, *PackRewardItemPrefab, data->ItemList.size());
  for (int i = 0; i < data->ItemList.size(); ++i) {
    const Ref<PackRewardItem>& cell = cells[i];
    cell->InitWithAsset(data->ItemList[i], data->ItemListCountVal[i]);
    RewardList.push_back(cell->object);
  }
}

void PackageItem::InitLimitCount() {
  const bool isLimited = data->LimitCount >= 0;
  const int left = std::max(data->LimitCount - GetPackBuyCount(), 0);
  Limit->SetText(isLimited ? FormatText("({0}/{1})", left, data->LimitCount) : "");
  if (SoldOut) SoldOut->SetShown(isLimited && left == 0);
}

int PackageItem::GetPackBuyCount() const {
  const std::vector<int>* counts = InAppPurchase::CountsOf(data->Type);
  return counts ? ReadAt(*counts, data->IdxByType) : InAppPurchase::BoughtCount(data->ID);
}

void PackageItem::SetAssetImg() {
  if (!AssetBG) return;
  const auto* asset = data->AssetIdx < 0 ? nullptr : Root::Instance()->GameData->GetItemTableData(Item(data->AssetIdx));
  AssetBG->SetShown(asset != nullptr);
  if (asset) AssetImg->Sprite = Sprite::Find(asset->Icon);
  RewardTransform->SetAnchoredPosition({asset ? -6.0f : -96.0f, RewardTransform->AnchoredPosition().y});
}

void PackageItem::AddListeners() {
  BuyBtn->OnClick.Add(this, &PackageItem::Buy);
  // The information window of an item may lie above this card and sell the same package.
  Root::Instance()->InApp->OnCount.Add(this, &PackageItem::InitLimitCount);
}

void PackageItem::Buy() {
  const Root& root = *Root::Instance();
  if (data->LimitCount > 0 && GetPackBuyCount() >= data->LimitCount) return Toast(Texts::LimitReached);
  root.InApp->Order(*data, Action(this, [this] { buyDoneEvent.Run(); }));
}

}  // namespace kestrune
