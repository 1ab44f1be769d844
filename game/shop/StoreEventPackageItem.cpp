#include "game/shop/StoreEventPackageItem.h"

#include <algorithm>

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/data/GameData.h"
#include "game/data/records/IAPData.h"
#include "game/shop/InAppPurchase.h"
#include "game/shop/PackRewardItem.h"
#include "game/shop/StorePopup.h"
#include "game/shop/store/EventPackageListPopup.h"
#include "game/shop/store/EventPackageStore.h"
#include "game/ui/ContentUI.h"
#include "game/ui/RewardPicture.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(StoreEventPackageItem);

namespace {

constexpr int FirstChain = 23;

}  // namespace

void StoreEventPackageItem::AddListeners() {
  if (PackListButton)
    PackListButton->OnClick.Add(
        this, [this] { ContentUI::Instance().StorePopup->ActivateEventPackageListPopup(IAP_ID - FirstChain); });
  BuyBtn->OnClick.Add(this, &StoreEventPackageItem::Buy);
}

void StoreEventPackageItem::Initialize() {
  binder.BindUIEventListener();
  if (PackListButton) PackListButton->object->SetShown(!FixIAPID);
  Soldout->Hide();
  buyDoneEvent = {};
  UpdateIAP_ID();
  const Root& root = *Root::Instance();
  data = root.GameData->GetTableDataByID<IAPData>(UpdatedIAP_ID);
  if (!data) return;
  Valuation->SetText(Localized(Texts::Value, data->Valuation));
  Valuation->object->Parent()->SetShown(data->Valuation > 1);
  Name->SetText(Localized(data->NameKey));
  AssetImg->Sprite = RewardPicture::Of(data->AssetIdx).Icon;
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
  return InAppPurchase::BoughtCount(id) > 0;
}

void StoreEventPackageItem::SetButtonCanBuy() {
  canBuy = true;
  SetButtonSprite(*BuyBtn, YellowButton);
}

void StoreEventPackageItem::SetButtonCantBuy() {
  canBuy = false;
  SetButtonSprite(*BuyBtn, GrayButton);
}

void StoreEventPackageItem::Buy() {
  if (!data || !canBuy || Soldout->IsShown()) return;
  Root::Instance()->InApp->Order(*data, Action(this, [this] {
    buyDoneEvent.Run();
    Initialize();
    if (const auto store = ContentUI::Instance().StorePopup; store && IsOpen(store->EventPackageListPopup)) {
      store->EventPackageListPopup->UpdateItems();
      store->Category.at(StorePopup::EventPackages)->Get<EventPackageStore>()->UpdateEventPackItems();
    }
  }));
}

}  // namespace kestrune
