#pragma once

#include <map>

#include "engine/device/Notifications.h"
#include "engine/scene/Time.h"

namespace kestrune {

// Keeps the reminders without ever showing them.
class ScriptedNotifications : public Notifications {
 public:
  int Level = -1;
  bool IsGranted = true;
  int PermissionRequests = 0;
  std::map<std::string, Channel> Channels;
  std::map<int, Reminder> Reminders;

  int SystemLevel() override { return Level; }
  bool IsAllowed() override { return IsGranted; }
  void AskPermission() override { ++PermissionRequests; }
  void AddChannel(const Channel& channel) override { Channels[channel.id] = channel; }
  int Schedule(const Reminder& reminder) override {
    Reminders[nextId] = reminder;
    return nextId++;
  }
  void Cancel(int id) override { Reminders.erase(id); }
  void CancelAll() override { Reminders.clear(); }

 private:
  // Numbers of an earlier run must not mean a reminder of this one.
  int nextId = int(Time::DeviceSeconds() & 0x3fffffff);
};

}  // namespace kestrune
