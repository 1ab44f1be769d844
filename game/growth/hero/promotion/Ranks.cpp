#include "game/growth/hero/promotion/Ranks.h"

#include "game/app/Root.h"
#include "game/data/GameData.h"

namespace kestrune {

const PromotionData& RankRow(int rank) {
  static const PromotionData none;
  const auto* row = Root::Instance()->GameData->GetTableDataByID<PromotionData>(rank);
  return row ? *row : none;
}

int HighestRank() {
  return Root::Instance()->GameData->TableDataDic<PromotionData>().size() - 1;
}

}  // namespace kestrune
