/*
 * Describes a trip by its rewards, its duration and the stage that unlocks it.
 */
#pragma once

#include "game/data/TableArray.h"
#include "game/data/TableData.h"
#include "game/data/TableType.h"

namespace kestrune {

struct DragonTripData : TableData {
  static constexpr TableType Table = TableType::DragonTrip;
  COLUMN(0, int, ID);
  COLUMN(1, int, NameKey);
  COLUMN(2, TableArray<int>, RewardKey);
  // An array of its own, whose length may differ from that of RewardKey.
  COLUMN(3, TableArray<int>, RewardMOD);
  COLUMN(4, double, Duration);
  COLUMN(5, int, UnlockStage);
};

}  // namespace kestrune
