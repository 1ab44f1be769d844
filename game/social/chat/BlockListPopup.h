#pragma once

#include "game/ui/SubPopup.h"

namespace kestrune {

// The players whose messages are not shown, in the order in which they were blocked.
class BlockListPopup : public SubPopup {
  CONTENT(BlockListPopup);

 public:
  FIELD(Ref<class Template>, BlockListItemPrefab);
  FIELD(Ref<class ScrollView>, list);
  FIELD(Ref<Object>, NobodyBlocked);

  // Opens the list.
  void Initialize();
  void Unblock(int accountID);

 private:
  void ShowRows();
};

class BlockListItem : public Component {
  CONTENT(BlockListItem);

 public:
  FIELD(Ref<class Label>, name);
  FIELD(Ref<class Image>, ClassIcon);
  FIELD(Ref<class Button>, showUserInfoButtton);
  FIELD(Ref<class Button>, unBlockButton);
  int accoubntID = 0;

  void OnCreate() override;
};

}  // namespace kestrune
