#pragma once

#include <cstdint>

#include "game/data/records/LabData.h"

namespace kestrune {

// One research of the lab as the player has it now: a view of its row and its saved level.
struct Research {
  // Throws for an id without a row.
  explicit Research(int id);

  const LabData& Row;

  int Level() const;
  bool IsLocked() const;
  bool IsMaxLevel() const { return Level() >= Row.MaxLevel; }
  bool IsRunning() const;
  bool IsPaidInWood() const { return Row.GoodsType == 0; }
  // Of the next level.
  std::int64_t Price() const { return Row.GoodsMOD * (Level() + std::int64_t(1)); }
  std::int64_t Duration() const { return Row.LevelUPTimeMOD * (Level() + std::int64_t(1)); }
  bool CanAfford() const;

  // Pays and starts the timer; false when there is too little wood or rock.
  bool Start() const;
  // True when the time of the running research is over. Complete then raises its level.
  static bool IsDue();
  static void Complete();
};

}  // namespace kestrune
