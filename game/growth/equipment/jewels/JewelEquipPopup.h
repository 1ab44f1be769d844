#pragma once

#include <vector>

#include "game/growth/equipment/slots/SlotRules.h"
#include "game/ui/SubPopup.h"

namespace kestrune {

class JewelInventory;

// Name and stat of one jewel.
class JewelInfoItem : public Component {
  CONTENT(JewelInfoItem);

 public:
  FIELD(Ref<Object>, Empty);
  FIELD(Ref<Object>, Equipped);
  FIELD(Ref<class Image>, Icon);
  FIELD(Ref<class Image>, IconBG);
  FIELD(Ref<class Label>, Name);
  FIELD(Ref<class Label>, Stat);

  void Initialize(int jewelID);
};

// Puts a jewel into a chosen socket, or takes one out.
class JewelEquipPopup : public SubPopup {
  CONTENT(JewelEquipPopup);

 public:
  FIELD(std::vector<Ref<class JewelSocket>>, JewelSockets);
  // Marks the chosen socket.
  FIELD(Ref<class Rect>, Select);
  // The jewel in that socket, and the one to be put in.
  FIELD(Ref<JewelInfoItem>, JewelInfoItem1);
  FIELD(Ref<JewelInfoItem>, JewelInfoitem2);
  FIELD(Ref<class Button>, EquipBtn);
  FIELD(Ref<class Button>, UnequipBtn);

  void Initialize(Ref<JewelInventory> page, SlotGrowth slot, int jewelID);
  void SelectUnequippedSocket();
  void SelectSocket(int idx);
  void UpdateJewelSocket();
  void OnCreate() override;

 private:
  void Equip();
  void Unequip();

  Ref<JewelInventory> inventory;
  SlotGrowth growth{0};
  int jewel = NoJewel, selectedSlotIdx = 0;
};

}  // namespace kestrune
