#pragma once

#include <vector>

#include "engine/scene/Template.h"
#include "game/modes/deck/DeckTab.h"

namespace kestrune {

struct TransformationDataContainer;

// One dragon to choose.
class DeckDragonItem : public Component {
  CONTENT(DeckDragonItem);

 public:
  FIELD(Ref<Object>, Equipped);
  FIELD(Ref<Object>, Locked);
  FIELD(Ref<class Button>, EquipButton);
  FIELD(Ref<class Label>, DragonName);
  FIELD(Ref<class Skeleton>, Anim);

  void Initialize(const TransformationDataContainer& dragon, bool isEquipped);
  int Idx() const { return idx; }

 private:
  int idx = -1;
};

// The one dragon of a deck. The event dragons that the player owns are listed first.
class DeckDragonTab : public DeckTab {
  CONTENT(DeckDragonTab);

 public:
  FIELD(Ref<class ScrollView>, Scroll);
  FIELD(Ref<Template>, ItemTemplate);
  std::vector<Ref<DeckDragonItem>> Items;

  void Refresh() override;
  void EquipDragon(int idx);
  void UnequipDragon();
  METHOD(UnequipDragon);
};

}  // namespace kestrune
