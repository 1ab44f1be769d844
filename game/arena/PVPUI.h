#pragma once

#include "game/ui/ContentWindow.h"

namespace kestrune {

// The lobby of the arena.
class PVPUI : public ContentWindow {
  CONTENT(PVPUI);

 public:
  void Initialize(Ref<ContentUI> content);
  void DeactivateBattleListPopup();
  void ActivateStorePopup();

 private:
  void Close() override;
};

}  // namespace kestrune
