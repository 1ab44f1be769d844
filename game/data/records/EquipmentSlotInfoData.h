#pragma once

#include "game/data/TableArray.h"
#include "game/data/TableData.h"
#include "game/data/TableType.h"
#include "game/rules/StatType.h"

namespace kestrune {

struct EquipmentSlotInfoData : TableData {
  static constexpr TableType Table = TableType::EquipmentSlotInfo;
  COLUMN(0, int, ID);
  COLUMN(1, enum StatType, StatType);
  // Stage × 10 + section.
  COLUMN(2, int, UnlockStage);
  COLUMN(3, TableArray<int>, JewelUnlockLevel);
  COLUMN(4, int, DescrKey);
  COLUMN(5, float, BonusJewelStat);
  COLUMN(6, float, SlotStatMOD);
};

}  // namespace kestrune
