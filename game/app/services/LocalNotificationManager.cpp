#include "game/app/services/LocalNotificationManager.h"

#include <algorithm>
#include <ctime>

#include "engine/base/Json.h"
#include "engine/base/Settings.h"
#include "engine/device/Notifications.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/device/DeviceSettings.h"

namespace kestrune {

REGISTER(LocalNotificationManager);

namespace {

constexpr const char *NotificationPrefsKey = "LocalNotificationMap", *Channel = "default_channel";

struct LoginReminder {
  NotificationType type;
  int day, hour;
};
constexpr LoginReminder LoginReminders[] = {{NotificationType::Day0_9h, 0, 9},
                                            {NotificationType::Day0_18h, 0, 18},
                                            {NotificationType::Day1_9h, 1, 9},
                                            {NotificationType::Day1_18h, 1, 18}};

// The number of the title's text; the next number is the message.
int TitleOf(NotificationType type) {
  return type >= NotificationType::Day0_14h && type <= NotificationType::Day1_20h ? 125001 : 92250;
}

// By local time, also when the clocks are put forward or back overnight. localtime_r would not follow the player to
// another time zone.
int SecondsUntil(int day, int hour) {
  const std::time_t now = Time::DeviceSeconds();
  std::tm then = *std::localtime(&now);
  then.tm_mday += day;
  then.tm_hour = hour;
  then.tm_min = then.tm_sec = 0;
  then.tm_isdst = -1;
  return int(std::mktime(&then) - now);
}

}  // namespace

void LocalNotificationManager::OnStart() {
  LoadNotificationMap();
  StartRoutine(AskPermissionAndAddChannel());
}

Routine LocalNotificationManager::AskPermissionAndAddChannel() {
  constexpr int Checks = 50;
  if (IsAndroid13OrHigher() && !Notifications::Get().IsAllowed()) {
    Notifications::Get().AskPermission();
    for (int check = 0; check < Checks && !Notifications::Get().IsAllowed(); ++check) co_await Seconds{0.2f};
  }
  Notifications::Get().AddChannel({Channel, "Default Channel", "Generic notifications", 3});
}

void LocalNotificationManager::SetLoginRewardNotifications() {
  if (DeviceSettings::PushM.Get() == 1) return;
  CancelAllNotifications();
  for (const auto& [type, day, hour] : LoginReminders)
    if (const int delay = SecondsUntil(day, hour); delay > 0)
      SetLocalNotification(type, Localized(TitleOf(type)), Localized(TitleOf(type) + 1), delay);
}

void LocalNotificationManager::CancelLoginRewardNotifications() {
  for (int type = 0; type <= int(NotificationType::TEST); ++type) CancelLocalNotification(NotificationType(type));
}

void LocalNotificationManager::CancelAllNotifications() {
  Notifications::Get().CancelAll();
  androidNotificationMap.clear();
  SaveNotificationMap();
}

void LocalNotificationManager::CancelLocalNotification(NotificationType type) {
  const auto entry = androidNotificationMap.extract(GetNotificationId(type));
  if (!entry) return;
  Notifications::Get().Cancel(entry.mapped());
  SaveNotificationMap();
}

void LocalNotificationManager::SetLocalNotification(NotificationType type, std::string title, std::string message,
                                                    int delaySec, std::optional<int> androidMinSdkInclusive,
                                                    std::optional<int> androidMaxSdkInclusive, int repeatSeconds) {
  if (IsAndroidSdkAllowed(GetAndroidSdk(), androidMinSdkInclusive, androidMaxSdkInclusive))
    SetAndroidNotification(type, std::move(title), std::move(message), delaySec, repeatSeconds);
}

void LocalNotificationManager::SetAndroidNotification(NotificationType type, std::string title, std::string message,
                                                      int delaySec, int repeatSeconds) {
  CancelLocalNotification(type);
  androidNotificationMap[GetNotificationId(type)] =
      Notifications::Get().Schedule({.channel = Channel,
                                     .title = std::move(title),
                                     .text = std::move(message),
                                     .icon = "icon_notify",
                                     .seconds = std::max(delaySec, 1),
                                     .repeatSeconds = repeatSeconds >= 60 ? repeatSeconds : 0});
  SaveNotificationMap();
}

std::string LocalNotificationManager::GetNotificationId(NotificationType type) {
  return std::string(NameOf(type));
}

int LocalNotificationManager::GetAndroidSdk() {
  return Notifications::Get().SystemLevel();
}

bool LocalNotificationManager::IsAndroidSdkAllowed(int currentSdk, std::optional<int> minInclusive,
                                                   std::optional<int> maxInclusive) {
  return currentSdk < 0 ||
         (currentSdk >= minInclusive.value_or(currentSdk) && currentSdk <= maxInclusive.value_or(currentSdk));
}

void LocalNotificationManager::LoadNotificationMap() {
  androidNotificationMap.clear();
  const Json stored = Json::Parse(Settings::GetText(NotificationPrefsKey)).value_or(Json());
  for (const Json& item : stored["androidItems"].Items())
    if (const auto id = item["value"].ToNumber<int>()) androidNotificationMap[item["key"].AsText()] = *id;
}

void LocalNotificationManager::SaveNotificationMap() const {
  Json items = Json::MakeList();
  for (const auto& [key, id] : androidNotificationMap) items.Add(Json::MakeObject({{"key", key}, {"value", id}}));
  Settings::SetText(NotificationPrefsKey, Json::MakeObject({{"androidItems", items}}).Write());
  Settings::Flush();
}

}  // namespace kestrune
