/*
 * Shows one good sold for rubies and carries out its purchase. Initialize binds the cell to a
 * table row; Buy checks the row, the limit and the payment in that order, and AddItem counts the
 * buy, refreshes the cell, grants the good and saves. The number of buys is read from the player's
 * state through BoughtCount rather than kept here.
 */
#include "game/shop/store/StoreItem.h"

#include "engine/base/TextFormat.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/data/GameData.h"
#include "game/data/records/ItemTableData.h"
#include "game/data/records/StoreData.h"
#include "game/hud/HUD.h"
#include "game/rules/PayRubies.h"
#include "game/state/SaveManager.h"
#include "game/ui/ItemFrame.h"
#include "game/ui/Messages.h"

namespace kestrune {

REGISTER(StoreItem);

void StoreItem::OnCreate() {
  BuyBtn->OnClick.Add(this, &StoreItem::Buy);
}

void StoreItem::OnShow() {
  // Paired with OnHide, so the cell follows the ruby balance only while it is shown.
  if (Root* root = Root::Instance()) root->OnChangeDia.Add(this, &StoreItem::ChangeDia);
}

void StoreItem::OnHide() {
  if (Root* root = Root::Instance()) root->OnChangeDia.Remove(this);
}

void StoreItem::Initialize(int id) {
  const Root& root = *Root::Instance();
  storeData = root.GameData->GetTableDataByID<StoreData>(id);
  object->SetShown(storeData != nullptr);
  if (!storeData) return;
  Icon->Sprite = Sprite::Find(storeData->Icon);
  FrameAsItem(*Icon, storeData->ItemKey);
  Price->SetText(NumberText(storeData->Price));
  Title->SetText(Localized(storeData->NameKey));
  Count->SetText(NumberText(storeData->Count));
  root.HUD->AddItemInfo(IconBg, storeData->ItemKey);
  UpdateRemainedCount();
}

// A state that was saved before the row was added has no entry for it.
int StoreItem::BoughtCount() const {
  const std::map<int, int>& bought = Root::Instance()->UserData->StoreBuyCountDic;
  const auto count = bought.find(storeData->ID);
  // Without the clamp, a stored -2 would raise a limit of 5 to 7 remaining buys.
  return count == bought.end() ? 0 : std::max(count->second, 0);
}

void StoreItem::ChangeDia(std::int64_t dia) {
  // The listener is added whether or not a row was found, so the balance can change while there is
  // none.
  if (!storeData) return;
  // Only the sprite changes. The button still takes presses, and a price that is too high is left
  // to PayRubies.
  BuyBtn->Image()->Sprite = Sprite::Find(dia >= storeData->Price ? "ui_store_btn" : "ui_cha_gray_btn");
}

void StoreItem::UpdateRemainedCount() {
  // A limit of 5 with 3 bought reads 2/5; a count above the limit reads 0/5.
  const int remaining = std::max(storeData->Limit - BoughtCount(), 0);
  Remained->SetText(FormatText("{0}/{1}", remaining, storeData->Limit));
  SoldOut->SetShown(remaining == 0);
  ChangeDia(Root::Instance()->UserData->Dia);
  if (remaining == 0) BuyBtn->Image()->Sprite = Sprite::Find("ui_cha_gray_btn");
}

void StoreItem::Buy() {
  const Root& root = *Root::Instance();
  // The item row is checked before any rubies are taken, because AddItem uses the same lookup
  // without a test.
  if (!storeData || !root.GameData->GetTableDataByID<ItemTableData>(storeData->ItemKey)) return;
  if (BoughtCount() >= storeData->Limit) return Toast(Texts::SoldOut);
  if (PayRubies(storeData->Price, Contents::SHOP_BUY, FormatText("ID({0})", storeData->ID))) AddItem();
}

void StoreItem::AddItem() {
  Root& root = *Root::Instance();
  // Raised before the refresh below, which reads the count back through BoughtCount.
  SaveManager::SetDictionaryValue(root.UserData->StoreBuyCountDic, storeData->ID, BoughtCount() + 1,
                                  UserData::DataType::Store);
  UpdateRemainedCount();
  const Item good = root.GameData->GetTableDataByID<ItemTableData>(storeData->ItemKey)->ItemType;
  const ItemData reward = root.AddRewardByID(good, storeData->Count, Contents::STORE_ITEM_BUY);
  root.SaveManger->Save();
  ShowRewards({reward});
}

}  // namespace kestrune
