/*
 * Ties an equipment slot to a stat, to the stage that unlocks it and to the levels that unlock its
 * jewels.
 */
#pragma once

#include "game/data/StatType.h"
#include "game/data/TableArray.h"
#include "game/data/TableData.h"
#include "game/data/TableType.h"

namespace kestrune {

struct EquipmentSlotInfoData : TableData {
  static constexpr TableType Table = TableType::EquipmentSlotInfo;
  COLUMN(0, int, ID);
  // `enum` is needed because the member has the same name as its type and hides it inside the
  // struct.
  COLUMN(1, enum StatType, StatType);
  // Stage × 10 + section.
  COLUMN(2, int, UnlockStage);
  COLUMN(3, TableArray<int>, JewelUnlockLevel);
  COLUMN(4, int, DescrKey);
  COLUMN(5, float, BonusJewelStat);
  COLUMN(6, float, SlotStatMOD);
};

}  // namespace kestrune
