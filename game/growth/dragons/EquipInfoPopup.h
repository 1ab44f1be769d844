#pragma once

#include <vector>

#include "game/ui/ContentWindow.h"

namespace kestrune {

// The relics or runes that are worn, at a glance.
class EquipInfoPopup : public ContentWindow {
  CONTENT(EquipInfoPopup);

 public:
  enum Page { RelicPage, RunePage };

  // In the order of the slots.
  FIELD(std::vector<Ref<class EquipItemInfo>>, ItemList);

  void Initialize(int idx);
  void InitializeItems(int idx);

 private:
  void Close() override;
};

}  // namespace kestrune
