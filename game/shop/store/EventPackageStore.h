/*
 * Declares the tab whose EventPackItems also serve EventPackageListPopup, which picks its chain
 * there by position, so their order carries meaning.
 */
#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace kestrune {

// The shop's tab of chained packages.
class EventPackageStore : public Component {
  CONTENT(EventPackageStore);

 public:
  FIELD(Ref<class ScrollView>, Scroll);
  FIELD(std::vector<Ref<class StoreEventPackageItem>>, EventPackItems);
  FIELD(Ref<class StoreDailyFreeItem>, FreeItem);

  void Initialize();
  void OfferGift();
  void UpdateEventPackItems();
};

}  // namespace kestrune
