#pragma once

#include "engine/scene/Held.h"
#include "game/ui/ContentWindow.h"

namespace kestrune {

struct Equipment;

// One piece of equipment beside the one that is worn.
class EquipmentInfoPopup : public ContentWindow {
  CONTENT(EquipmentInfoPopup);

 public:
  void Initialize(Ref<ContentUI> content, Held<Equipment> selected);
  // The pieces that it steps through.
  std::vector<Held<Equipment>> AdvancedEquipments;

 private:
  void Close() override;
};

}  // namespace kestrune
