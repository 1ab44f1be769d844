#pragma once

#include <functional>
#include <vector>

#include "game/modes/deck/DeckSlot.h"
#include "game/modes/deck/DeckTab.h"

namespace kestrune {

struct TransformationDataContainer;

// One dragon to choose, with its attack or with what unlocks it.
class WorldBossDragonItem : public Component {
  CONTENT(WorldBossDragonItem);

 public:
  FIELD(Ref<Object>, Equipped);
  FIELD(Ref<Object>, Locked);
  FIELD(Ref<Object>, Unlocked);
  FIELD(Ref<class Button>, EquipButton);
  FIELD(Ref<class Button>, UnEquipButton);
  FIELD(Ref<class Image>, Icon);
  FIELD(Ref<class Label>, DragonAtk);
  FIELD(Ref<class Label>, DragonName);
  FIELD(Ref<class Label>, UnlockDescription);

  void Initialize(const TransformationDataContainer& dragon);
  int Idx() const { return idx; }

  void OnCreate() override;

 private:
  int idx = -1;
};

// The dragons of the world boss's deck: a tap on a slot empties it.
class WorldBossDragonSetting : public DeckTab {
  CONTENT(WorldBossDragonSetting);

 public:
  FIELD(std::vector<Ref<DeckSlot>>, DragonSlots);
  FIELD(Ref<class ScrollView>, Scroll);
  FIELD(Ref<Template>, ItemTemplate);

  std::vector<Ref<WorldBossDragonItem>> Items;

  void Refresh() override;
  // The callback hears whether a slot was free; for a dragon that is in the deck already it is not called.
  void EquipDragon(int idx, const std::function<void(bool)>& onEquipDragon = {});
  void UnequipDragon(int idx);
  // -1 for none.
  int GetEmptySlot() const;

  void OnCreate() override;
};

// Slot i shows position i of the deck's dragons.
void ShowWorldBossDragons(const std::vector<Ref<DeckSlot>>& slots);

}  // namespace kestrune
