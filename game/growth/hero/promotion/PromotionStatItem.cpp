#include "game/growth/hero/promotion/PromotionStatItem.h"

#include "engine/base/TextFormat.h"
#include "engine/ui/Label.h"
#include "game/data/records/PromotionData.h"

namespace kestrune {

REGISTER(PromotionStatItem);

void PromotionStatItem::SetStat(int prev, int after) {
  PrevStat->SetText(NumberText(prev));
  AfterStat->SetText(NumberText(after));
  AfterStat->Color = after > prev ? Better : Color{1, 1, 1, 1};
}

void PromotionStatItem::Compare(const std::vector<Ref<PromotionStatItem>>& rows, const PromotionData& prev,
                                const PromotionData& after) {
  rows.at(0)->SetStat(prev.ATKBonus, after.ATKBonus);
  rows.at(1)->SetStat(prev.HPBonus, after.HPBonus);
  rows.at(2)->SetStat(prev.DEFBonus, after.DEFBonus);
}

}  // namespace kestrune
