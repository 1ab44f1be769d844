#pragma once

#include "game/ui/ContentWindow.h"

namespace kestrune {

// The list of dungeons.
class DungeonListPopup : public ContentWindow {
  CONTENT(DungeonListPopup);

 public:
  FIELD(Ref<class Countdown>, Timer);
  FIELD(Ref<class DungeonInfoPopup>, DungeonInfo);
  FIELD(Ref<class ScrollView>, DugeonScroll);
  // By the dungeons' indexes.
  FIELD(std::vector<Ref<class DungeonListItem>>, DungeonList);
  // Each of these appears while a reward flies to it.
  FIELD(Ref<Object>, BottomButtonUI);
  FIELD(Ref<class Button>, CharBtn);
  FIELD(Ref<class Button>, DragonBtn);
  FIELD(Ref<class Image>, DragonIcon);
  FIELD(Ref<class Button>, BoxBtn);
  FIELD(Ref<class Button>, TownBtn);
  FIELD(Ref<class Button>, ShopBtn);
  // Run once, when the player has closed the window.
  Action BackButtonAction;

  void Initialize(Ref<ContentUI> content);
  void ActivateDungeonInfo(int dungeonIdx);
  void SetDungeonScrollTarget(int dungeonIdx);
  // Scrolls to its row and shows the arrow on it.
  void PointAt(int dungeonIdx);
  // The index of the row to show first: one that has a ticket, or else one that can get one.
  int GetDefaultDungeonTarget() const;
  void ShowButtons();
  void MinizieButtons();

  void OnHide() override;

 private:
  void Close() override;
  void ScrollTo(class Rect& target);
};

}  // namespace kestrune
