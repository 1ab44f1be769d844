#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"
#include "game/growth/cards/CardCollection.h"

namespace kestrune {

// One slot of a deck: locked, empty, or holding a card.
class CardSlot : public Component {
  CONTENT(CardSlot);

 public:
  FIELD(Ref<Object>, Locked);
  FIELD(Ref<Object>, Empty);
  // All that is seen of a card; hidden while the slot has none.
  FIELD(Ref<Object>, Filled);
  FIELD(Ref<class Button>, SlotBtn);
  FIELD(Ref<class Button>, UnequipBtn);
  // A slot shows its card either as a framed icon or as a figure.
  OPTIONAL_FIELD(Ref<class Image>, SlotBG);
  OPTIONAL_FIELD(Ref<class Image>, Icon);
  OPTIONAL_FIELD(Ref<class Label>, Level);
  // Glows for cards of `LowestEffectGrade` and above.
  OPTIONAL_FIELD(Ref<class Skeleton>, Effect);
  FIELD(int, LowestEffectGrade, 1);
  // Says what unlocks the slot; the slot's owner fills it in.
  FIELD(Ref<class Label>, Opens);

  // Raised with the card's id, and only while there is one.
  Event<int> OnTap, OnUnequip;

  // The card id -1 empties the slot.
  virtual void Show(const CardCollection& cards, int cardId, bool isLocked);
  int Id() const { return id; }
  bool IsLockedSlot() const { return Locked->IsShown(); }
  bool IsEmpty() const { return id == -1; }

  void OnCreate() override;

 private:
  int id = -1;
};

}  // namespace kestrune
