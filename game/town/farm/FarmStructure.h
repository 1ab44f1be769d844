#pragma once

#include <cstdint>

#include "game/ui/TimedUpgrade.h"

namespace kestrune {

struct FarmTableData;

// A view of the saved state of the house (0), the dog (1) or the carriage (2). Make one wherever it is needed.
class FarmStructure {
 public:
  static constexpr int Count = 3, House = 0;

  explicit FarmStructure(int index);

  const FarmTableData& Row() const;
  TimedUpgrade Timer() const;
  int Level() const { return level; }
  bool IsUpgrading() const { return isUpgrading; }
  bool IsMaxLevel() const;
  // In hammers.
  int Price() const;

  // Pays and starts the timer; false when there are too few hammers.
  bool StartLevelUp() const;
  // True when the level has risen: one second after the end time.
  bool CompleteIfDue() const;

 private:
  int index;
  int& level;
  bool& isUpgrading;
};

}  // namespace kestrune
