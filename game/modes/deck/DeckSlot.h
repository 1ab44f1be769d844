#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "game/growth/cards/CardCollection.h"
#include "game/modes/deck/ModeDeck.h"

namespace kestrune {

// One slot of a mode's deck, in a lobby or an editor: a skill as its icon ("Deck/SkillSlot"), a coworker or a dragon as
// its figure ("Deck/UnitSlot"). Its owner listens to the button.
class DeckSlot : public Component {
  CONTENT(DeckSlot);

 public:
  FIELD(Ref<Object>, Locked);
  FIELD(Ref<Object>, Empty);
  FIELD(Ref<Object>, Filled);
  FIELD(Ref<class Button>, Button);
  FIELD(Ref<class Image>, SlotBG);
  FIELD(Ref<class Label>, Level);
  OPTIONAL_FIELD(Ref<class Image>, SkillImg);
  OPTIONAL_FIELD(Ref<class Skeleton>, CharacterAnim);

  // The position in the deck decides the lock. A card that is not owned shows as empty.
  void ShowCard(DeckPart part, int position, int cardId);
  void ShowDragon(int dragonIdx);
  int Id() const { return id; }
  bool IsLockedSlot() const { return Locked->IsShown(); }
  bool IsEmpty() const { return Empty->IsShown(); }

 private:
  void SetContent(int newId, bool isLocked);

  int id = -1;
};

CardCollection CardsOf(DeckPart part);
// Slot i shows position i of the deck's skills or coworkers.
void ShowCards(const std::vector<Ref<DeckSlot>>& slots, const ModeDeck& deck, DeckPart part);
// A lobby's row: the dragon, then the coworkers.
void ShowUnits(const std::vector<Ref<DeckSlot>>& slots, const ModeDeck& deck);

}  // namespace kestrune
