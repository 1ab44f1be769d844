#include "game/growth/equipment/jewels/JewelInventory.h"

#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/data/records/EquipmentSlotInfoData.h"
#include "game/data/records/JewelData.h"
#include "game/growth/StatChange.h"
#include "game/growth/equipment/EquipmentRules.h"
#include "game/growth/equipment/jewels/JewelDecompose.h"
#include "game/growth/equipment/jewels/JewelEquipPopup.h"
#include "game/growth/equipment/jewels/JewelSocket.h"
#include "game/growth/equipment/slots/SlotInfoPopup.h"
#include "game/growth/equipment/slots/SlotItemPanel.h"
#include "game/growth/hero/HeroPopup.h"
#include "game/growth/items/Reserve.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Figures.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(JewelInventory);

namespace {

constexpr int InventoryTitleText = 64501, DecomposeTitleText = 64502;
constexpr float CategoryWidth = 115;

int CategoryOf(StatType stat) {
  // In the order of the stat types: the hero's nine, four without a category, then those of the arena.
  constexpr int categories[] = {1, 2, 3, 4, 5, 6, 7, 8, 9, 0, 0, 0, 0, 1, 2, 3, 5, 7, 8, 9};
  return std::size_t(stat) < std::size(categories) ? categories[int(stat)] : 0;
}

bool IsListed(StatType stat, int category) {
  if (category < 1 || category > 9) return true;
  return CategoryOf(stat) == category && stat != StatType::PEVASION && stat != StatType::PACCURACY;
}

}  // namespace

std::vector<GridItem> ListJewels(int category) {
  const auto& counts = Root::Instance()->UserData->JewelDict;
  auto rows = HeldRows<JewelData>(counts, [](auto* row) { return std::pair(-row->Grade, -int(row->StatType)); });
  std::erase_if(rows, [category](const JewelData* row) { return !IsListed(row->StatType, category); });
  return ListCopies(rows, counts);
}

void JewelInventory::OnCreate() {
  EquipAllBtn->OnClick.Add(this, &JewelInventory::EquipAll);
  DecomposeBtn->OnClick.Add(this, &JewelInventory::ActivateDecompose);
  JewelScroll->OnTap.Add(this, [this](int index) { ActivateJewelEquipPopup(JewelScroll->Entries()[index].id); });
  for (int category = 0; category < int(Category.size()); ++category)
    Category[category]->OnClick.Add(this, [this, category] {
      HighlightButton(Category, category);
      ShowJewelItems(category);
      JewelScroll->ScrollToFirst();
    });
}

void JewelInventory::Close() {
  if (IsOpen(DecomposeFrame)) return DecomposeFrame->OnBackButtonPressed();
  slotInfoPopup->InfoBG->Show();
  // Jewels may have been broken, which changes the dots of the sockets.
  slotInfoPopup->RefreshSlot();
  Dismiss();
}

void JewelInventory::Initialize(Ref<SlotInfoPopup> popup, int slot) {
  slotInfoPopup = popup;
  growth = SlotGrowth(slot);
  JewelEquipPopup->Dismiss();
  for (const Ref<Skeleton>& effect : EquipEffect) effect->object->Hide();
  SlotLevel->SetText(NumberText(growth.Data().LV));
  ItemPanel->Show(slot);
  ActivateInventory();
}

void JewelInventory::ActivateInventory() {
  InventoryFrame->Show();
  DecomposeFrame->Dismiss();
  Title->SetText(LocalizedText(InventoryTitleText));
  const int category = CategoryOf(growth.Info().StatType);
  CategoryScroll->SetOffset({std::clamp(CategoryWidth * float(category - 1), 0.0f, CategoryScroll->HiddenSize().x), 0});
  PressTab(Category, category);
  UpdateJewelSocket();
  CheckEquiAllDot();
}

void JewelInventory::ActivateDecompose() {
  InventoryFrame->Hide();
  DecomposeFrame->Open();
  DecomposeFrame->Initialize(this);
  Title->SetText(LocalizedText(DecomposeTitleText));
}

void JewelInventory::ShowJewelItems(int category) {
  selectedCategory = category;
  JewelScroll->SetEntries(ListJewels(category));
}

void JewelInventory::UpdateJewelSocket() {
  Sockets->Show(growth, [this](int socket) {
    if (!growth.JewelIn(socket)) return;
    ActivateJewelEquipPopup(NoJewel);
    JewelEquipPopup->SelectSocket(socket);
  });
}

void JewelInventory::CheckEquiAllDot() {
  EquipAllDot->SetShown(growth.HasJewelToPut());
}

void JewelInventory::EquipAll() {
  const StatChange change;
  const int filled = growth.FillSockets();
  Refresh(change);
  for (int socket = 0; socket < filled; ++socket) ActivateEquipEffect(socket);
}

void JewelInventory::ActivateJewelEquipPopup(int jewel) {
  JewelEquipPopup->Open();
  JewelEquipPopup->Initialize(this, growth, jewel);
}

void JewelInventory::ActivateEquipEffect(int idx) {
  Sockets->JewelSockets.at(idx)->ActivateEquipEffect([this, idx] { PlayOnce(EquipEffect.at(idx), "bottom"); });
}

void JewelInventory::Refresh(const StatChange& change) {
  ShowJewelItems(selectedCategory);
  UpdateJewelSocket();
  CheckEquiAllDot();
  slotInfoPopup->RefreshSlot();
  ContentUI::Instance().HeroPopup->CheckCharacterNotice();
  change.AnnounceAlways();
}

}  // namespace kestrune
