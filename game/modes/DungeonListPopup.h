#pragma once

#include "game/ui/ContentWindow.h"

namespace kestrune {

// The list of dungeons.
class DungeonListPopup : public ContentWindow {
  CONTENT(DungeonListPopup);

 public:
  // Run once, when the player has closed the window.
  Action BackButtonAction;

  void Initialize(Ref<ContentUI> content);
  void SetDungeonScrollTarget(int dungeonIdx);

 private:
  void Close() override;
};

}  // namespace kestrune
