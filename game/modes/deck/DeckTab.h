#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"
#include "game/modes/deck/ModeDeck.h"

namespace kestrune {

// One page of a deck editor.
class DeckTab : public Component {
  CONTENT(DeckTab);

 public:
  FIELD(DeckPart, Part, DeckPart::Skills);
  // Raised after the player has equipped or unequipped something.
  Event<> OnEdit;

  void Initialize(const ModeDeck& edited);
  // Shows the deck as it is now, and the list from its top.
  virtual void Refresh() = 0;

 protected:
  // Ends an edit. Only equipping has a sound.
  void Commit(bool hasEquipped);

  ModeDeck deck;
};

}  // namespace kestrune
