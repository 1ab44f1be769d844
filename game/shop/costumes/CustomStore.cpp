#include "game/shop/costumes/CustomStore.h"

#include <algorithm>
#include <tuple>

#include "engine/base/TextFormat.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/CustomizeData.h"
#include "game/growth/StatChange.h"
#include "game/growth/hero/Dresser.h"
#include "game/rules/ItemData.h"
#include "game/shop/costumes/CustomStoreItem.h"
#include "game/shop/costumes/CustomTicketPackList.h"
#include "game/state/SaveManager.h"
#include "game/state/UserData.h"
#include "game/ui/Messages.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(CustomStore);

namespace {

constexpr int BuyQuestionText = 62528;
constexpr std::array ButtonTypes = {CustomizeType::Head, CustomizeType::Hair, CustomizeType::Armor,
                                    CustomizeType::Face, CustomizeType::Neck, CustomizeType::Weapon};
// For the slots in which the player wears nothing.
constexpr std::pair<CustomizeType, int> DefaultCostumes[] = {
    {CustomizeType::Weapon, 500000}, {CustomizeType::Neck, 501501}, {CustomizeType::Head, 501000}};

}  // namespace

void CustomStore::OnCreate() {
  for (int i = 0; i < std::ssize(CategoryBtn); ++i) CategoryBtn[i]->OnClick.Add(this, [this, i] { SelectType(i); });
  ResetBtn->OnClick.Add(this, &CustomStore::ResetSelect);
  BuyBtn->OnClick.Add(this, &CustomStore::AskToBuy);
  CustomBtn->OnClick.Add(this, [this] { ShowPage(false); });
  TicketPackBtn->OnClick.Add(this, [this] { ShowPage(true); });
}

void CustomStore::Initialize() {
  UpdateCustomBonusStat();
  UpdateCombatPower();
  CheckCostumeFreeDot();
  ShowPage(false);
  SelectType(0);
}

void CustomStore::CheckCostumeFreeDot() {
  CostumePackFreeDot->SetShown(Root::Instance()->UserData->CostumeFree < 1);
}

void CustomStore::UpdateCustomBonusStat() {
  const Root& root = *Root::Instance();
  float attack = 0, health = 0, defence = 0;
  for (const int id : root.UserData->CustomizeItems) {
    const auto* row = root.GameData->GetTableDataByID<CustomizeData>(id);
    if (!row) continue;
    attack += row->BonusATK;
    health += row->BonusHP;
    defence += row->BonusDEF;
  }
  ATK->SetText(NumberText(attack) + "%");
  HP->SetText(NumberText(health) + "%");
  DEF->SetText(NumberText(defence) + "%");
}

void CustomStore::UpdateCombatPower() {
  CombatPower->SetText(FormatText("{0:N0}", Root::Instance()->GetAllCombatPower()));
}

void CustomStore::ShowPage(bool tickets) {
  SetButtonSprite(*CustomBtn, tickets ? "ui_luxury_btn_gray" : "ui_luxury_btn_red");
  SetButtonSprite(*TicketPackBtn, tickets ? "ui_luxury_btn_red" : "ui_luxury_btn_gray");
  CustomList->SetShown(!tickets);
  TicketPackList->object->SetShown(tickets);
  if (tickets) TicketPackList->Initialize();
}

void CustomStore::SelectType(int button) {
  SelectedType = ButtonTypes.at(button);
  InitCustomItemList(SelectedType);
  ResetSelect();
  HighlightButton(CategoryBtn, button);
}

void CustomStore::InitCustomItemList(CustomizeType type) {
  std::vector<const CustomizeData*> rows;
  for (const CustomizeData& row : Root::Instance()->GameData->TableDataDic<CustomizeData>())
    if (row.Type == type && row.IsSkin && row.IsStoreItem) rows.push_back(&row);
  std::ranges::sort(rows, {}, [](const CustomizeData* row) {
    return std::tuple(CustomStoreItem::IsOwned(row->ID), row->SortNumber, row->ID);
  });
  StoreItems = ShowEntries<CustomStoreItem>(*Scroll->Content->object, *CustomStoreItemPrefab, rows.size());
  for (std::size_t i = 0; i < rows.size(); ++i) StoreItems[i]->Initialize(this, *rows[i]);
  Scroll->SetVerticalPosition(1);
}

void CustomStore::LoadAttachment() {
  auto worn = Root::Instance()->UserData->CustomizeDic;
  worn.insert(std::begin(DefaultCostumes), std::end(DefaultCostumes));
  // From scratch, so that no piece of a costume that was tried on before stays behind.
  if (selectedItem) worn[selectedItem->GetData().Type] = selectedItem->GetData().ID;
  Preview = Dresser(CharacterAnim, Dresser::Sheath::With);
  Preview.ShowsHat = SelectedType != CustomizeType::Hair;
  Preview.Put(CostumesOf(worn));
  Preview.Show();
}

void CustomStore::SelectItem(Ref<CustomStoreItem> item) {
  if (selectedItem) selectedItem->Select->Hide();
  selectedItem = item;
  if (item) item->Select->Show();
  UpdateSelectedItemUI();
  LoadAttachment();
}

void CustomStore::ResetSelect() {
  SelectItem({});
}

void CustomStore::UpdateSelectedItemUI() {
  SelectedItemName->SetText(selectedItem ? Localized(selectedItem->GetData().NameKey) : "");
  Price->SetText(NumberText(selectedItem ? selectedItem->GetData().Price : 0));
  const bool isForSale = selectedItem && !CustomStoreItem::IsOwned(selectedItem->GetData().ID);
  SetButtonSprite(*BuyBtn, isForSale ? BlueButton : GrayButton);
}

void CustomStore::AskToBuy() {
  if (!selectedItem || CustomStoreItem::IsOwned(selectedItem->GetData().ID)) return;
  const CustomizeData* row = &selectedItem->GetData();
  const Root& root = *Root::Instance();
  if (root.UserData->CostumeTicket < row->Price) return ShowItemInfo(Item::CostumeTicket);
  const auto buy = [this, row] {
    if (!CustomStoreItem::IsOwned(row->ID) && Root::Instance()->AddCostumeTicket(-row->Price, Contents::COSTUME_BUY))
      AddItem(*row);
  };
  Confirm(Localized(BuyQuestionText), {this, buy});
}

void CustomStore::AddItem(const CustomizeData& row) {
  Root& root = *Root::Instance();
  const StatChange change;
  root.AddCustomizeItems(row.ID);
  root.AddCustomNewDic(row.ID);
  ItemData line;
  line.ID = row.ID;
  line.Icon = row.IconName;
  line.Name = Localized(row.NameKey);
  line.IsCustom = true;
  ShowRewards({line}, [change] { change.AnnounceAlways(); });
  if (selectedItem) selectedItem->Initialize(this, selectedItem->GetData());
  UpdateSelectedItemUI();
  UpdateCustomBonusStat();
  UpdateCombatPower();
  RefreshHeroStats();
  root.SaveManger->Save();
}

}  // namespace kestrune
