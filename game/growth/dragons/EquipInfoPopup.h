#pragma once

#include "game/ui/ContentWindow.h"

namespace kestrune {

// The relics or runes that are worn, at a glance.
class EquipInfoPopup : public ContentWindow {
  CONTENT(EquipInfoPopup);

 public:
  void Initialize(int idx);

 private:
  void Close() override;
};

}  // namespace kestrune
