/*
 * Ties together the scroll view, the free gift, the timers and the three package lists of one shop
 * tab.
 */
#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace kestrune {

// The shop's tab of daily, weekly and monthly packages.
class PackageStore : public Component {
  CONTENT(PackageStore);

 public:
  FIELD(Ref<class ScrollView>, Scroll);
  FIELD(Ref<class Template>, PackageItemPrefab);
  FIELD(Ref<class StoreDailyFreeItem>, FreeItem);
  FIELD(Ref<class Countdown>, DailyTimer);
  FIELD(Ref<class Countdown>, WeeklyTimer);
  FIELD(Ref<Object>, MonthlyTitle);
  FIELD(Ref<Object>, DailyList);
  FIELD(Ref<Object>, WeeklyList);
  FIELD(Ref<Object>, MonthlyList);
  // One vector for each of the three lists; the daily and weekly ones have a countdown, the
  // monthly one a title.
  std::vector<Ref<class PackageItem>> dailyItems, weeklyItems, monthlyItems;

  void Initialize();
  void InitPackageItems();
};

}  // namespace kestrune
