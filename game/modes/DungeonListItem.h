#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// A dungeon in the list: its tickets, or an advertisement for one more when there are none.
class DungeonListItem : public Component {
  CONTENT(DungeonListItem);

 public:
  FIELD(Ref<class Button>, Button);
  FIELD(Ref<class Button>, AdRewardBtn);
  FIELD(Ref<class Label>, RewardAdCount);
  FIELD(Ref<class Label>, DungeonKey);
  FIELD(Ref<Object>, Notice);
  FIELD(Ref<Object>, Lock);
  FIELD(Ref<class Label>, LockText);
  FIELD(Ref<Object>, Arrow);

  void Initialize(Ref<class DungeonListPopup> owner, int index);
  // Shows the arrow that points at this row, until the list is opened again.
  void ActivateArrow() { Arrow->Show(); }
  int GetAdCount() const;

 private:
  void BindUIEventListener();
  void CheckUnlock();
  void CheckTicket();
  void UpdateAdButton();
  void OfferAd();
  void DoAdReward();

  Ref<class DungeonListPopup> popup;
  int dungeonIdx = 0;
};

}  // namespace kestrune
