#pragma once

#include "engine/scene/Component.h"
#include "game/growth/cards/CardCollection.h"

namespace kestrune {

// One card of a list, on the template "Cards/Item": its level and experience, or a lock when it is not owned.
class CardItem : public Component {
  CONTENT(CardItem);

 public:
  FIELD(Ref<Object>, Locked);
  FIELD(Ref<Object>, Equipped);
  // The whole card is the button.
  FIELD(Ref<class Button>, EquipBtn);
  FIELD(Ref<class Image>, BG);
  FIELD(Ref<class Image>, Icon);
  FIELD(Ref<class Label>, Level);
  FIELD(Ref<class Image>, ExpFill);
  FIELD(Ref<class Label>, ExpText);
  // Marks an event card that is still missing.
  FIELD(Ref<Object>, Event);
  // Shown and hidden by the list's owner, not by the card.
  FIELD(Ref<Object>, Dot);

  // The caller says whether the card is equipped, since every mode has a deck of its own.
  void Show(const CardCollection& cards, const CardRow& row, bool isEquipped);
  int Id() const { return id; }
  bool IsLocked() const { return Locked->IsShown(); }

 private:
  int id = -1;
};

}  // namespace kestrune
