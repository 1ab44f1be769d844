#pragma once

#include <string>

#include "engine/device/Service.h"

namespace kestrune {

// Reminders that the device shows by itself, whether the program runs or not.
class Notifications : public Service<Notifications> {
 public:
  struct Channel {
    std::string id, name, description;
    int importance = 3;
  };
  struct Reminder {
    std::string channel, title, text, icon;
    // From now until it appears.
    int seconds = 0;
    // 0 shows it once.
    int repeatSeconds = 0;
  };

  // The level of the system's programming interface, which decides what needs permission; -1 where there is none.
  virtual int SystemLevel() = 0;
  virtual bool IsAllowed() = 0;
  // Asks the player; the answer shows in IsAllowed.
  virtual void AskPermission() = 0;
  virtual void AddChannel(const Channel& channel) = 0;
  // Returns the number by which it can be cancelled, in a later run too.
  virtual int Schedule(const Reminder& reminder) = 0;
  virtual void Cancel(int id) = 0;
  virtual void CancelAll() = 0;

  static std::unique_ptr<Notifications> MakeStandIn();
};

}  // namespace kestrune
