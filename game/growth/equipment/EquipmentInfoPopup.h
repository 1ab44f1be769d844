#pragma once

#include <vector>

#include "engine/scene/Held.h"
#include "game/ui/ContentWindow.h"

namespace kestrune {

struct Equipment;

// One piece of equipment beside the one that is worn, to be put on or sold.
class EquipmentInfoPopup : public ContentWindow {
  CONTENT(EquipmentInfoPopup);

 public:
  FIELD(Ref<Object>, EquippedOne);
  FIELD(Ref<class OneEquipmentInfo>, EquippedInfo);
  FIELD(Ref<class OneEquipmentInfo>, EquippingInfo);
  FIELD(Ref<class Button>, EquipButton);
  FIELD(Ref<class Button>, SellBtn);
  // Shown when no stat is lower than the worn piece's.
  FIELD(Ref<Object>, Dot);

  // The pieces that are offered one after the other; set after the popup has been opened on the first.
  std::vector<Held<Equipment>> AdvancedEquipments;

  void Initialize(Ref<ContentUI> content, Held<Equipment> selected);

 private:
  void BindButtons() override;
  void Close() override;
  bool IsOnOffer(const Held<Equipment>& piece) const;
  void Equip();
  void Sell();
  void ShowNextCandidate();

  Held<Equipment> selectedEquipment;
};

}  // namespace kestrune
