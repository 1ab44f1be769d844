/*
 * Shows one step of a chain of equipment offers and hands out its reward. A step is free, paid by
 * an advertisement or bought, and the saved EquipmentStepup names the single step that can be
 * taken now. Take chooses the way by type; the first two end in Grant, which pays and calls
 * Advance, while a purchase calls Advance directly. Advance saves the next step and has the window
 * set up its items again.
 */
#include "game/shop/offers/EquipmentStepupItem.h"

#include "engine/base/TextFormat.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rect.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/app/services/AdManager.h"
#include "game/data/GameData.h"
#include "game/data/TableArray.h"
#include "game/data/records/EquipmentStepUpData.h"
#include "game/data/records/IAPData.h"
#include "game/hud/Notices.h"
#include "game/rules/ItemData.h"
#include "game/shop/InAppPurchase.h"
#include "game/shop/PackRewardItem.h"
#include "game/shop/offers/EquipmentStepupPopup.h"
#include "game/state/SaveManager.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Messages.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(EquipmentStepupItem);

namespace {

constexpr int Free = 0, ForAd = 1, ForMoney = 2;
constexpr int FreeText = 70546;

}  // namespace

void EquipmentStepupItem::OnCreate() {
  Button->OnClick.Add(this, &EquipmentStepupItem::Take);
}

// Null for a free or advertisement step, and also when a bought step has no product in the table;
// callers have to handle both.
const IAPData* EquipmentStepupItem::Product() const {
  if (data->Type == Free || data->Type == ForAd) return nullptr;
  return Root::Instance()->GameData->GetTableDataByID<IAPData>(data->IAPDataKey);
}

bool EquipmentStepupItem::IsCurrent() const {
  return data->ID == Root::Instance()->UserData->EquipmentStepup;
}

void EquipmentStepupItem::Initialize(Ref<EquipmentStepupPopup> window, const EquipmentStepUpData& row) {
  popup = window;
  data = &row;
  const Root& root = *Root::Instance();
  const int current = root.UserData->EquipmentStepup;
  const IAPData* product = Product();
  object->GetRect()->SetOwnSize({604, row.Type == ForMoney ? 301.0f : 260.0f});
  InitPackReward();
  BG->Sprite = Sprite::Find(FormatText("ui_stepup_box_{0}", row.Type));
  // If the current step is 5, row 4 is sold out, row 5 is open and row 6 is locked; the effect is
  // shown on both 5 and 6.
  SoldOut->SetShown(row.ID < current);
  Effect->SetShown(row.ID >= current);
  Locked->SetShown(row.ID > current);
  ADIcon->SetShown(row.Type == ForAd);
  // Only a free step gets the dot, and only while it is its turn.
  Dot->SetShown(row.Type == Free && IsCurrent());
  Tag->SetShown(product != nullptr);
  Text->SetText(product ? root.InApp->GetLocalizePrice(product->Google_PID) : Localized(FreeText));
  if (product) Valuation->SetText(Localized(Texts::Value, product->Valuation));
}

void EquipmentStepupItem::InitPackReward() {
  const IAPData* product = Product();
  // A bought step lists the contents of its product, the others those of their own row. Keys and
  // counts must come from the same source, because they are paired by position.
  const TableArray<int> keys = product ? product->ItemList : data->ItemList;
  const TableArray<int> counts = product ? product->ItemListCountVal : data->ItemListCountVal;
  const auto cells = ShowEntries<PackRewardItem>(*RewardTransform, *PackRewardItemPrefab, keys.size());
  for (int i = 0; i < keys.size(); ++i) cells[i]->InitWithAsset(keys[i], counts[i]);
}

void EquipmentStepupItem::Take() {
  // Sold and locked steps keep their button, so a tap on them has to be dropped here.
  if (!IsCurrent()) return;
  if (data->Type == Free) return Grant();
  if (data->Type == ForAd) {
    const Action grant(this, [this] { Grant(); });
    return ContentUI::Instance().ActivateAd(
        [grant] { AdManager::Instance()->ShowRewardedAd(AdManager::RewardType, grant); });
  }
  // The callback only moves the chain on. It does not call Grant, which would pay from the row's
  // own list instead of the product's.
  if (const IAPData* product = Product()) Root::Instance()->InApp->Order(*product, {this, [this] { Advance(); }});
}

void EquipmentStepupItem::Grant() {
  // An advertisement ends some time after the tap, and the step may have been taken meanwhile;
  // without this second test it could pay twice.
  if (!IsCurrent()) return;
  std::vector<ItemData> rewards;
  for (int i = 0; i < data->ItemList.size(); ++i)
    Root::Instance()->SetRewardItemDatas(data->ItemList[i], data->ItemListCountVal[i], rewards,
                                         Contents::EQUIPMENT_STEP_UP);
  ShowRewards(rewards);
  Advance();
}

void EquipmentStepupItem::Advance() {
  // The chain counts on row IDs that follow each other without gaps: after step 5, the row with ID
  // 6 becomes current. Past the last row, no step is current and all are shown as sold out.
  SaveManager::SetEncrypted(Root::Instance()->UserData->EquipmentStepup, data->ID + 1, UserData::DataType::Store);
  popup->InitItems();
  CheckNotices({Notice::EquipmentStepUp});
}

}  // namespace kestrune
