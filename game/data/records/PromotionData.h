/*
 * Describes a hero promotion: the conditions to meet, the attack, HP and defence bonuses, the
 * picture and the titles.
 */
#pragma once

#include <string_view>

#include "engine/scene/Enum.h"
#include "game/data/TableArray.h"
#include "game/data/TableData.h"
#include "game/data/TableType.h"

namespace kestrune {

ENUM(PromoCondition, TrainingLevel, Stage, BoxLevel, ChaLevel, DungeonLevel1, DungeonLevel2, DungeonLevel3,
     DungeonLevel4, DungeonLevel5, DragonSwordLevel, DragonTrainingLevel, DragonLevel);

struct PromotionData : TableData {
  // The table goes by `HeroPromotion`, not by the name of the record.
  static constexpr TableType Table = TableType::HeroPromotion;
  COLUMN(0, int, ID);
  COLUMN(1, int, NameKey);
  // A condition and its target stand at the same index of this list and `ConditionDest`. A `Stage`
  // target of 37 means stage 3, section 7.
  COLUMN(2, TableArray<PromoCondition>, Conditions);
  // For `Stage` the value is stage × 10 + section.
  COLUMN(3, TableArray<int>, ConditionDest);
  COLUMN(4, int, ATKBonus);
  COLUMN(5, int, HPBonus);
  COLUMN(6, int, DEFBonus);
  COLUMN(7, std::string_view, IconSprite);
  COLUMN(8, TableArray<int>, TitleKey);
};

}  // namespace kestrune
