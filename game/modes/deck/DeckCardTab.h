#pragma once

#include <functional>
#include <vector>

#include "engine/scene/Template.h"
#include "game/growth/cards/CardItem.h"
#include "game/modes/deck/DeckSlot.h"
#include "game/modes/deck/DeckTab.h"

namespace kestrune {

// The skills or the coworkers of a deck: a tap on a card of the list equips it, a tap on a slot empties it.
class DeckCardTab : public DeckTab {
  CONTENT(DeckCardTab);

 public:
  FIELD(std::vector<Ref<DeckSlot>>, Slots);
  FIELD(Ref<class ScrollView>, Scroll);
  FIELD(Ref<Template>, ItemTemplate);
  std::vector<Ref<CardItem>> Items;

  void Refresh() override;
  // The callback hears whether a slot was free; for a card that is in the deck already it is not called.
  void Equip(int id, const std::function<void(bool)>& onEquip = {});
  void Unequip(int id);
  // The first that is open and empty; -1 for none.
  int GetEmptySlot() const;

  void OnCreate() override;

 private:
  void UpdateAllScrollItems();
  // A card is new only the first time that it is seen here.
  bool TakeNewMark(int id) const;
};

}  // namespace kestrune
