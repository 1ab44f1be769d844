#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace kestrune {

// Costume tickets: the free ones of the day, and the packs.
class CustomTicketPackList : public Component {
  CONTENT(CustomTicketPackList);

 public:
  FIELD(Ref<class Template>, PackageItemPrefab);
  FIELD(Ref<class ScrollView>, Scroll);
  FIELD(Ref<Object>, PackList);
  FIELD(Ref<class StoreDailyFreeItem>, FreeItem);
  std::vector<Ref<class PackageItem>> PackageItemList;

  void Initialize();
  void InitPackItems();
};

}  // namespace kestrune
