#include "game/shop/StoreEventPackageItem.h"

#include <algorithm>

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/IAPData.h"
#include "game/shop/InAppPurchase.h"
#include "game/shop/PackRewardItem.h"
#include "game/state/UserData.h"

namespace kestrune {

REGISTER(StoreEventPackageItem);

void StoreEventPackageItem::AddListeners() {
  BuyBtn->OnClick.Add(this, &StoreEventPackageItem::Buy);
}

void StoreEventPackageItem::Initialize() {
  binder.BindUIEventListener();
  if (PackListButton) PackListButton->object->SetShown(!FixIAPID);
  buyDoneEvent = {};
  UpdateIAP_ID();
  const Root& root = *Root::Instance();
  data = root.GameData->GetTableDataByID<IAPData>(UpdatedIAP_ID);
  if (!data) return;
  Valuation->SetText(Localized(47022, data->Valuation));
  Name->SetText(Localized(data->NameKey));
  for (int i = 0; const Ref<PackRewardItem>& cell : RewardItems) {
    cell->object->SetShown(i < data->ItemList.size());
    if (i < data->ItemList.size()) cell->InitWithAsset(data->ItemList[i], data->ItemListCountVal[i]);
    ++i;
  }
  Price->SetText(root.InApp->GetLocalizePrice(std::string(data->Google_PID)));
}

void StoreEventPackageItem::UpdateIAP_ID() {
  const bool followsChain = !FixIAPID && !IAPList.empty() && IAPList.front() == IAP_ID;
  UpdatedIAP_ID = followsChain ? *std::find_if_not(IAPList.begin(), IAPList.end() - 1, IsBoughtItem) : IAP_ID;
}

bool StoreEventPackageItem::IsBoughtItem(int id) {
  const std::map<int, int>& bought = Root::Instance()->UserData->IAPBuyCountDic;
  const auto count = bought.find(id);
  return count != bought.end() && count->second > 0;
}

void StoreEventPackageItem::Buy() {
  if (!data) return;
  Root::Instance()->InApp->Order(*data, Action(this, [this] {
    buyDoneEvent.Run();
    Initialize();
  }));
}

}  // namespace kestrune
