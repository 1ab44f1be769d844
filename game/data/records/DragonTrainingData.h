/*
 * Holds a step of dragon training: the stats it raises, its costs and when it opens.
 */
#pragma once

#include "engine/scene/Enum.h"
#include "game/data/TableArray.h"
#include "game/data/TableData.h"

namespace kestrune {

ENUM(DragonTrainingStat, ATK, HP, DEF, CRI, CRIDMG, Accuracy, Evasion, RespawnTime);

struct DragonTrainingData : TableData {
  COLUMN(0, int, Level);
  COLUMN(1, int, MaxLevel);
  COLUMN(2, TableArray<DragonTrainingStat>, Stats);
  // Where this is shorter than Stats, reading a place past its end gives 0.
  COLUMN(3, TableArray<float>, StatMods);
  COLUMN(4, int, BaseGoods);
  COLUMN(5, int, GoodsMod);
  COLUMN(6, int, UnlockLevel);
  // Minutes until the next training level opens.
  COLUMN(7, int, TrainingPeriod);
};

}  // namespace kestrune
