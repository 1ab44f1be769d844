#include "game/modes/deck/DeckCardTab.h"

#include <algorithm>

#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/state/SaveManager.h"
#include "game/ui/Messages.h"

namespace kestrune {

REGISTER(DeckCardTab);

void DeckCardTab::OnCreate() {
  for (const Ref<DeckSlot>& slot : Slots) slot->Button->OnClick.Add(this, [this, slot] { Unequip(slot->Id()); });
}

void DeckCardTab::Refresh() {
  ShowCards(Slots, deck, Part);
  UpdateAllScrollItems();
}

void DeckCardTab::UpdateAllScrollItems() {
  Scroll->SetVerticalPosition(1);
  const CardCollection cards = CardsOf(Part);
  const std::vector<CardRow> rows = cards.RowsInListOrder();
  while (Items.size() < rows.size()) {
    const Ref<CardItem> item = Items.emplace_back(ItemTemplate->Make<CardItem>(Scroll->Content->object));
    item->EquipBtn->OnClick.Add(this, [this, item] {
      if (!item->IsLocked()) Equip(item->Id());
    });
  }
  for (std::size_t i = 0; i < rows.size(); ++i) {
    const bool isEquipped = std::ranges::count(deck.Cards(Part), rows[i].ID);
    Items[i]->Show(cards, rows[i], isEquipped);
    Items[i]->Dot->SetShown(TakeNewMark(rows[i].ID) && !isEquipped);
  }
}

bool DeckCardTab::TakeNewMark(int id) const {
  const auto take = [&](auto& owned, UserData::DataType topic) {
    const auto card = owned.find(id);
    if (!deck.NewFlag || card == owned.end() || card->second.ContNew.at(*deck.NewFlag) != 1) return false;
    SaveManager::SetListIdx(card->second.ContNew, *deck.NewFlag, 0, topic);
    return true;
  };
  UserData& user = *Root::Instance()->UserData;
  return Part == DeckPart::Skills ? take(user.HeroSkillDic, UserData::DataType::HeroSkill)
                                  : take(user.CoworkerDic, UserData::DataType::Coworker);
}

int DeckCardTab::GetEmptySlot() const {
  const auto slot = std::ranges::find_if(Slots, [](const Ref<DeckSlot>& each) { return each->IsEmpty(); });
  return slot == Slots.end() ? -1 : int(slot - Slots.begin());
}

void DeckCardTab::Equip(int id, const std::function<void(bool)>& onEquip) {
  if (std::ranges::count(deck.Cards(Part), id)) return;
  const int slot = GetEmptySlot();
  if (slot != -1) {
    deck.SetCard(Part, slot, id);
    Commit(true);
  } else {
    Toast(Texts::NoFreeSlot);
  }
  if (onEquip) onEquip(slot != -1);
}

void DeckCardTab::Unequip(int id) {
  const std::vector<int>& ids = deck.Cards(Part);
  const auto slot = std::ranges::find(ids, id);
  if (id == -1 || slot == ids.end()) return;
  deck.SetCard(Part, int(slot - ids.begin()), -1);
  Commit(false);
}

}  // namespace kestrune
