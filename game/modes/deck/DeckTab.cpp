#include "game/modes/deck/DeckTab.h"

#include "game/app/SFXManager.h"

namespace kestrune {

REGISTER(DeckTab);

void DeckTab::Initialize(const ModeDeck& edited) {
  deck = edited;
  Refresh();
}

void DeckTab::Commit(bool hasEquipped) {
  deck.MarkEdited(Part);
  Refresh();
  if (hasEquipped) SFXManager::Instance()->PlaySFX("EquipmentSound", 1.5f, true);
  OnEdit();
}

}  // namespace kestrune
