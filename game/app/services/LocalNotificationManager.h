#pragma once

#include <map>
#include <optional>
#include <string>

#include "engine/scene/Component.h"
#include "engine/scene/Enum.h"

namespace kestrune {

// The names are the keys under which reminders are remembered on the device.
ENUM(NotificationType, Day0_9h, Day0_13h, Day0_18h, Day1_9h, Day1_13h, Day1_18h, Day0_14h, Day0_20h, Day1_14h, Day1_20h,
     TEST);

// Reminders that call the player back to the game. Their numbers are kept on the device, so that a later run can cancel
// them.
class LocalNotificationManager : public Component {
  CONTENT(LocalNotificationManager);

 public:
  // At 09:00 and 18:00 of today and tomorrow, unless the player has switched them off.
  void SetLoginRewardNotifications();
  void CancelLoginRewardNotifications();
  void CancelAllNotifications();
  void CancelLocalNotification(NotificationType type);

  // Only on devices whose system lies within the bounds. It repeats when the interval is a minute or more.
  void SetLocalNotification(NotificationType type, std::string title, std::string message, int delaySec,
                            std::optional<int> androidMinSdkInclusive = {},
                            std::optional<int> androidMaxSdkInclusive = {}, int repeatSeconds = 0);

  static std::string GetNotificationId(NotificationType type);
  // -1 when the device does not say; every bound then allows it.
  static int GetAndroidSdk();
  static bool IsAndroidSdkAllowed(int currentSdk, std::optional<int> minInclusive, std::optional<int> maxInclusive);
  static bool IsAndroid13OrHigher() { return GetAndroidSdk() > 32; }

  void OnStart() override;

 private:
  void SetAndroidNotification(NotificationType type, std::string title, std::string message, int delaySec,
                              int repeatSeconds);
  static Routine AskPermissionAndAddChannel();
  void LoadNotificationMap();
  void SaveNotificationMap() const;

  std::map<std::string, int> androidNotificationMap;
};

}  // namespace kestrune
