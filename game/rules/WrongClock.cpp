#include "game/rules/WrongClock.h"

#include <algorithm>
#include <cstdlib>

#include "engine/scene/Time.h"
#include "game/app/Root.h"
#include "game/net/RemoteData.h"
#include "game/rules/TimeManager.h"
#include "game/state/SaveManager.h"
#include "game/state/StoredTime.h"
#include "game/state/UserData.h"

namespace kestrune {

namespace {

using Topic = UserData::DataType;

constexpr std::int64_t Day = 86400;
// A computer that has lost the time begins in a year before this one. Then it is the new time that is wrong, and soon
// right again.
constexpr std::int64_t Year2025 = 1735689600;
// Before any event, so that the present one counts as new.
constexpr const char* LongAgo = "202505050000";

}  // namespace

void WrongClock::SetRight(std::int64_t now) {
  UserData& user = *Root::Instance()->UserData;
  const std::int64_t last = ToSeconds(user.LastPlayTime), error = last - now;
  if (error <= Day || now < Year2025) return;
  // Where the device's own clock agrees with the last time, a server's is wrong now, and soon right again, too.
  if (const std::int64_t device = Time::DeviceSeconds(); std::abs(device - last) < std::abs(device - now)) return;

  // A wait that was over at the last time is over now, too. Its end stays above 0, because 0 would say that it has
  // never begun.
  const auto move = [=](std::string& time, Topic topic) {
    if (const std::int64_t then = ToSeconds(time); then > now)
      SaveManager::SetValue(time, std::to_string(std::max<std::int64_t>(then - error, 1)), topic);
  };
  for (std::string* time : {&user.BoxLevelUpTime, &user.SwordLevelUpTime, &user.HeroTrainingTime, &user.OfflineTime,
                            &user.LumberyBoostTime, &user.FarmBoostTime, &user.FishingBoostTime, &user.CookBoostTime})
    move(*time, Topic::Time);
  for (std::string* time : {&user.HouseUpgradeTime, &user.DogUpgradeTime, &user.CarriageUpgradeTime})
    move(*time, Topic::Farm);
  for (FarmData& plot : user.FarmDatas) move(plot.HarvestTimes, Topic::Farm);
  for (AnimalData& animal : user.AnimalDatas) move(animal.HarvestTimes, Topic::Farm);
  move(user.SpotUpgradeTime, Topic::Fishing);
  move(user.LabUpgradeTime, Topic::Lab);
  for (Dragon& dragon : user.DragonList) move(dragon.DtrainingTime, Topic::Dragon);
  for (TripDragon& dragon : user.TripDragonList) {
    move(dragon.TripTime, Topic::DragonTrip);
    move(dragon.RestTime, Topic::DragonTrip);
  }
  move(user.MonthlyPackResetTime, Topic::Store);
  for (PVPRecord& fight : user.PVPRecords)
    if (fight.Time > now) SaveManager::SetValue(fight.Time, fight.Time - error, Topic::PVPRecords);

  // An event that ends after the present one belongs to the wrong time. A game that was open then may know no others:
  // its lists are emptied, and it asks for new ones.
  RemoteData& remote = *Root::Instance()->RemoteData;
  constexpr auto Unix = &TimeManager::ConvertKoreanDateToUnix;
  const auto isPresent = [=](const std::string& start, const std::string& end) {
    return Unix(start) <= now && now < Unix(end);
  };
  const auto leave = [&](auto& events, std::string& end, Topic topic) {
    const auto present =
        std::ranges::find_if(events, [&](const auto& event) { return isPresent(event.StartTime, event.EndTime); });
    if (present == events.end())
      events.clear();
    else if (Unix(end) <= Unix(present->EndTime))
      return;
    SaveManager::SetValue(end, LongAgo, topic);
  };
  leave(remote.ConsumeEventList, user.EndDate, Topic::EventQuest);
  leave(remote.TotalSpendEventList, user.TotalSpendEndDate, Topic::Time);
  if (!isPresent(remote.RouletteEventStartTime, remote.RouletteEventEndTime)) remote.RouletteEventEndTime = LongAgo;
  if (Unix(user.RouletteEndDate) > Unix(remote.RouletteEventEndTime)) {
    SaveManager::SetValue(user.RouletteEndDate, LongAgo, Topic::RouletteQuest);
    SaveManager::SetValue(user.RouletteStartDate, LongAgo, Topic::RouletteQuest);
  }
}

}  // namespace kestrune
