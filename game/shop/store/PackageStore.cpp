/*
 * Fills the shop's daily, weekly and monthly package lists and starts the timers for the first
 * two. InitPackageItems picks the product rows of each type, builds their cards and offers the
 * daily gift; Initialize then scrolls to the top.
 */
#include "game/shop/store/PackageStore.h"

#include <algorithm>

#include "engine/base/TextFormat.h"
#include "engine/ui/ScrollView.h"
#include "game/app/Root.h"
#include "game/data/records/IAPData.h"
#include "game/net/RemoteData.h"
#include "game/shop/PackageItem.h"
#include "game/shop/StorePopup.h"
#include "game/shop/store/StoreDailyFreeItem.h"
#include "game/state/StoredTime.h"
#include "game/state/UserData.h"
#include "game/ui/Countdown.h"

namespace kestrune {

REGISTER(PackageStore);

namespace {

constexpr int Daily = 1, Weekly = 2, Monthly = 3;
constexpr std::int64_t Day = 86400;

// Puts whole days before the clock: 90000 seconds begin with 01.
std::string DaysAndClock(std::int64_t seconds) {
  return FormatText("{0:D2} : {1}", seconds / Day, Countdown::Clock(seconds));
}

// A saved time of 0 or less counts as not set, and the end of the season stands in for it.
std::int64_t NextWeeklyReset() {
  const std::int64_t saved = ToSeconds(Root::Instance()->UserData->NextWeeklyResetTime);
  return saved > 0 ? saved : Countdown::NextSeasonEnd();
}

}  // namespace

void PackageStore::Initialize() {
  InitPackageItems();
  Scroll->SetVerticalPosition(1);
}

void PackageStore::InitPackageItems() {
  FreeItem->Offer(Item::Dia, Root::Instance()->RemoteData->DailyFreeDia, &UserData::PackFree,
                  [this] { object->GetInParents<StorePopup>()->CheckPackFreeDot(); });
  // Only the daily rows are sorted here; the others keep the order in which RowsOfType returns
  // them.
  std::vector<const IAPData*> daily = PackageItem::RowsOfType(Daily);
  std::ranges::sort(daily, {}, &IAPData::SortOrder);
  dailyItems = PackageItem::List(*DailyList, *PackageItemPrefab, daily);
  weeklyItems = PackageItem::List(*WeeklyList, *PackageItemPrefab, PackageItem::RowsOfType(Weekly));
  monthlyItems = PackageItem::List(*MonthlyList, *PackageItemPrefab, PackageItem::RowsOfType(Monthly));
  MonthlyTitle->SetShown(!monthlyItems.empty());
  // The timers receive functions for the end time, not fixed values, so a later reset can be
  // looked up.
  DailyTimer->Run(Countdown::NextDailyReset, Countdown::Clock);
  WeeklyTimer->Run(NextWeeklyReset, DaysAndClock);
}

}  // namespace kestrune
