#pragma once

#include <vector>

#include "game/ui/ContentWindow.h"

namespace kestrune {

// All packages of one chain, over the shop: those that are sold, the one that is next, and those that wait behind it.
class EventPackageListPopup : public ContentWindow {
  CONTENT(EventPackageListPopup);

 public:
  FIELD(Ref<class ScrollView>, Scroll);
  FIELD(Ref<class Template>, PackItemPrefab);
  std::vector<Ref<class StoreEventPackageItem>> PackItemList;

  // Shows nothing for an index that no chain has.
  void Initialize(int index);
  void UpdateItems();

 private:
  void Close() override { Dismiss(); }

  int idx = 0;
};

}  // namespace kestrune
