#include "game/growth/hero/promotion/PromotionBonusPopup.h"

#include "engine/draw/Sprite.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/growth/hero/promotion/PromotionStatItem.h"
#include "game/growth/hero/promotion/Ranks.h"
#include "game/state/UserData.h"

namespace kestrune {

REGISTER(PromotionBonusPopup);

void PromotionBonusPopup::Initialize() {
  const int rank = Root::Instance()->UserData->Promotion;
  const bool isMax = rank >= HighestRank();
  CommonGroup->SetShown(!isMax);
  MaxGroup->SetShown(isMax);
  if (isMax) {
    const PromotionData& last = RankRow(HighestRank());
    MaxGrade->SetText(LocalizedText(last.NameKey));
    const int bonuses[] = {last.ATKBonus, last.HPBonus, last.DEFBonus};
    for (std::size_t i = 0; i < std::size(bonuses); ++i) {
      MaxStatItems.at(i)->SetText(NumberText(bonuses[i]));
      MaxStatItems[i]->Color = PromotionStatItem::Better;
    }
    return;
  }
  const PromotionData &current = RankRow(rank), &next = RankRow(rank + 1);
  CurrPromoIcon->Sprite = Sprite::Find(current.IconSprite);
  NextPromoIcon->Sprite = Sprite::Find(next.IconSprite);
  PrevGrade->SetText(LocalizedText(current.NameKey));
  NextGrade->SetText(LocalizedText(next.NameKey));
  PromotionStatItem::Compare(StatItems, current, next);
}

}  // namespace kestrune
