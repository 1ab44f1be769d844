#pragma once

#include <vector>

#include "game/growth/equipment/slots/SlotRules.h"
#include "game/growth/items/ItemGrid.h"
#include "game/ui/SubPopup.h"

namespace kestrune {

class SlotInfoPopup;
class StatChange;

// Every jewel that is held and not in a socket: the higher grade first, then the higher stat type.
std::vector<GridItem> ListJewels(int category = 0);

// The page of the slot popup on which jewels are put into that slot's sockets.
class JewelInventory : public SubPopup {
  CONTENT(JewelInventory);

 public:
  FIELD(Ref<class Label>, Title);
  FIELD(Ref<Object>, InventoryFrame);
  FIELD(Ref<class JewelDecompose>, DecomposeFrame);
  FIELD(Ref<class JewelEquipPopup>, JewelEquipPopup);
  FIELD(Ref<class SlotItemPanel>, ItemPanel);
  FIELD(Ref<class Label>, SlotLevel);
  FIELD(Ref<class SocketPanel>, Sockets);
  // One for each socket.
  FIELD(std::vector<Ref<class Skeleton>>, EquipEffect);
  FIELD(Ref<class ScrollView>, CategoryScroll);
  // All jewels, then one for each stat.
  FIELD(std::vector<Ref<class Button>>, Category);
  FIELD(Ref<ItemGrid>, JewelScroll);
  FIELD(Ref<class Button>, EquipAllBtn);
  FIELD(Ref<Object>, EquipAllDot);
  FIELD(Ref<class Button>, DecomposeBtn);

  void Initialize(Ref<SlotInfoPopup> popup, int slot);
  void ActivateInventory();
  void ActivateDecompose();
  void ShowJewelItems(int category);
  void UpdateJewelSocket();
  void CheckEquiAllDot();
  void EquipAll();
  // With NoJewel the popup offers to take a jewel out.
  void ActivateJewelEquipPopup(int jewel);
  // The jewel falls into the socket.
  void ActivateEquipEffect(int idx);
  // After the sockets have changed: this page, and everything that follows the hero's stats.
  void Refresh(const StatChange& change);

  void OnCreate() override;

 private:
  void Close() override;
  Ref<SlotInfoPopup> slotInfoPopup;
  SlotGrowth growth{0};
  int selectedCategory = 0;
};

}  // namespace kestrune
