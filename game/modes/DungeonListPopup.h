#pragma once

#include "game/ui/ContentWindow.h"

namespace kestrune {

// The list of dungeons.
class DungeonListPopup : public ContentWindow {
  CONTENT(DungeonListPopup);

 public:
  OPTIONAL_FIELD(std::vector<Ref<class DungeonListItem>>, DungeonList);
  // Each of these appears while a reward flies to it.
  FIELD(Ref<Object>, BottomButtonUI);
  FIELD(Ref<class Button>, CharBtn);
  FIELD(Ref<class Button>, DragonBtn);
  FIELD(Ref<class Button>, BoxBtn);
  FIELD(Ref<class Button>, TownBtn);
  FIELD(Ref<class Button>, ShopBtn);
  // Run once, when the player has closed the window.
  Action BackButtonAction;

  void Initialize(Ref<ContentUI> content);
  void SetDungeonScrollTarget(int dungeonIdx);
  void MinizieButtons();

 private:
  void Close() override;
};

}  // namespace kestrune
